namespace Vandrel.Simulation;

/// <summary>A lasting change of one ring. A ring wears up to three.</summary>
/// <param name="id">The key in the save.</param>
/// <param name="keyWord">The end of its text keys.</param>
/// <param name="values">What its description tells.</param>
public sealed class Rune(string id, string keyWord, TotemDataBase belongsTo, BuffData buff, Func<TotemDataBase, string>[] values)
{
    public readonly string id = id;
    public readonly string nameKey = "RUNE_NAME_" + keyWord;
    public readonly string descKey = "RUNE_DESC_" + keyWord;
    public readonly TotemDataBase belongsTo = belongsTo;
    public readonly BuffData buff = buff;

    /// <summary>Its weight among the runes that a chest may hold.</summary>
    public float lootpackChance = 1;

    public string GetDesc() => LM.GetFormat(descKey, [.. values.Select(value => VM.csr(value(belongsTo)))]);
}

/// <summary>Saves hold these words as they stand.</summary>
public static class RuneIds
{
    public const string
        LIGHTNING_CHARGE = "lightningCharge", LIGHTNING_BOUNCE = "lightningBounce", LIGHTNING_SHOCK = "lightningShock", LIGHTNING_ZAP = "lightningZap",
        LIGHTNING_OVERLOAD = "lightningOverload", LIGHTNING_THUNDER = "lightningThunder", LIGHTNING_ENERGY = "lightningEnergy",
        LIGHTNING_DAZE = "lightningDaze",
        LIGHTNING_RASH = "lightningRash", LIGHTNING_DISCHARGE = "lightningDischarge";

    public const string
        ICE_LUNAR_BLESSING = "iceLunarBlessing", ICE_SHARPNESS = "iceSharpness", ICE_ICE_BLAST = "iceBlast", ICE_COLD_WIND = "iceColdWind",
        ICE_STORMER = "iceStormer", ICE_ICE_RAGE = "iceIceRage", ICE_NOVA = "iceNova", ICE_SHATTER = "iceShatter", ICE_BLEAK = "iceBleak",
        ICE_GLACIER = "iceGlacier", ICE_STINGER = "iceStinger";

    public const string
        FIRE_IGNITION = "fireIgnition", FIRE_FIRE_RESISTANCE = "fireFireResistance", FIRE_COOLER = "fireCooler", FIRE_INNER_FIRE = "fireInnerFire",
        FIRE_ENCHANTED_FIRE = "fireEnchantedFire", FIRE_MELTDOWN = "fireMeltdown", FIRE_MAGMA = "fireMagma", FIRE_EXPLOSIVE = "fireExplosive",
        FIRE_BLAZE = "fireBlaze", FIRE_LUMINOSITY = "fureLuminosity", FIRE_HOTWAVE = "hotWave";

    public const string
        EARTH_METEORITE = "earthMeteorite", EARTH_SPIRITUAL = "earthSpiritual", EARTH_STARFALL = "earthStarfall", EARTH_ENCHANT = "earthEnchant",
        EARTH_RECYCLE = "earthRecycle", EARTH_REMNANTS = "earthRemnants", EARTH_SMASH = "earthSmash", EARTH_WISHFUL = "earthWishful",
        EARTH_ABUDANCE = "earthAbundance";
}

// What the earth ring itself reads of its runes.
public static class RuneMeteorite
{
    public const double DMG_METEORITES = 0.9;
}

public static class RuneRemnants
{
    public const int NUM_METEORITES = 5;
    public const double DAMAGE_RATIO = 0.9;
}

public static class RuneWishful
{
    public const float MAX_DURATION_RECHARGE_RATIO = 0.5f;
}
