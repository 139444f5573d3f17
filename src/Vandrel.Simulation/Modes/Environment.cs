namespace Vandrel.Simulation;

/// <summary>One landscape of a challenge, with who lives there.</summary>
public sealed record Environment(
    Environment.Bg bg, List<EnemyDataBase> enemiesRegular, List<EnemyDataBase> enemiesBoss, List<EnemyDataBase> enemiesEpic, EnemyDataBase? enemyChest,
    bool dontSpawnRegularEnemiesWithBoss = false)
{
    public enum Bg { DUNGEON, DESERT, VILLAGE, FOREST, DEAD_LAND, LAVA, RIFT_DUNGEON, RIFT_DUNGEON_1, RIFT_DUNGEON_2, TRAINING_GROUND }
}
