using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>What the game shows where others show advertising: an act of the merchant's puppets. Who leaves early gets nothing.</summary>
public sealed class Theatre : PopupScreen, IAdBridge
{
    const float FADE = 0.25f;

    readonly Element house;
    Intermission? play;
    Action<AdResult>? onEnd;
    Video video = new(CurrencyType.GEM, 0);
    int? numPlayed;

    public Theatre(UiManager ui) : base(ui, UiState.INTERMISSION) => house = Add(new Element(), Layer.SHOW);

    public bool isAdReady => play == null;

    public override bool coversAll => play != null && house.alpha >= 1;

    public void ShowAd(Video video, Action<AdResult> onEnd)
    {
        (this.video, this.onEnd) = (video, onEnd);
        ui.Push(UiState.INTERMISSION);
    }

    public override Menu Enter(UiState state, UiState old)
    {
        // All acts come before one returns, and then it ends in another way. Also after a restart.
        var stats = sim.profile.stats;
        var number = numPlayed ?? stats.numAdAccept + stats.numFreeCredits;
        numPlayed = number + 1;
        var act = Act.all[number % Act.all.Length];
        house.Add(play = new Intermission(act, number / Act.all.Length % act.endings, GetPicture(video), GetAmount(video)));
        play.buttonLeave.onClick = Close;
        house.alpha = 0;
        house.FadeTo(1, FADE);
        return Over(house);
    }

    string GetPicture(Video video) => video.offer is { } offer ? FlashOfferLook.GetImage(sim, offer) : UiData.currencySprites[(int)video.currency];
    string GetAmount(Video video) => GameMath.GetDoubleString(video.offer is { } offer ? sim.offers.GetFlashOfferCount(offer) : video.amount);

    public override void Refresh(float dt)
    {
        foreach (var sound in play!.TakeCues()) ui.AddUiSound(sound);
        if (!play.isOver || house.alpha < 1) return;
        house.FadeTo(0, FADE).OnComplete(() => ui.Close(this));
    }

    /// <summary>However it closes, whoever put it on hears of it.</summary>
    public override void Leave(UiState state, UiState next)
    {
        Tweens.Kill(house);
        var result = play!.isOver ? AdResult.WATCHED : AdResult.LEFT;
        play.Destroy();
        play = null;
        onEnd?.Invoke(result);
        onEnd = null;
    }
}
