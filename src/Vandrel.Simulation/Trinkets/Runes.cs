namespace Vandrel.Simulation;

/// <summary>All runes, ring by ring.</summary>
public static class Runes
{
    static readonly (string id, string keyWord, int buffId)[] lightning =
    [
        (RuneIds.LIGHTNING_CHARGE, "CHARGE", BuffIds.Charge), (RuneIds.LIGHTNING_BOUNCE, "BOUNCE", BuffIds.Bounce), (RuneIds.LIGHTNING_SHOCK, "SHOCK", BuffIds.Shock),
        (RuneIds.LIGHTNING_ZAP, "ZAP", BuffIds.Zap), (RuneIds.LIGHTNING_OVERLOAD, "OVERLOAD", BuffIds.Overload), (RuneIds.LIGHTNING_THUNDER, "THUNDER", BuffIds.Thunder),
        (RuneIds.LIGHTNING_ENERGY, "ENERGY", BuffIds.Energy), (RuneIds.LIGHTNING_DAZE, "DAZE", BuffIds.Daze), (RuneIds.LIGHTNING_RASH, "RASH", BuffIds.Rash),
        (RuneIds.LIGHTNING_DISCHARGE, "DISCHARGE", BuffIds.Discharge),
    ];

    static readonly (string id, string keyWord, int buffId)[] ice =
    [
        (RuneIds.ICE_LUNAR_BLESSING, "BLESSING", BuffIds.LunarBlessing), (RuneIds.ICE_SHARPNESS, "SHARPNESS", BuffIds.Sharpness), (RuneIds.ICE_COLD_WIND, "COLD_WIND", BuffIds.ColdWind),
        (RuneIds.ICE_ICE_BLAST, "ICE_BLAST", BuffIds.IceBlast), (RuneIds.ICE_STORMER, "STORMER", BuffIds.Stormer), (RuneIds.ICE_ICE_RAGE, "ICE_RAGE", BuffIds.IceRage),
        (RuneIds.ICE_NOVA, "NOVA", BuffIds.Nova), (RuneIds.ICE_SHATTER, "SHATTER", BuffIds.Shatter), (RuneIds.ICE_BLEAK, "BLEAK", BuffIds.Bleak),
        (RuneIds.ICE_GLACIER, "GLACIER", BuffIds.Glacier), (RuneIds.ICE_STINGER, "STINGER", BuffIds.Stinger),
    ];

    static readonly (string id, string keyWord, int buffId)[] fire =
    [
        (RuneIds.FIRE_IGNITION, "IGNITION", BuffIds.Ignition), (RuneIds.FIRE_FIRE_RESISTANCE, "FIRE_RESISTANCE", BuffIds.FireResistance), (RuneIds.FIRE_COOLER, "COOLER", BuffIds.Cooler),
        (RuneIds.FIRE_INNER_FIRE, "INNER_FIRE", BuffIds.InnerFire), (RuneIds.FIRE_ENCHANTED_FIRE, "ENCHANTED_FIRE", BuffIds.EnchantedFire), (RuneIds.FIRE_MELTDOWN, "MELTDOWN", BuffIds.Meltdown),
        (RuneIds.FIRE_MAGMA, "MAGMA", BuffIds.Magma), (RuneIds.FIRE_EXPLOSIVE, "EXPLOSIVE", BuffIds.Explosive), (RuneIds.FIRE_LUMINOSITY, "LUMINOSITY", BuffIds.Luminosity),
        (RuneIds.FIRE_BLAZE, "BLAZE", BuffIds.Blaze), (RuneIds.FIRE_HOTWAVE, "HOTWAVE", BuffIds.DamageArea1),
    ];

    static readonly (string id, string keyWord, int buffId)[] earth =
    [
        (RuneIds.EARTH_METEORITE, "METEORITE", BuffIds.Meteorite), (RuneIds.EARTH_SPIRITUAL, "SPIRITUAL", BuffIds.Spiritual), (RuneIds.EARTH_STARFALL, "STARFALL", BuffIds.Starfall),
        (RuneIds.EARTH_ENCHANT, "ENCHANT", BuffIds.EnchantEarth), (RuneIds.EARTH_RECYCLE, "RECYCLE", BuffIds.RecycleEarth), (RuneIds.EARTH_SMASH, "SMASH", BuffIds.SmashEarth),
        (RuneIds.EARTH_WISHFUL, "WISHFUL", BuffIds.Wishful), (RuneIds.EARTH_REMNANTS, "REMNANTS", BuffIds.Remnants), (RuneIds.EARTH_ABUDANCE, "ABUDANCE", BuffIds.AddTimeWarp0),
    ];

    /// <summary>New ones for each game.</summary>
    public static IEnumerable<Rune> CreateAll(TotemDataBase lightningRing, TotemDataBase fireRing, TotemDataBase iceRing, TotemDataBase earthRing) =>
        from ring in new[] { (lightningRing, lightning), (iceRing, ice), (fireRing, fire), (earthRing, earth) }
        from row in ring.Item2
        select new Rune(row.id, row.keyWord, ring.Item1, new BuffData { id = row.buffId, isPermenant = true });
}
