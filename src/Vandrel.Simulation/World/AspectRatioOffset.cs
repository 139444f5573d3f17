namespace Vandrel.Simulation;

/// <summary>The battle is always seen on a tall, narrow screen, so both formations stand a little further right or left.</summary>
public static class AspectRatioOffset
{
    public const float HERO_X = 0.15f;
    public const float ENEMY_X = -0.15f;
}
