using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The curtain between hub and battle. Something moves on it while the battle's art comes or goes. The game starts behind it.</summary>
public sealed class LoadingTransition : UpdatedBehaviour
{
    const float fadeDuration = .6f, durStay = .8f;

    readonly List<LoadingTransitionAnim> allAnimations = [];
    LoadingTransitionAnim currentAnimation = null!;
    int currentAnimationIndex;
    float timer, loadingDelay;
    bool isClosed, loadEventSent, willCallTransitionEvent;

    public LoadingTransition()
    {
        layer = Layer.CURTAIN;
        touchable = true;
        Add(new Fill { color = Col.PanelDeep });
    }

    public UiState stateToGo { get; private set; }

    /// <summary>Fully dark: the interface changes now.</summary>
    public bool callTransitionEventNow { get; set; }

    /// <summary>Gone.</summary>
    public bool callTransitionEndEventNow { get; set; }
    public bool isAnimating { get; private set; }

    /// <summary>How far the closed time has got; music fades with it.</summary>
    public float GetAnimRatioClose() => Math.Clamp(timer / (fadeDuration + fadeDuration + durStay), 0, 1);

    public override void Init()
    {
        isClosed = true;
        timer = durStay;
        allAnimations.AddRange([CreateSwords(), CreateHooping("tent/tent", false), CreateHooping("duck/gold", true)]);
        currentAnimation = allAnimations[0];
        currentAnimation.GetFadeInAnimation().Complete();
    }

    SwordAnimation CreateSwords()
    {
        Element sparks, swords, left, right;
        var parent = new Element
        {
            anchor = new(.5f, .5f), sizeDelta = new(600, 600), active = false,
            Children =
            [
                swords = new Element
                {
                    Children =
                    [
                        left = CreateSword("sword/steel"),
                        right = CreateSword("sword/gold"),
                    ],
                },
                sparks = new Picture { anchor = new(.5f, .5f), sizeDelta = new(220, 220), anchoredPosition = new(0, 60), sprite = "star/star" },
            ],
        };
        Add(parent);
        return new SwordAnimation(manager) { swordAnimationParent = parent, swordAnimationCanvas = swords, particleCanvas = sparks, sword1 = left, sword2 = right };
    }

    /// <summary>Upright: the picture points to the upper right.</summary>
    static Element CreateSword(string sprite) =>
        new() { anchor = new(.5f, .5f), pivot = new(.5f, .3f), sizeDelta = new(300, 300), Children = [new Picture { sprite = sprite, rotation = 45 }] };

    HoopingAnimation CreateHooping(string sprite, bool quacks)
    {
        var image = new Picture { anchor = new(.5f, .5f), pivot = new(.5f, 0), sizeDelta = new(260, 260), sprite = sprite, active = false, alpha = 0 };
        Add(image);
        return new HoopingAnimation(manager) { image = image, playDuckSound = quacks };
    }

    public void DoTransition(UiState to, float delay, float loadingDelay)
    {
        currentAnimation.OnComplete();
        currentAnimation = allAnimations[currentAnimationIndex++];
        if (currentAnimationIndex == allAnimations.Count)
        {
            currentAnimationIndex = 0;
            manager.random.Shuffle(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(allAnimations));
        }
        stateToGo = to;
        timer = 0;
        willCallTransitionEvent = true;
        loadEventSent = false;
        this.loadingDelay = loadingDelay - fadeDuration;

        isAnimating = active = true;
        Tweens.Kill(this);
        var fadeIn = Tweens.Sequence();
        if (delay > 0) fadeIn.AppendInterval(delay);
        fadeIn.Append(this.FadeTo(1, fadeDuration * .5f)).Append(currentAnimation.GetFadeInAnimation()).SetTarget(this).OnComplete(() =>
        {
            currentAnimation.GetLoopAnimation()?.Play();
            isClosed = true;
        });
        fadeIn.Play();
    }

    public override void VndUpdate(float dt)
    {
        if (!isClosed) return;
        timer += dt;
        if (!loadEventSent)
        {
            if (timer < loadingDelay) return;
            if (stateToGo == UiState.NONE) manager.shell.LoadGameAssets();
            else manager.shell.UnloadInGameAssets();
            loadEventSent = true;
        }
        else if (timer >= durStay && (stateToGo != UiState.NONE || manager.shell.AreAllGameAssetsLoaded()))
        {
            callTransitionEventNow |= willCallTransitionEvent;
            willCallTransitionEvent = false;
            FadeOut();
        }
    }

    void FadeOut()
    {
        isClosed = false;
        isAnimating = true;
        currentAnimation.currentLoopingAnimation?.Kill();
        var fadeOut = Tweens.Sequence().Append(currentAnimation.GetFadeOutAnimation()).Append(this.FadeTo(0, fadeDuration)).SetTarget(this).OnComplete(() =>
        {
            currentAnimation.OnComplete();
            isAnimating = active = false;
            callTransitionEndEventNow = true;
        });
        fadeOut.Play();
    }
}

/// <summary>The heroes walk on to another country through a short dark.</summary>
public sealed class PanelTransitionFade : UpdatedBehaviour
{
    const float DUR_CLOSE = .2f, DUR_STAY = .4f, DUR_OPEN = .2f;

    readonly Fill transitionFadeImage = new() { color = SKColors.Black, active = false };
    float time = DUR_CLOSE + DUR_STAY + DUR_OPEN;
    bool willCallTransitionEvent;

    public PanelTransitionFade()
    {
        layer = Layer.CURTAIN;
        Add(transitionFadeImage);
    }

    public bool isRunning => transitionFadeImage.active;
    public float darkness => transitionFadeImage.active ? transitionFadeImage.alpha : 0;

    /// <summary>Darkest: the place changes now.</summary>
    public bool callTransitionEventNow { get; set; }

    public void StartAnim()
    {
        time = 0;
        transitionFadeImage.active = willCallTransitionEvent = true;
    }

    public override void Init() { }

    public override void VndUpdate(float dt)
    {
        if (!transitionFadeImage.active) return;
        time += dt;
        if (time >= DUR_CLOSE && willCallTransitionEvent) (willCallTransitionEvent, callTransitionEventNow) = (false, true);
        transitionFadeImage.alpha = Math.Clamp(Math.Min(time / DUR_CLOSE, (DUR_CLOSE + DUR_STAY + DUR_OPEN - time) / DUR_OPEN), 0, 1);
        transitionFadeImage.active = time < DUR_CLOSE + DUR_STAY + DUR_OPEN;
    }
}
