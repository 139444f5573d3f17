/*
 * Describes each rune as a row in a table and turns the rows into Rune objects for the rings of
 * one game. CreateAll pairs each ring with its table, and Create makes a new buff for each row and
 * marks it permanent. The tables are static and shared by all games, so they hold functions that
 * create buffs and texts rather than finished ones. Simulator.InitDataTotem calls this once and
 * stores the result in RuneBox.allRunes.
 */
namespace Vandrel.Simulation;

/// <summary>All runes, ring by ring.</summary>
public static class Runes
{
    /// <summary>
    /// createBuff is a function so that two games don't share a buff object. The values only
    /// receive the ring and can't see the buff, so a number in the text is typed a second time or
    /// comes from a constant: whoever changes a buff has to change its text as well.
    /// </summary>
    sealed record Kind(string id, string keyWord, Func<BuffData> createBuff, params Func<TotemDataBase, string>[] values);

    /// <summary>
    /// Has to stand above the tables: static fields are initialised in the order of the text, and
    /// rows built earlier would store null here. The name is asked of the ring each time a
    /// description is made.
    /// </summary>
    static readonly Func<TotemDataBase, string> Special = static ring => ring.GetSpecialName();

    /// <summary>
    /// The values go to the text in the order written, which may differ from that of the buff's
    /// arguments. RASH creates its buff from 0.2 and 5, but tells the instant, the special name and
    /// then the count.
    /// </summary>
    static readonly Kind[] lightning =
    [
        new(RuneIds.LIGHTNING_CHARGE, "CHARGE", () => new BuffDataCharge(10), Special, Count(10)),
        new(RuneIds.LIGHTNING_BOUNCE, "BOUNCE", () => new BuffDataBounce(0.5), Percent(0.5)),
        new(RuneIds.LIGHTNING_SHOCK, "SHOCK", () => new BuffDataShock(0.3f, 2), Special, Percent(0.3), Time(2)),
        new(RuneIds.LIGHTNING_ZAP, "ZAP", () => new BuffDataZap(0.5), Special, Percent(0.5)),
        new(RuneIds.LIGHTNING_OVERLOAD, "OVERLOAD", () => new BuffDataOverload(1), Special, Percent(1)),
        new(RuneIds.LIGHTNING_THUNDER, "THUNDER", () => new BuffDataThunder(2, 10), Special, Percent(2), Count(10)),
        new(RuneIds.LIGHTNING_ENERGY, "ENERGY", () => new BuffDataEnergy(10), Special, Count(10)),
        new(RuneIds.LIGHTNING_DAZE, "DAZE", () => new BuffDataDaze(0.2), Special, Percent(0.2)),
        new(RuneIds.LIGHTNING_RASH, "RASH", () => new BuffDataRash(0.2f, 5), Instant(0.2f), Special, Count(5)),
        new(RuneIds.LIGHTNING_DISCHARGE, "DISCHARGE", () => new BuffDataDischarge(0.25f), Percent(0.25), Special),
    ];

    /// <summary>
    /// COLD_WIND and SHATTER tell their numbers in the opposite order to their buffs. BLEAK takes
    /// 2/3 away and leaves 1/3, which makes things last 3 times as long, or 2 more than the usual
    /// 1, hence Percent(2). The f in 2 / 3f matters, as whole numbers would divide to 0.
    /// </summary>
    static readonly Kind[] ice =
    [
        new(RuneIds.ICE_LUNAR_BLESSING, "BLESSING", () => new BuffDataLunarBlessing(1), Percent(1)),
        new(RuneIds.ICE_SHARPNESS, "SHARPNESS", () => new BuffDataSharpness(0.2, 6), Special, Percent(0.2), Percent(6)),
        new(RuneIds.ICE_COLD_WIND, "COLD_WIND", () => new BuffDataColdWind(3, 0.5f), Percent(0.5), Time(3)),
        new(RuneIds.ICE_ICE_BLAST, "ICE_BLAST", () => new BuffDataIceBlast(0.5f), Special, Percent(0.5)),
        new(RuneIds.ICE_STORMER, "STORMER", () => new BuffDataStormer(0.12f), Percent(0.12)),
        new(RuneIds.ICE_ICE_RAGE, "ICE_RAGE", () => new BuffDataIceRage(0.2f), Percent(0.2)),
        new(RuneIds.ICE_NOVA, "NOVA", () => new BuffDataNova(0.25f, 0.5f), Special, Percent(0.25), Percent(0.5)),
        new(RuneIds.ICE_SHATTER, "SHATTER", () => new BuffDataShatter(0.25f, 0.5f), Percent(0.5), Percent(0.25)),
        // A third of the speed is three times as long.
        new(RuneIds.ICE_BLEAK, "BLEAK", () => new BuffDataBleak(2 / 3f), Special, Percent(2)),
        new(RuneIds.ICE_GLACIER, "GLACIER", () => new BuffDataGlacier(4, -0.5), Percent(4), Percent(-0.5)),
        new(RuneIds.ICE_STINGER, "STINGER", () => new BuffDataStinger(0.2f), Instant(0.2f)),
    ];

    /// <summary>
    /// COOLER and EXPLOSIVE swap their two numbers in the text. HOTWAVE tells only the first of its
    /// two, so a change of the 0.4 doesn't show to the player.
    /// </summary>
    static readonly Kind[] fire =
    [
        new(RuneIds.FIRE_IGNITION, "IGNITION", () => new BuffDataIgnition(2, 0.35f), Percent(2), Percent(0.35)),
        new(RuneIds.FIRE_FIRE_RESISTANCE, "FIRE_RESISTANCE", () => new BuffDataFireResistance(50), Percent(1)),
        new(RuneIds.FIRE_COOLER, "COOLER", () => new BuffDataCooler(0.3f, 0.75f), Percent(0.75), Percent(0.3), Special),
        new(RuneIds.FIRE_INNER_FIRE, "INNER_FIRE", () => new BuffDataInnerFire(1, 5), Percent(1), Seconds(5), Special),
        new(RuneIds.FIRE_ENCHANTED_FIRE, "ENCHANTED_FIRE", () => new BuffDataEnchantedFire(0.25f), Percent(0.25)),
        new(RuneIds.FIRE_MELTDOWN, "MELTDOWN", () => new BuffDataMeltdown(0.15, 3), Percent(0.15), Percent(3)),
        new(RuneIds.FIRE_MAGMA, "MAGMA", () => new BuffDataMagma(2), Percent(2)),
        new(RuneIds.FIRE_EXPLOSIVE, "EXPLOSIVE", () => new BuffDataExplosive(10, 0.3f), Percent(0.3), Time(10), Special),
        new(RuneIds.FIRE_LUMINOSITY, "LUMINOSITY", () => new BuffDataLuminosity(0.05f, 0.75f), Percent(0.05), Percent(0.75)),
        new(RuneIds.FIRE_BLAZE, "BLAZE", () => new BuffDataBlaze(0.75, 3), Percent(0.75), Seconds(3)),
        new(RuneIds.FIRE_HOTWAVE, "HOTWAVE", () => new BuffDataHotWave(0.9, 0.4f), Percent(0.9)),
    ];

    /// <summary>
    /// Constants from RuneMeteorite, RuneRemnants, RuneWishful and BuffDataAbundance keep those
    /// texts in step with the code that uses the same constants. In REMNANTS two numbers are 5
    /// independently: the buff's argument, told as seconds, and NUM_METEORITES, told as a count.
    /// </summary>
    static readonly Kind[] earth =
    [
        new(RuneIds.EARTH_METEORITE, "METEORITE", () => new BuffDataMeteorite(0.7f, 3), Instant(0.7f), Percent(RuneMeteorite.DMG_METEORITES),
            Seconds(3), Special),
        new(RuneIds.EARTH_SPIRITUAL, "SPIRITUAL", () => new BuffDataSpiritual(), Special),
        new(RuneIds.EARTH_STARFALL, "STARFALL", () => new BuffDataStarfall(0.15, 3), Percent(0.15), Seconds(3), Special),
        new(RuneIds.EARTH_ENCHANT, "ENCHANT", () => new BuffDataEnchantEarth(3, 1), Percent(1), Seconds(3)),
        new(RuneIds.EARTH_RECYCLE, "RECYCLE", () => new BuffDataRecycleEarth(1.5f), Seconds(1.5f), Special),
        new(RuneIds.EARTH_SMASH, "SMASH", () => new BuffDataSmashEarth(0.03, 3), Percent(0.03), Seconds(3)),
        new(RuneIds.EARTH_WISHFUL, "WISHFUL", () => new BuffDataWishful(0.2f), Instant(0.2f), Percent(RuneWishful.MAX_DURATION_RECHARGE_RATIO)),
        new(RuneIds.EARTH_REMNANTS, "REMNANTS", () => new BuffDataRemnants(5), Count(RuneRemnants.NUM_METEORITES), Percent(RuneRemnants.DAMAGE_RATIO),
            Seconds(5), Special),
        new(RuneIds.EARTH_ABUDANCE, "ABUDANCE", () => new BuffDataAbundance(120, 15), Seconds(120), Seconds(15), Percent(BuffDataAbundance.SPEED)),
    ];

    /// <summary>New ones for each game.</summary>
    public static IEnumerable<Rune> CreateAll(TotemDataBase lightningRing, TotemDataBase fireRing, TotemDataBase iceRing, TotemDataBase earthRing) =>
        from ring in new[] { (lightningRing, lightning), (iceRing, ice), (fireRing, fire), (earthRing, earth) }
        from kind in ring.Item2
        select Create(kind, ring.Item1);

    /// <summary>
    /// Runs only while the result of CreateAll is walked, and walking it twice would give two
    /// separate sets of runes. Store the result once, as runes are compared by reference.
    /// </summary>
    static Rune Create(Kind kind, TotemDataBase ring)
    {
        var buff = kind.createBuff();
        // Set here for all kinds, so a new row needn't think of it.
        buff.isPermenant = true;
        return new Rune(kind.id, kind.keyWord, ring, buff, kind.values);
    }

    /// <summary>
    /// Like its neighbours, it returns a function and formats only when the description is asked
    /// for, so it uses the culture of that moment. The ring is ignored; it is taken only to fit the
    /// same type as Special.
    /// </summary>
    static Func<TotemDataBase, string> Count(int count) => _ => count.ToString(LM.culture);
    static Func<TotemDataBase, string> Percent(double factor) => _ => GameMath.GetPercentString(factor, false);
    static Func<TotemDataBase, string> Time(float seconds) => _ => GameMath.GetTimeLessDetailedString(seconds, false);
    static Func<TotemDataBase, string> Seconds(float seconds) => _ => GameMath.GetTimeInSecondsString(seconds);
    /// <summary>
    /// Takes seconds like Time and Seconds, so a row can repeat the buff's own number; only the
    /// formatter differs.
    /// </summary>
    static Func<TotemDataBase, string> Instant(float seconds) => _ => GameMath.GetTimeInMilliSecondsString(seconds);
}
