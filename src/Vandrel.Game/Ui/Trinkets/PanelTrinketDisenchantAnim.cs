using System.Numerics;
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Trinkets tremble and burst, and their effects fly to where they can be used again. A touch hurries them.</summary>
public sealed class PanelTrinketDisenchantAnim : VndBehaviour
{
    const float BURST = 0.7f, HANG = 0.45f, STEP = 0.2f, FLIGHT = 0.34f, NEXT = 0.1f, HASTE = 3;

    readonly Element stage;
    Sequence? sequence;
    bool isHurried;

    public PanelTrinketDisenchantAnim()
    {
        (layer, active) = (Layer.SHOW, false);
        Children = [new GameButton { deltaScaleOnDown = 0, onClick = () => isHurried = true }, stage = new Element()];
    }

    /// <param name="smithy">The tab that leads there. It nods at each piece.</param>
    public void DoDisenchant(IReadOnlyList<HangingTrinket> trinkets, Element smithy, Action onComplete)
    {
        sequence?.Complete();
        (active, isHurried) = (true, false);
        var welcome = AddGlow(stage.InverseTransformPoint(smithy.centre), 360, Col.Gold);
        var show = sequence = Tweens.Sequence();
        for (var i = 0; i < trinkets.Count; i++) TakeApart(trinkets[i].trinketUi, NEXT * i);
        manager.AddUiSound("uiTrinketDisenchant");
        show.OnComplete(() =>
        {
            active = false;
            foreach (var piece in stage.Children.ToArray()) piece.Destroy();
            onComplete();
        }).Play();

        void TakeApart(TrinketUi original, float start)
        {
            var (trinket, from) = (original.simTrinket!, stage.InverseTransformPoint(original.centre));
            var whole = new TrinketUi { anchor = new(0.5f, 0.5f), sizeDelta = new(original.width, original.height), anchoredPosition = from };
            whole.Init(trinket);
            stage.Add(whole);
            var puff = AddGlow(from, 420, SKColors.White);
            show.Insert(start, whole.ShakePosition(new(12), BURST, 26, fadeOut: false))
                .Insert(start, whole.ScaleTo(1.16f, BURST).SetEase(Ease.InQuad))
                .Insert(start + BURST - 0.12f, whole.WhiteTo(1, 0.1f))
                .Insert(start + BURST - 0.02f, puff.FadeTo(1, 0.04f))
                .InsertCallback(start + BURST, () =>
                {
                    whole.active = false;
                    manager.AddUiSound("uiFillAeonDustBarComplete");
                })
                .Insert(start + BURST + 0.04f, puff.FadeTo(0, 0.3f));
            string[] sprites = [.. trinket.effects.Where(static effect => effect.isForgeable).SelectMany(TrinketUi.GetSprites)];
            for (var i = 0; i < sprites.Length; i++)
            {
                var angle = (i - (sprites.Length - 1) / 2f) * 0.75f;
                var apart = from + new Vector2(MathF.Sin(angle) * 180, MathF.Cos(angle) * 96 - 20);
                Fly(sprites[i], from, apart, start + BURST, HANG + STEP * i);
            }
        }

        void Fly(string sprite, Vector2 from, Vector2 apart, float start, float wait)
        {
            var piece = new Picture { anchor = new(0.5f, 0.5f), sizeDelta = new(92), anchoredPosition = from, sprite = sprite, scale = default };
            stage.Add(piece);
            var leaves = start + wait;
            show.Insert(start, piece.ScaleTo(1.25f, 0.2f).SetEase(Ease.OutBack))
                .Insert(start, piece.MoveTo(apart, 0.25f).SetEase(Ease.OutCubic))
                .Insert(leaves, piece.MoveTo(welcome.anchoredPosition, FLIGHT).SetEase(Ease.InQuad))
                .Insert(leaves, piece.ScaleTo(0.6f, FLIGHT))
                .Insert(leaves, piece.RotateTo(-200, FLIGHT))
                .InsertCallback(leaves, () => manager.AddUiSound("piecesFly"))
                .InsertCallback(leaves + FLIGHT, () =>
                {
                    manager.AddUiSound("tabNod");
                    piece.active = false;
                    TrinketPage.Nod(smithy);
                    Tweens.Kill(welcome);
                    welcome.alpha = 1;
                    welcome.FadeTo(0, 0.3f);
                });
        }
    }

    Glow AddGlow(Vector2 at, float size, SKColor color)
    {
        var glow = new Glow { anchor = new(0.5f, 0.5f), sizeDelta = new(size, size), anchoredPosition = at, color = color, alpha = 0 };
        stage.Add(glow);
        return glow;
    }

    protected override void Update(float dt)
    {
        if (isHurried && sequence is { IsPlaying: true }) sequence.Goto(sequence.Elapsed + (HASTE - 1) * dt, andPlay: true);
    }
}
