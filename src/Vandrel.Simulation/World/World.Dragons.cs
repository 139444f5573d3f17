/*
 * Runs two sorts of flying dragon that drop currency. Those added by AddCurrencyDragon live in a
 * list and fly until they are tapped or their time is up; both ways end in the same drop. The
 * other is a single dragon of the standard mode, held in the fields here, which appears after a
 * random wait and is caught or escapes. A catch goes through ActivateAdDragon, which either pays
 * at once or stores a larger offer and waits for the interface. DropFromDragon turns amounts into
 * drops for both sorts.
 */
using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>Dragons that the player taps for what they carry.</summary>
public sealed partial class World
{
    const float AD_DRAGON_MAX_X = 0.7f, AD_DRAGON_MIN_X = -0.7f, AD_DRAGON_SPEED = 0.3f;
    const float AD_DRAGON_TAP_R2 = 0.1f, AD_DRAGON_TAP_R2_QUART = 0.033333335f;
    const float AD_DRAGON_WAIT_MIN = 300, AD_DRAGON_WAIT_MAX = 450, AD_DRAGON_IDLE_DUR = 25;
    const int MAX_DRAGON_DROPS = 15;

    readonly int adDragonReqMaxStage;
    /// <summary>
    /// A wait of 0 means that none has been drawn yet. The direction is 1 or -1 and serves as a
    /// factor for the speed.
    /// </summary>
    float adDragonWait, adDragonDir = 1;
    bool hasJustActivatedAdDragon, hasJustActivatedCurencyDragon;

    public AdDragonState adDragonState { get; internal set; }
    public float adDragonTimeCounter { get; internal set; }
    public Vector3 adDragonPos { get; private set; } = new(AD_DRAGON_MIN_X, 0.6f, 0);
    public bool isAdDragonFlyingRight => adDragonDir > 0;

    /// <summary>The caught dragon offers more than usual for watching a video, and waits for an answer.</summary>
    public bool showAdOffer { get; internal set; }
    public CurrencyType adRewardCurrencyType { get; internal set; }
    public double adRewardAmount { get; internal set; }

    void PlayAs(string by, Sound sound)
    {
        // The cancel goes first, so that it meets the owner's earlier sound, such as the endless
        // flying loop, and not the one started here.
        AddSoundEvent(new SoundEventCancelBy(by));
        Play(by, sound);
    }

    // ---------------------------------------------------------------- dragons that skills summon

    int numCurrencyDragons;

    public void AddCurrencyDragon(CurrencyDragon dragon)
    {
        // The running number gives each dragon its own sound owner, so silencing one leaves the
        // loops of the others alone.
        dragon.soundId = $"{++numCurrencyDragons} currencyDragon";
        PlayAs(dragon.soundId, new SoundLooped("adDragonLoop", 1));
        currencyDragons.Add(dragon);
    }

    void UpdateCurrencyDragons(float dt, Taps? taps)
    {
        for (var i = currencyDragons.Count - 1; i >= 0; i--)
        {
            var dragon = currencyDragons[i];
            dragon.Update(dt);
            var warp = GetTimeSpeedFactor();
            if (dragon.state == CurrencyDragon.State.ENTER) dragon.SetState(CurrencyDragon.State.IDLE);
            else if (dragon.state == CurrencyDragon.State.IDLE) Fly(dragon, warp);
            else
            {
                // From here on the dragon is in DROP, and all times count within that state: the
                // drops come at 0.2 seconds, the climb starts after 1.3 and the dragon is gone
                // after 1.8. The flag keeps the drops from coming again in later steps.
                if (!dragon.dropsSpawned && dragon.stateTime >= 0.2f)
                {
                    dragon.dropsSpawned = true;
                    DropFromDragon(dragon.pos, dragon.dropCurrency, dragon.dropAmount);
                }
                if (dragon.stateTime > 1.3f) dragon.pos.Y += 3 * dragon.speed * dt;
                if (dragon.stateTime > 1.8f) currencyDragons.RemoveAt(i);
            }
        }

        void Fly(CurrencyDragon dragon, float warp)
        {
            dragon.pos.X += dragon.speed * warp * dragon.direction * dt;
            // The height is computed anew from the time and not added up, so the bobbing, about
            // one swing a second, can't drift.
            dragon.pos.Y = dragon.yOffset + 0.55f + 0.0175f * MathF.Sin((dragon.stateTime + dragon.stateOffset) * 6.23f);
            // It turns only while moving outwards. Without the test of the direction, a dragon
            // still beyond the edge would turn again in each step and stay stuck there.
            if (dragon.pos.X > AD_DRAGON_MAX_X && dragon.direction > 0 || dragon.pos.X < AD_DRAGON_MIN_X && dragon.direction < 0)
                dragon.direction = -dragon.direction;
            var isTapped = taps != null && taps.HasAtLeastOneNew() && GameMath.D2xy(taps.GetAnyNew(), dragon.pos) < AD_DRAGON_TAP_R2_QUART;
            // The warp shortens the stay as it speeds up the flight: with a maxTime of 20 and a
            // warp of 2 the dragon drops after 10 seconds.
            if (!isTapped && dragon.stateTime * warp < dragon.maxTime) return;
            hasJustActivatedCurencyDragon |= isTapped;
            dragon.SetState(CurrencyDragon.State.DROP);
            PlayAs(dragon.soundId, new SoundSimple("adDragonTap", 1));
        }
    }

    void DropFromDragon(Vector3 from, CurrencyType type, double amount, bool isCapped = false)
    {
        // The amount is split evenly and the total is kept: 40 becomes 15 drops of about 2.67, and
        // 2.5 becomes 2 drops of 1.25. Below 1 there is no drop.
        var count = (int)Math.Min(amount, MAX_DRAGON_DROPS);
        for (var i = 0; i < count; i++)
        {
            var drop = new DropCurrency(type, amount / count, this, isCapped);
            // The sideways speed leans towards the middle: from X = 0.7 it lies between -1.15 and
            // 0.45, so drops from the edge scatter inwards.
            drop.InitVel(0.02f * i, from, random.GetRandomFloat(-0.4f, 0.2f),
                new Vector3(random.GetRandomFloat(-0.8f, 0.8f) - 0.5f * from.X, random.GetRandomFloat(-0.5f, 0), 0));
            drops.Add(drop);
        }
    }

    // ---------------------------------------------------------------- the dragon that comes by itself

    void UpdateAdDragon(float dt)
    {
        if (gameMode != GameMode.STANDARD) return;
        // The bonus shortens the wait alone, not the visit: at a factor of 1.5 a wait of 360 takes
        // 240 seconds.
        adDragonTimeCounter += adDragonState == AdDragonState.NONEXISTANCE ? dt * universalBonus.dragonSpawnRateFactor : dt;
        switch (adDragonState)
        {
            case AdDragonState.NONEXISTANCE:
                // The counter runs on while the stage or a rain of glory holds the dragon back, so
                // it may appear as soon as the obstacle is gone.
                if (maxStageReached < adDragonReqMaxStage || adDragonTimeCounter <= AD_DRAGON_WAIT_MIN || isRainingGlory) break;
                // A battle draws nothing before its first step, so that a seed decides about all of it.
                if (adDragonWait == 0) adDragonWait = random.GetRandomFloat(AD_DRAGON_WAIT_MIN, AD_DRAGON_WAIT_MAX);
                if (adDragonTimeCounter <= adDragonWait) break;
                SetAdDragon(AdDragonState.IDLE, new SoundLooped("adDragonLoop", 1));
                adDragonDir = 1;
                // Starts beyond the left turning point. As it flies right, the edge test below
                // lets it come in.
                adDragonPos = adDragonPos with { X = -1.1f };
                // The wait for the next visit is already drawn here.
                adDragonWait = random.GetRandomFloat(AD_DRAGON_WAIT_MIN, AD_DRAGON_WAIT_MAX);
                break;
            case AdDragonState.IDLE:
                if (adDragonPos.X > AD_DRAGON_MAX_X && adDragonDir > 0 || adDragonPos.X < AD_DRAGON_MIN_X && adDragonDir < 0) adDragonDir = -adDragonDir;
                MoveAdDragon(dt);
                if (hasJustActivatedAdDragon)
                {
                    currentSim.profile.stats.OnAdDragonCatch();
                    ActivateAdDragon();
                }
                else if (adDragonTimeCounter > AD_DRAGON_IDLE_DUR)
                {
                    currentSim.profile.stats.OnAdDragonMiss();
                    OnAdCancel();
                }
                break;
            case AdDragonState.WAIT_UI:
                // Holds as long as the offer is open or a video is present. With neither left, the
                // dragon flies off.
                if (!showAdOffer && currentSim.video == null) OnAdCancel();
                break;
            default:
                // ESCAPE and ACTIVATE both last 3 seconds and then start a new wait. Only the
                // escaping dragon moves, straight on in its last direction without turning at the
                // edges.
                if (adDragonState == AdDragonState.ESCAPE) MoveAdDragon(dt);
                if (adDragonTimeCounter > 3) (adDragonState, adDragonTimeCounter) = (AdDragonState.NONEXISTANCE, 0);
                break;
        }
    }

    void MoveAdDragon(float dt) => adDragonPos += new Vector3(adDragonDir * AD_DRAGON_SPEED * dt, 0, 0);

    void SetAdDragon(AdDragonState state, Sound sound)
    {
        (adDragonState, adDragonTimeCounter) = (state, 0);
        PlayAs("adDragon", sound);
    }

    /// <summary>
    /// Also serves as the way out when nobody catches the dragon in time.
    /// </summary>
    public void OnAdCancel()
    {
        showAdOffer = false;
        SetAdDragon(AdDragonState.ESCAPE, new SoundSimple("adDragonLeave", 1));
    }

    void ActivateAdDragon()
    {
        Did(Deed.CatchDragon);
        PlayAs("adDragon", new SoundSimple("adDragonTap", 1));
        // Candies come on top, whether or not a video is offered afterwards.
        if (canDropCandies) DropFromDragon(adDragonPos, CurrencyType.CANDY, random.GetRandomInt(6, 12), isCapped: true);
        var (host, isShopOpen) = (currentSim.host, currentSim.tutorial.IsShopTabUnlocked());
        if (isShopOpen && host.isVideoAvailable && random.GetProbabilityOutcome(host.titleData.GetChanceAd()))
        {
            adDragonState = AdDragonState.WAIT_UI;
            showAdOffer = true;
            adRewardCurrencyType = host.titleData.GetRewardTypeAd(random);
            // Nothing is paid yet; type and amount are only stored for the time after the video.
            adRewardAmount = GetAdDragonReward(adRewardCurrencyType, isForVideo: true);
            return;
        }
        (adDragonState, adDragonTimeCounter) = (AdDragonState.ACTIVATE, 0);
        // Until the shop tab is unlocked the reward is gems.
        var type = isShopOpen ? host.titleData.GetRewardTypeDirect(gameMode, random) : CurrencyType.GEM;
        DropFromDragon(adDragonPos, type, GetAdDragonReward(type, isForVideo: false));
    }

    double GetAdDragonReward(CurrencyType type, bool isForVideo)
    {
        var title = currentSim.host.titleData;
        // Gold scales with the progress of the player, the other kinds are fixed amounts from the
        // title data. Kinds without an entry, such as candy, throw, so the title data must not
        // choose them.
        return type switch
        {
            CurrencyType.GOLD => (isForVideo ? title.adDragonRewardAdGoldFactor : title.adDragonRewardDirectGoldFactor) * GetAdDragonBaseGoldRewardAmount(),
            CurrencyType.SCRAP => isForVideo ? title.adDragonRewardAdScrap : title.adDragonRewardDirectScrap,
            CurrencyType.MYTHSTONE => isForVideo ? title.adDragonRewardAdMyth : title.adDragonRewardDirectMyth,
            CurrencyType.GEM => isForVideo ? title.adDragonRewardAdCredits : title.adDragonRewardDirectCredits,
            CurrencyType.TOKEN => isForVideo ? title.adDragonRewardAdToken : title.adDragonRewardDirectToken,
            CurrencyType.AEON => isForVideo ? title.adDragonRewardAdAeon : title.adDragonRewardDirectAeon,
            _ => throw new NotImplementedException($"The dragon has no {type}"),
        };
    }

    /// <summary>Presents of gold are multiples of this, also the merchant's bags.</summary>
    public double GetAdDragonBaseGoldRewardAmount()
    {
        var bonus = universalBonus;
        // Half the fought stage sets the power, and the bonuses multiply each other. The bounty
        // bonus counts fifty times: 0.01 adds half of the amount again.
        return UnitMath.GetGoldToDropForPower(0.5 * GetFoughtStage()) * bonus.goldFactor * bonus.gearGoldFactor * bonus.mineGoldFactor
            * bonus.goldBagValueFactor * bonus.goldBagAdDragonFactor * activeChallenge.totalGainedUpgrades.goldFactor
            * (1 + 50 * bonus.bountyIncreasePerDamageTakenFromHero)
            * bonus.GetGoldFactorForCurrentSupportersInTeam(GetNumHeroesOfClassInTeam(HeroClass.SUPPORTER));
    }
}
