using System.Collections.Concurrent;
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>To whom something flies when a charm strikes or a curse grows.</summary>
public enum CharmAim { None, Heroes, Enemies, Charms }

/// <summary>
/// Charms come in three families: each has a light, a cut and a sign of its own, so that no colour is needed to tell them apart.
/// Curses are the fourth, which nobody collects.
/// </summary>
public sealed record CharmLook(string sign, SKColor light, SKColor mid, SKColor deep, SKColor night)
{
    static readonly CharmLook
        attack = new("sword/steel", Col.Hex("#FFF0A6"), Col.Hex("#FFAA2E"), Col.Hex("#E2502A"), Col.Hex("#5A1236")),
        defense = new("shield/steelblue", Col.Hex("#B5F0FF"), Col.Hex("#369DFF"), Col.Hex("#2350CC"), Col.Hex("#111858")),
        utility = new("clover/clover", Col.Hex("#C4FFC4"), Col.Hex("#2CCB83"), Col.Hex("#0E7C74"), Col.Hex("#08304A"));

    public static readonly CharmLook curse = new("skull/bone", Col.Hex("#FFC2A0"), Crystal.Curse, Col.Hex("#8A1228"), Mood.Cursed.night);

    public bool isCurse => this == curse;

    public static CharmLook Of(CharmType type) => type switch { CharmType.Attack => attack, CharmType.Defense => defense, _ => utility };

    public static string GetIcon(EnchantmentEffectData data) => data is CharmEffectData charm ? GetIcon(charm.BaseData)
        : GetIcon("curse_", ((CurseEffectData)data).BaseData.keyWord);
    public static string GetIcon(CharmDataBase charm) => GetIcon("charm_", charm.keyWord);
    public static string GetIcon(RiftEffect rule) => GetIcon("rift_", rule.keyWord);

    /// <summary>The battle asks in every frame.</summary>
    static readonly ConcurrentDictionary<(string kind, string keyWord), string> icons = new();
    static string GetIcon(string kind, string keyWord) => icons.GetOrAdd((kind, keyWord), static name => name.kind + name.keyWord.ToLowerInvariant());

    /// <summary>Those that nobody can lift are pale.</summary>
    public static SKColor GetColour(CurseEffectData curse) => curse.BaseData.isPermanent ? Crystal.Ghost : Crystal.Curse;

    /// <summary>What all cards of a family do together.</summary>
    public static string GetBonusIcon(CharmType type) =>
        type switch { CharmType.Attack => "sword/steel", CharmType.Defense => "heart/heart", _ => "coin/gold" };

    /// <summary>Those that throw something themselves need nothing more.</summary>
    static readonly Dictionary<int, CharmAim> aims = new()
    {
        [CharmIds.PowerOverwhelming] = CharmAim.Heroes, [CharmIds.Berserk] = CharmAim.Heroes, [CharmIds.BribedAccuracy] = CharmAim.Heroes,
        [CharmIds.ThirstingFiends] = CharmAim.Enemies, [CharmIds.CallFromGrave] = CharmAim.Heroes, [CharmIds.BodyBlock] = CharmAim.Heroes,
        [CharmIds.SweetMoves] = CharmAim.Heroes, [CharmIds.SpellShield] = CharmAim.Heroes, [CharmIds.GrimRewards] = CharmAim.Heroes,
        [CharmIds.EndlessSparks] = CharmAim.Charms, [CharmIds.VengefulSparks] = CharmAim.Charms, [CharmIds.ExtremeImpatience] = CharmAim.Heroes,
        [CharmIds.LucrativeLightning] = CharmAim.Enemies,
        [CurseIds.CharmProgress] = CharmAim.Charms, [CurseIds.DelayedCharms] = CharmAim.Charms, [CurseIds.UncannyRegeneration] = CharmAim.Enemies,
        [CurseIds.DezZeal] = CharmAim.Enemies, [CurseIds.ReflectDamage] = CharmAim.Enemies,
    };

    public static CharmAim GetAim(int id) => aims.GetValueOrDefault(id, id < CurseIds.MinCurseId ? CharmAim.None : CharmAim.Heroes);

    /// <summary>Attack is a spearhead, defence a shield, and what is useful a gem.</summary>
    public static SKPoint[] Shape(CharmType type, SKRect r)
    {
        float w = r.Width, h = r.Height, x = r.MidX;
        return type switch
        {
            CharmType.Attack =>
            [
                new(r.Left + w * 0.15f, r.Top + h * 0.04f), new(x, r.Top - h * 0.035f), new(r.Right - w * 0.15f, r.Top + h * 0.04f),
                new(r.Right, r.Top + h * 0.13f), new(r.Right, r.Bottom - h * 0.12f), new(r.Right - w * 0.17f, r.Bottom - h * 0.02f),
                new(r.Left + w * 0.17f, r.Bottom - h * 0.02f), new(r.Left, r.Bottom - h * 0.12f), new(r.Left, r.Top + h * 0.13f),
            ],
            CharmType.Defense =>
            [
                new(r.Left + w * 0.08f, r.Top), new(r.Right - w * 0.08f, r.Top), new(r.Right, r.Top + h * 0.06f), new(r.Right, r.Bottom - h * 0.22f),
                new(r.Right - w * 0.22f, r.Bottom - h * 0.05f), new(x, r.Bottom + h * 0.02f), new(r.Left + w * 0.22f, r.Bottom - h * 0.05f),
                new(r.Left, r.Bottom - h * 0.22f), new(r.Left, r.Top + h * 0.06f),
            ],
            _ => Crystal.Cut(r, w * 0.2f),
        };
    }
}
