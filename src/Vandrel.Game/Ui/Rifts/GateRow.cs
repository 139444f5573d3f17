using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>What a gate gives: a charm's card in small, or a picture with an amount.</summary>
public sealed record GateGift(string symbol, string amount, CharmEffectData? charm = null)
{
    public static GateGift Of(ChallengeRift rift) => rift.unlock is { isCollected: false } unlock ? Of(unlock.reward)
        : new("dust/dust", GameMath.GetDoubleString(rift.riftPointReward));

    static GateGift Of(UnlockReward reward) => reward switch
    {
        UnlockRewardSpecificCharm charm => new("", "x" + charm.numDuplicates.ToString(LM.culture), charm.ced),
        UnlockRewardAeonDust dust => new("dust/dust", GameMath.GetDoubleString(dust.amount)),
        UnlockRewardCurrency currency => new(RewardPictures.Get(reward), GameMath.GetDoubleString(currency.amount)),
        UnlockRewardTrinketPack { Amount: > 1 } packs => new(RewardPictures.Get(reward), "x" + packs.Amount.ToString(LM.culture)),
        _ => new(RewardPictures.Get(reward), ""),
    };

    /// <summary>The picture alone in the middle, if there is nothing to count.</summary>
    /// <param name="align">Where both stand in the box.</param>
    public void Paint(SKCanvas c, SKRect box, Align align = Align.Left)
    {
        var size = Math.Min(box.Height * 0.9f, box.Width * 0.36f);
        var style = Styles.Number.At(Math.Min(44, box.Height * 0.5f));
        var left = align == Align.Centre ? Math.Max(box.Left, box.MidX - (size * 1.3f + Text.Width(amount, style)) / 2) : box.Left;
        var x = amount == "" ? box.MidX : left + size * 0.62f;
        if (charm != null)
            CharmSlot.Draw(c, Paints.Box(x - size / 2, box.MidY - size * 0.56f, size, size * 1.12f), CharmLook.GetIcon(charm), charm.BaseData.charmType, 1);
        else Icons.Named(c, symbol, x, box.MidY, size);
        c.Fit(amount, new SKRect(x + size * 0.6f, box.Top, box.Right - 8, box.Bottom), style, Align.Left);
    }
}

/// <summary>One gate in the list. Behind each of them something else turns.</summary>
public sealed class GateRow : Element
{
    /// <param name="number">0 for gates that nobody has discovered, and for places where none stands.</param>
    /// <param name="overgrown">How far beyond the last open gate.</param>
    /// <param name="note">Why it can't be entered.</param>
    public sealed record View(GateState state, int number, ChallengeRift? rift, RiftDifficulty difficulty = default, int overgrown = 0, string note = "")
    {
        public bool isOpen => state is GateState.Open or GateState.Chosen;
    }

    /// <summary>Six of them fill the list.</summary>
    public const float PITCH = 216, HEIGHT = 202;

    public static SKColor GetHeat(RiftDifficulty difficulty) => Col.Hex(difficulty switch
    {
        RiftDifficulty.TRIVIAL => "#4CD66A", RiftDifficulty.EASY => "#35D6B0", RiftDifficulty.MEDIUM => "#3FA7F5", RiftDifficulty.HARD =>
            "#FFB02E", RiftDifficulty.INSANE => "#FF7A3C", _ => "#FF4068",
    });

    public static string GetName(RiftDifficulty difficulty) => LM.Get("RIFT_DIFFICULTY_" + difficulty);

    public static string GetBestTime(ChallengeRift rift) =>
        LM.GetFormat("NAME_AND_VALUE", LM.Get("RIFT_BEST_TIME"), GameMath.GetTimeString(TimeSpan.FromSeconds(rift.finishingRecord)));

    readonly Mood mood;
    readonly Label textNote;
    View? view;

    public readonly GameButton gameButton;

    public GateRow(Mood mood)
    {
        this.mood = mood;
        Add(gameButton = new GameButton { allowColorChangeInteractable = false, allowColorChangeDown = false, deltaScaleOnDown = -0.03f,
            Children = [new Painting(PaintRow), textNote = new Label { insets = (230, 10, 40, 14), align = Align.Left, wrap = true }] });
    }

    /// <summary>Changes by itself, as a clock does.</summary>
    public string note { set => textNote.text = value; }

    public void Show(View view)
    {
        this.view = view;
        gameButton.interactable = view.isOpen;
        textNote.text = view.note;
        textNote.insets = view.number > 0 ? (232, 96, 40, 14) : (232, 14, 40, 18);
        textNote.style = Styles.PanelBody.At(36).With(mood.text);
        foreach (var child in gameButton.Children) child.Repaint();
    }

    /// <summary>A hop for the chosen one.</summary>
    public void DoBoingAnimation()
    {
        Tweens.Complete(this);
        this.PunchScale(new(0.03f, -0.02f), 0.5f).SetTarget(this);
    }

    void PaintRow(SKCanvas c, SKRect box)
    {
        if (view == null) return;
        var isChosen = view.state == GateState.Chosen;
        // The light behind a gate says how hard it is.
        var own = view.isOpen && mood == Mood.Plain ? mood with { glow = GetHeat(view.difficulty) } : mood;
        c.Slab(box, mood, 28, isChosen, !view.isOpen);
        PaintAlcove(c, box, own, isChosen);
        if (view.number == 0) return;
        var title = Styles.Title.At(54) with { Colour = view.isOpen ? Col.White : mood.text, Bottom = isChosen ? Col.Hex("#B9FFF2") : mood.text };
        var left = box.Left + 232;
        var end = left + c.Line(LM.GetFormat("RIFT_RUN_NAME", view.number), left, box.Top + 78, title);
        if (!view.isOpen || view.rift == null) return;
        var heat = GetName(view.difficulty);
        c.Chip(Paints.Box(end + 24, box.Top + 34, Math.Min(Text.Width(heat, Styles.Label) + 48, box.Right - 292 - end), 54), heat, GetHeat(view.difficulty));
        var x = left - 4;
        foreach (var rule in GetRules(view.rift))
        {
            Icons.Paint(c, CharmLook.GetIcon(rule), Paints.Box(x, box.Bottom - 104, 84, 84));
            x += 92;
        }
        PaintGift(c, new SKRect(box.Right - 266, box.Top + 20, box.Right - 20, box.Bottom - 22), view.rift);
    }

    /// <summary>A cursed gate doesn't have to say that it is cursed.</summary>
    public static IEnumerable<RiftEffect> GetRules(ChallengeRift rift) => rift.riftEffects.Where(static rule => rule is not RiftEffectCurse);

    void PaintAlcove(SKCanvas c, SKRect box, Mood own, bool isChosen)
    {
        var x = box.Left + 104;
        using (var alcove = Crystal.Path(Crystal.Cut(Paints.Box(box.Left + 14, box.Top + 14, 180, box.Height - 28), 18)))
        {
            c.Save();
            c.ClipPath(alcove, antialias: true);
            c.DrawPaint(Paints.Fill(new(x, box.MidY), 180, view!.isOpen ? [own.glow.Mix(mood.edge, 0.45f), mood.edge.Mix(mood.slab, 0.5f), mood.night]
                : [mood.slab, mood.night], view.isOpen ? [0, 0.5f, 1] : [0, 1]));
            if (!isChosen) c.Gate(x, box.Bottom - 24, 158, own, view.state, view.number * 0.37f);
            c.Restore();
        }
        // The chosen one has grown out of its row.
        if (isChosen) c.Gate(x, box.Bottom - 12, 214, own, view.state, view.number * 0.37f);
        // The farther away, the more has grown over it.
        if (view.overgrown > 0)
            for (var side = -1; side <= 1; side += 2)
                c.Cluster(x + side * 55, box.Bottom - 19, 55 + view.overgrown * 20, mood.edge.Mix(mood.slab, 0.42f), mood.edge.Mix(mood.slab, 0.6f),
                1 + view.overgrown, side * -8);
        if (view.state == GateState.Shut) Icons.Symbol(c, "lock", "lock", x, box.MidY + 7, 76);
    }

    void PaintGift(SKCanvas c, SKRect box, ChallengeRift rift)
    {
        c.Hollow(box, mood, 20);
        var isFirst = rift.unlock is { isCollected: false };
        if (isFirst) c.Glow(box.MidX, box.MidY + 16, 130, Col.Gold.Fade(0.5f));
        // Cursed gates come only once: there the reward says it all.
        var hasLine = !rift.IsCursed && (isFirst || double.IsFinite(rift.finishingRecord));
        if (hasLine)
            c.Fit(isFirst ? LM.Get("RIFT_FIRST_TIME_REWARD") : GetBestTime(rift),
                new SKRect(box.Left + 14, box.Top + 10, box.Right - 14, box.Top + 52), Styles.PanelBody.At(30).With(isFirst ? Col.Gold : mood.text));
        GateGift.Of(rift).Paint(c, box with { Left = box.Left + 10, Top = box.Top + (hasLine ? 50 : 12), Bottom = box.Bottom - 10 });
    }
}
