/*
 * Turns the data of a charm or a curse into one immutable view and draws it as a card with its
 * words beside it. EnchantmentView.Of takes the texts, level and icon out of the simulation's
 * data, and a missing type marks a curse from then on: it decides mood, look and the way the card
 * is painted. CharmOption puts a painting into a button and repaints it when view, choice or turn
 * changes. Its turn value drives both the flip of the card and the slab that slides out behind it.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>What a charm or a curse shows of itself.</summary>
/// <param name="type">None for a curse.</param>
/// <param name="trigger">What charges or lifts it.</param>
public sealed record EnchantmentView(string icon, CharmType? type, int level, bool isGhost, string name, string trigger, string text)
{
    public Mood mood => type == null ? Mood.Cursed : Mood.Plain;
    public CharmLook look => type is { } charm ? CharmLook.Of(charm) : CharmLook.curse;

    /// <summary>Nobody had it before.</summary>
    public bool isNew { get; init; }

    /// <param name="showUpgrade">Says what the next level adds, too.</param>
    public static EnchantmentView Of(EnchantmentEffectData data, bool showUpgrade = false) => data is CharmEffectData charm
        ? new(CharmLook.GetIcon(charm), charm.BaseData.charmType, charm.level, false, charm.GetName(),
            charm.BaseData.isAlwaysActive ? LM.Get("CHARM_CONDITION_PERMANENT") : $"{charm.GetConditionDescFormat()} {charm.GetActivationDesc(showUpgrade)}",
            charm.GetDesc(showUpgrade))
        : Of((CurseEffectData)data);

    /// <summary>
    /// The level of a curse is raised by one for display, so level 0 shows as 1, while a charm's is
    /// taken as it is. Trim removes the space left over when one of the two condition texts is
    /// empty.
    /// </summary>
    static EnchantmentView Of(CurseEffectData curse) =>
        new(CharmLook.GetIcon(curse), null, curse.level + 1, curse.BaseData.isPermanent, curse.GetName(),
            $"{curse.GetConditionDescFormat()} {curse.GetConditionDescription()}".Trim(), curse.GetDesc());

    public void PaintCard(SKCanvas c, SKRect box)
    {
        if (type is { } charm) c.Charm(box, new(icon, charm, level, isNew));
        else c.Curse(box, icon, isGhost ? -1 : level, isGhost);
    }
}

/// <summary>A card with what it does beside it: in drafts, among the curses and in the list of those at work.</summary>
public sealed class CharmOption : Element
{
    /// <summary>
    /// The height at which the words have their full size; PaintWords scales by the ratio to it.
    /// </summary>
    public const float HEIGHT = 384;

    public readonly GameButton gameButton;

    public CharmOption() => Add(gameButton = new GameButton { allowColorChangeDown = false, allowColorChangeInteractable = false, deltaScaleOnDown = -0.02f,
        Children = [new Painting(PaintCard)] });

    public EnchantmentView? view { get; set => Change(ref field, value); }
    public bool isChosen { get; set => Change(ref field, value); }

    /// <summary>How far it is turned: 0 shows its back, at 1 the words have come out behind it.</summary>
    public float turn { get; set => Change(ref field, value); } = 1;

    /// <summary>
    /// Equal values end here without a repaint. The starting value of turn goes straight into its
    /// field and not through here, which matters because gameButton doesn't exist yet at that time.
    /// </summary>
    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        // The painting has to stay the last child of the button, or a change would repaint
        // something else.
        gameButton.Children[^1].Repaint();
    }

    /// <summary>Where the card lies in the whole.</summary>
    public static SKRect GetCard(SKRect box)
    {
        // The card fills 93% of the height, or 86% below 300. At 384 it is about 357 high, with
        // some 13 left above and below.
        float h = box.Height, size = h < 300 ? 0.86f : 0.93f;
        return Paints.Box(box.Left + h * 0.05f, box.Top + h * (1 - size) / 2, h / Cards.RATIO * size, h * size);
    }

    void PaintCard(SKCanvas c, SKRect box)
    {
        if (view == null) return;
        var face = GetCard(box);
        float h = box.Height, card = face.Width, rim = h < 300 ? 0.045f : 0.085f;
        // The first half of turn flips the card, the second half opens the slab. At 0.25 the card
        // stands on edge, at 0.5 it shows its face in full, and at 0.75 the easing has brought the
        // slab out by 87.5%.
        float flip = Math.Clamp(turn / 0.5f, 0, 1), open = Easing.At(Ease.OutCubic, Math.Clamp((turn - 0.5f) / 0.5f, 0, 1));
        var slab = new SKRect(box.Left + card * 0.5f, box.Top + h * rim, box.Right, box.Bottom - h * rim);
        if (open > 0)
        {
            // It slides out from behind the card: one picture for all frames.
            const float GLOW = 60;
            var hidden = (box.Width - card * 0.6f) * (1 - open);
            c.Save();
            // Leaves room for the glow above, below and to the right, but cuts at the slab's left
            // edge, so that the shifted slab doesn't stick out on the far side of the card.
            c.ClipRect(slab.In(0, -GLOW) with { Right = slab.Right + GLOW });
            c.Translate(-hidden, 0);
            c.Slab(slab, view.mood, 28, isChosen);
            // Takes the shift back, so the words stand still and are uncovered by the slab's
            // moving right edge.
            c.Translate(hidden, 0);
            c.ClipRect(slab with { Right = slab.Right - hidden });
            PaintWords(c, slab, face.Right, h);
            c.Restore();
        }
        c.Save();
        // The cosine narrows the card to its middle and widens it again. The floor of 0.02 keeps
        // the width from reaching zero, and back and face change places at the narrowest point.
        c.Scale(Math.Max(0.02f, MathF.Abs(MathF.Cos(flip * MathF.PI))), 1, face.MidX, face.MidY);
        if (flip < 0.5f) c.Back(face, view.look.mid);
        else view.PaintCard(c, face);
        c.Restore();
    }

    void PaintWords(SKCanvas c, SKRect slab, float card, float h)
    {
        // Letters shrink less than their boxes: at a height of 307.2, k is 0.8 but letters stays
        // at 0.9, so the name is set at 45 and not at 40.
        float left = card + h * (view!.type == null ? 0.16f : 0.12f), right = slab.Right - 30, k = h / HEIGHT, letters = Math.Max(k, 0.9f);
        c.Fit(view.name, new SKRect(left, slab.Top + 16 * k, right, slab.Top + 80 * k), Styles.Title.At(50 * letters) with { Bottom = view.look.light },
            Align.Left);
        var strip = new SKRect(left - 6, slab.Top + 92 * k, right, slab.Top + 146 * k);
        // Without a condition text the strip is left out, but the description keeps its place
        // below.
        if (view.trigger != "")
        {
            c.Hollow(strip, view.mood, 12);
            Icons.Named(c, view.type == null ? "key/gold" : "bolt-charm/crystal", strip.Left + 28, strip.MidY, 42 * k);
            c.Passage(view.trigger, new SKRect(strip.Left + 56, strip.Top, strip.Right - 10, strip.Bottom),
                Styles.PanelBody.At(29 * letters).With(view.mood.text));
        }
        c.Passage(view.text, new SKRect(left, slab.Top + 154 * k, right, slab.Bottom - 12 * k), Styles.PanelBody.At(33 * letters));
    }
}
