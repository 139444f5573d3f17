using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>How things of the battle look on its display.</summary>
public static class HudPictures
{
    /// <summary>A hero's great skill: its symbol, and the colour of its button.</summary>
    public readonly record struct SkillPicture(string symbol, SKColor color);

    static readonly SKColor blade = Color("B03A58"), fire = Color("6238B4"), storm = Color("4436B0"), nature = Color("2A8068"), light = Color("2590A8"),
        shadow = Color("5B2C80"), wealth = Color("2F7F5C"), fists = Color("D98A2B");

    static readonly Dictionary<Type, SkillPicture> skills = new()
    {
        [typeof(SkillDataBaseDeadlyTwirl)] = new("sword/steel", blade),
        [typeof(SkillDataBaseAnger)] = new("fist/fist", fists),
        [typeof(SkillDataBaseShockWave)] = new("hammer/steel", storm),
        [typeof(SkillDataBaseMiniCannon)] = new("apple/apple", nature),
        [typeof(SkillDataBaseRevenge)] = new("axe/steel", blade),
        [typeof(SkillDataBaseSelfDestruct)] = new("bomb/bomb", fire),
        [typeof(SkillDataBaseMasterThief)] = new("dagger/dagger", shadow),
        [typeof(SkillDataBaseLobMagic)] = new("lightning/bolt", storm),
        [typeof(SkillDataBaseTargetPractice)] = new("target/target", nature),
        [typeof(SkillDataBaseBittersweet)] = new("note/gold", light),
        [typeof(SkillDataBaseRoar)] = new("claw/white", fists),
        [typeof(SkillDataBaseGreedGrenade)] = new("coin/gold", wealth),
        [typeof(SkillDataBaseTakeOneForTheTeam)] = new("heart/heart", light),
        [typeof(SkillDataBaseDarkRitual)] = new("skull/bone", shadow),
        [typeof(SkillDataBaseBeastMode)] = new("paw/leather", nature),
    };

    static readonly Dictionary<Type, string> boosts = new()
    {
        [typeof(MerchantItemTimeWarp)] = "hourglass/hourglass",
        [typeof(MerchantItemAutoTap)] = "fist/fist",
        [typeof(MerchantItemShield)] = "shield/steelblue",
        [typeof(MerchantItemGoldBoost)] = "coin/gold",
        [typeof(MerchantItemBlizzard)] = "ice/ice",
        [typeof(MerchantItemHotCocoa)] = "potion/potionred",
        [typeof(MerchantItemOrnamentDrop)] = "star/starpurple",
        [typeof(MerchantItemPowerUp)] = "book/book",
        [typeof(MerchantItemRefresherOrb)] = "potion/potionblue",
        [typeof(MerchantItemClock)] = "clock/clock",
        [typeof(MerchantItemCatalyst)] = "potion/potiongreen",
        [typeof(DropPowerupCooldown)] = "lightning/bolt",
        [typeof(DropPowerupNonCritDamage)] = "sword/steelred",
        [typeof(DropPowerupRevive)] = "heart/heart",
    };

    static readonly Dictionary<string, string> bosses = new()
    {
        ["BOSS"] = "enemies/boss", ["BOSS ELF"] = "enemies/boss_elf", ["BOSS DWARF"] = "enemies/boss_dwarf", ["BOSS HUMAN"] = "enemies/boss_human",
        ["BOSS MANGOLIES"] = "enemies/boss_mangolies", ["BOSS SNOWMAN"] = "enemies/boss_snowman", ["BOSS WISE SNAKE"] = "enemies/boss_wise_snake",
    };

    static SKColor Color(string hex) => SKColor.Parse(hex);

    public static SkillPicture GetSpriteSkillIconMainScreen(Type skill) => skills.GetValueOrDefault(skill, new("star/star", light));
    public static string GetSpriteMerchantItemSmall(Type boost) => boosts.GetValueOrDefault(boost, "");
    public static string GetSpriteBossPortrait(string boss) => bosses.GetValueOrDefault(boss, "");
}
