using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>What the camp's way into the rifts adds to that of the other modes: the dust, so that one knows what the next run is for.</summary>
public sealed class GateCard : Element
{
    const float FILL = 1.5f;

    readonly Picture iconDust;
    readonly Label textAeontoCollect;

    public readonly RiftQuestSlider riftQuestSlider;
    public readonly GameButton buttonCollectRiftReward;

    public GateCard() => Children =
    [
        iconDust = new Picture { area = (30, 216, 92, 92), sprite = "dust/dust" },
        riftQuestSlider = new RiftQuestSlider { area = (122, 206, 470, 112) },
        buttonCollectRiftReward = new GameButton { area = (122, 216, 440, 92), look = "gold", symbol = "aeon/crystal", label = "", active = false },
        textAeontoCollect = new Label { area = (122, 178, 440, 36), style = Styles.Label.At(28).With(Col.Gold), active = false },
    ];

    public bool isAnimatingRiftPoint { get; private set; }

    public void Show(bool isOpen, bool isKnown) => (active, riftQuestSlider.active, iconDust.active) = (isOpen, isKnown, isKnown);

    /// <summary>The dust of a won run trickles in.</summary>
    public void DoFillRiftDustBar(double from, double to, double max, Action<string> play)
    {
        isAnimatingRiftPoint = true;
        Tweens.Kill(this);
        riftQuestSlider.SetSlider(from, max);
        Tweens.Sequence().AppendInterval(0.8f).AppendCallback(() => play("uiFillAeonDustBarProgress"))
            .Append(Tweens.To(() => 0f, share => riftQuestSlider.SetSlider(from + (to - from) * share, max), 1, FILL))
            .Join(iconDust.PunchScale(new(0.2f, -0.2f), FILL, 24, 0.9f))
            .SetTarget(this).OnComplete(() =>
            {
                isAnimatingRiftPoint = false;
                iconDust.SetScale(1);
                if (to >= max) play("uiFillAeonDustBarComplete");
            }).Play();
    }

    /// <summary>A touch doesn't want to wait for it.</summary>
    public void FinishRiftPoint() => Tweens.Complete(this);

    public void ShowReward(bool isReady, double standard, double rest)
    {
        textAeontoCollect.active = isReady && rest > 0;
        if (textAeontoCollect.active) textAeontoCollect.text = $"{GameMath.GetDoubleString(standard)} + {GameMath.GetDoubleString(rest)}";
        if (isReady) buttonCollectRiftReward.label = $"{LM.Get("UI_COLLECT")}  +{GameMath.GetDoubleString(standard + rest)}";
        riftQuestSlider.alpha = isReady ? 0 : 1;
        if (isReady == buttonCollectRiftReward.active) return;
        Tweens.Kill(buttonCollectRiftReward);
        if (isReady)
        {
            buttonCollectRiftReward.active = true;
            buttonCollectRiftReward.face.SetScale(0);
            buttonCollectRiftReward.face.ScaleTo(1, 0.3f).SetEase(Ease.OutBack);
        }
        else buttonCollectRiftReward.active = false;
    }
}
