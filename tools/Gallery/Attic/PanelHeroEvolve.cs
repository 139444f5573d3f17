using Vandrel.Engine;
using Vandrel.Game;
using Vandrel.Simulation;

namespace Vandrel.Gallery;

/// <summary>The shorter feast of a hero who evolves and keeps his clothes.</summary>
sealed class PanelHeroEvolve : Element
{
    public enum PanelHeroEvolveState { OPENING, OPENED, EVOLVE_ANIM, FADING_IN, EVOLVED, CLOSING, CLOSED }

    const float openingDuration = 0.3f, fadeInDuration = 1.6f, fadeInStayWhitePercentage = 0.35f, closingDuration = 0.25f;

    readonly EvolveStars evolveStars;
    readonly SkeletonGraphic heroAnimation;
    readonly HeroBase spineAnimCharBase;
    readonly EvolveLight spineEvolveEffect;
    readonly Sunbeams evolvedDeco;
    readonly Ribbon text;
    readonly GainPlate textHealthBuff, textDamageBuff;
    int evolveLevel;

    public PanelHeroEvolve() => Children =
    [
        new NightSky(),
        evolvedDeco = new Sunbeams(),
        spineEvolveEffect = new EvolveLight { area = (0, 260, 1080, 1200) },
        spineAnimCharBase = new HeroBase { area = (270, 1050, 540, 170) },
        heroAnimation = new SkeletonGraphic { area = (0, 240, 1080, 870), zoom = 2 },
        text = new Ribbon { area = (170, 130, 740, 116), tone = Tone.Gold },
        evolveStars = new EvolveStars { area = (230, 290, 620, 110) },
        textHealthBuff = new GainPlate("heart/heart") { area = (60, 1272, 470, 116), text = LM.Get("UI_HERO_EVOLVE_HEALTH") },
        textDamageBuff = new GainPlate("sword/steel") { area = (550, 1272, 470, 116), text = LM.Get("UI_HERO_EVOLVE_DAMAGE") },
    ];

    public PanelHeroEvolveState state { get; private set; } = PanelHeroEvolveState.CLOSED;

    /// <param name="evolveLevel">Before the hero evolves.</param>
    public void SetHeroParams(string heroID, int evolveLevel, int equippedSkin)
    {
        this.evolveLevel = evolveLevel;
        (heroAnimation.art, heroAnimation.skinIndex) = (Graphics.current.Character(HeroPortrait.GetFigure(heroID)), equippedSkin);
        text.text = LM.Get("UI_HERO_EVOLVED");
    }

    public void AdvanceState()
    {
        if (state < PanelHeroEvolveState.CLOSED) ChangeState(state + 1);
    }

    public void ChangeState(PanelHeroEvolveState next)
    {
        state = next;
        Tweens.Kill(this);
        switch (next)
        {
            case PanelHeroEvolveState.OPENING:
                ShowLevel(evolveLevel);
                SetPercentageTexts(PanelHeroEvolveSkin.GetPercentage(evolveLevel));
                heroAnimation.SetAnimation("idle_1", true);
                (heroAnimation.white, evolvedDeco.alpha) = (0, 0);
                text.SetScale(0);
                this.SetScale(0);
                this.ScaleTo(1, openingDuration).OnComplete(AdvanceState);
                break;
            case PanelHeroEvolveState.FADING_IN:
                FadeIn();
                break;
            case PanelHeroEvolveState.CLOSING:
                this.ScaleTo(0, closingDuration).OnComplete(AdvanceState);
                break;
        }
    }

    void FadeIn()
    {
        var (from, to) = (PanelHeroEvolveSkin.GetPercentage(evolveLevel), PanelHeroEvolveSkin.GetPercentage(evolveLevel + 1));
        heroAnimation.white = 1;
        heroAnimation.SetAnimation("evolve_start", false);
        heroAnimation.AddAnimation("idle_1", true);
        spineEvolveEffect.Play(HeroPentagram.GlowColors[evolveLevel + 1], fadeInDuration * fadeInStayWhitePercentage);
        Tweens.Sequence().SetTarget(this)
            .Insert(0, Tweens.To(() => from, value => SetPercentageTexts(from = value), to, (float)Math.Clamp(to - from, 1, 3)))
            .InsertCallback(fadeInDuration * fadeInStayWhitePercentage, () => ShowLevel(evolveLevel + 1))
            .Insert(fadeInDuration * fadeInStayWhitePercentage, heroAnimation.WhiteTo(0, fadeInDuration * (1 - fadeInStayWhitePercentage)))
            .Insert(fadeInDuration * fadeInStayWhitePercentage, evolvedDeco.FadeTo(1, 0.4f))
            .Insert(fadeInDuration * fadeInStayWhitePercentage, text.ScaleTo(1, 0.4f).SetEase(Ease.OutBack))
            .AppendCallback(AdvanceState).Play();
    }

    void ShowLevel(int level)
    {
        evolveStars.SetNumberOfStars(level, HeroDataBase.EVOLVE_LEVEL_MAX);
        spineAnimCharBase.SetLevel(level);
    }

    void SetPercentageTexts(double percentage) => textHealthBuff.amount = textDamageBuff.amount = "+" + GameMath.GetPercentString(percentage, true);
}
