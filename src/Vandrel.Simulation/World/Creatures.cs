using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>A clock for things that go through states.</summary>
public abstract class Creature<TState> where TState : struct, Enum
{
    public Vector3 pos;
    public TState state { get; private set; }
    public float stateTime { get; protected set; }
    public float totalTime { get; private set; }

    public void SetState(TState newState)
    {
        if (EqualityComparer<TState>.Default.Equals(newState, state)) return;
        (state, stateTime) = (newState, 0);
    }

    public void Update(float dt)
    {
        stateTime += dt;
        totalTime += dt;
    }
}

/// <summary>A summoned dragon that scatters a currency when it is tapped.</summary>
public sealed class CurrencyDragon : Creature<CurrencyDragon.State>
{
    public enum State { ENTER, IDLE, DROP, EXIT }

    /// <summary>No two may begin alike: sounds are cancelled by the start of their owner's id.</summary>
    public string soundId { get; internal set; } = "";
    public float stateOffset, yOffset, speed;
    public float direction = 1, maxTime = 22;
    public CurrencyType dropCurrency;
    public double dropAmount;
    public bool dropsSpawned;
    public int visualVariation;
}

/// <summary>Seeks an enemy and bites it once.</summary>
public sealed class SwarmDragon : Creature<SwarmDragon.State>
{
    public enum State { INITIAL_KICK, SEEKING, HEADING, HIT, DISAPPEAR, DEAD }

    public UnitHealthy? target;
    public required Unit by;
    public required Damage damage;
    public Vector3 targetPos;
    public Vector2 direction;
    public float speed, rotationSpeed, currentRotation, seekTime;
    public float speedMult = 1;
}

/// <summary>Runs to a hero, gives it a buff and runs back.</summary>
public sealed class SupportAnimal : Creature<SupportAnimal.State>
{
    public enum State { SELECTING_TARGET, HEADING, GIVING_BUFF, RETURNING, DEAD }
    public enum Skin { LARRY, CURLY, MOE }

    public const float GiveBuffDuration = 0.733f, GiveBuffTime = 0.3f;

    public Vector3 initialPos, movement;
    public Hero? target;
    public Hero? master;
    public required BuffData buff;
    public Skin skin;
    public float speed, timeToReachTarget;
    public SoundEvent? spawnSound, disappearSound;
    public bool buffGiven;
}

/// <summary>Crosses the field and hits every enemy once.</summary>
public sealed class Stampede : Creature<Stampede.State>
{
    public enum State { HEADING, HIT, DISAPPEAR, DEAD }

    public static readonly Vector3[] AnimalsOffsets = [new(-0.2f, 0.3f, 0), new(0, 0, 0), new(-0.2f, -0.3f, 0)];
    public const float DisappearDuration = 1.5f;

    public Vector3 movement;
    public float timeToReachTarget;
    public required Unit by;
    public required Damage damage;
}

public sealed partial class World
{
    const float AD_DRAGON_MAX_X = 0.7f, AD_DRAGON_MIN_X = -0.7f, AD_DRAGON_SPEED = 0.3f;
    const float AD_DRAGON_TAP_R2 = 0.1f, AD_DRAGON_TAP_R2_QUART = 0.033333335f;
    const float AD_DRAGON_WAIT_MIN = 300, AD_DRAGON_WAIT_MAX = 450, AD_DRAGON_IDLE_DUR = 25;
    const int MAX_DRAGON_DROPS = 15;
    const float BITE_RANGE = 0.1f;

    readonly int adDragonReqMaxStage;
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
        AddSoundEvent(new SoundEventCancelBy(by));
        Play(by, sound);
    }

    // ---------------------------------------------------------------- dragons that skills summon

    int numCurrencyDragons;

    public void AddCurrencyDragon(CurrencyDragon dragon)
    {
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
            dragon.pos.Y = dragon.yOffset + 0.55f + 0.0175f * MathF.Sin((dragon.stateTime + dragon.stateOffset) * 6.23f);
            if (dragon.pos.X > AD_DRAGON_MAX_X && dragon.direction > 0 || dragon.pos.X < AD_DRAGON_MIN_X && dragon.direction < 0)
                dragon.direction = -dragon.direction;
            var isTapped = taps != null && taps.HasAtLeastOneNew() && GameMath.D2xy(taps.GetAnyNew(), dragon.pos) < AD_DRAGON_TAP_R2_QUART;
            if (!isTapped && dragon.stateTime * warp < dragon.maxTime) return;
            hasJustActivatedCurencyDragon |= isTapped;
            dragon.SetState(CurrencyDragon.State.DROP);
            PlayAs(dragon.soundId, new SoundSimple("adDragonTap", 1));
        }
    }

    void DropFromDragon(Vector3 from, CurrencyType type, double amount, bool isCapped = false)
    {
        var count = (int)Math.Min(amount, MAX_DRAGON_DROPS);
        for (var i = 0; i < count; i++)
        {
            var drop = new DropCurrency(type, amount / count, this, isCapped);
            drop.InitVel(0.02f * i, from, random.GetRandomFloat(-0.4f, 0.2f),
                new Vector3(random.GetRandomFloat(-0.8f, 0.8f) - 0.5f * from.X, random.GetRandomFloat(-0.5f, 0), 0));
            drops.Add(drop);
        }
    }

    // ---------------------------------------------------------------- the dragon that comes by itself

    void UpdateAdDragon(float dt)
    {
        if (gameMode != GameMode.STANDARD) return;
        adDragonTimeCounter += adDragonState == AdDragonState.NONEXISTANCE ? dt * universalBonus.dragonSpawnRateFactor : dt;
        switch (adDragonState)
        {
            case AdDragonState.NONEXISTANCE:
                if (maxStageReached < adDragonReqMaxStage || adDragonTimeCounter <= AD_DRAGON_WAIT_MIN || isRainingGlory) break;
                // A battle draws nothing before its first step, so that a seed decides about all of it.
                if (adDragonWait == 0) adDragonWait = random.GetRandomFloat(AD_DRAGON_WAIT_MIN, AD_DRAGON_WAIT_MAX);
                if (adDragonTimeCounter <= adDragonWait) break;
                SetAdDragon(AdDragonState.IDLE, new SoundLooped("adDragonLoop", 1));
                adDragonDir = 1;
                adDragonPos = adDragonPos with { X = -1.1f };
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
                if (!showAdOffer && currentSim.video == null) OnAdCancel();
                break;
            default:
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

    public void OnAdCancel()
    {
        showAdOffer = false;
        SetAdDragon(AdDragonState.ESCAPE, new SoundSimple("adDragonLeave", 1));
    }

    void ActivateAdDragon()
    {
        Did(Deed.CatchDragon);
        PlayAs("adDragon", new SoundSimple("adDragonTap", 1));
        if (canDropCandies) DropFromDragon(adDragonPos, CurrencyType.CANDY, random.GetRandomInt(6, 12), isCapped: true);
        var (host, isShopOpen) = (currentSim.host, currentSim.tutorial.IsShopTabUnlocked());
        if (isShopOpen && host.isVideoAvailable && random.GetProbabilityOutcome(host.titleData.GetChanceAd()))
        {
            adDragonState = AdDragonState.WAIT_UI;
            showAdOffer = true;
            adRewardCurrencyType = host.titleData.GetRewardTypeAd(random);
            adRewardAmount = GetAdDragonReward(adRewardCurrencyType, isForVideo: true);
            return;
        }
        (adDragonState, adDragonTimeCounter) = (AdDragonState.ACTIVATE, 0);
        var type = isShopOpen ? host.titleData.GetRewardTypeDirect(gameMode, random) : CurrencyType.GEM;
        DropFromDragon(adDragonPos, type, GetAdDragonReward(type, isForVideo: false));
    }

    double GetAdDragonReward(CurrencyType type, bool isForVideo)
    {
        var title = currentSim.host.titleData;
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

    public double GetAdDragonBaseGoldRewardAmount()
    {
        var bonus = universalBonus;
        return UnitMath.GetGoldToDropForPower(0.5 * GetFoughtStage()) * bonus.goldFactor * bonus.gearGoldFactor * bonus.mineGoldFactor
            * bonus.goldBagValueFactor * bonus.goldBagAdDragonFactor * activeChallenge.totalGainedUpgrades.goldFactor
            * (1 + 50 * bonus.bountyIncreasePerDamageTakenFromHero)
            * bonus.GetGoldFactorForCurrentSupportersInTeam(GetNumHeroesOfClassInTeam(HeroClass.SUPPORTER));
    }

    // ---------------------------------------------------------------- creatures of skills

    void UpdateSwarmDragons(float dt)
    {
        for (var i = swarmDragons.Count - 1; i >= 0; i--)
        {
            var dragon = swarmDragons[i];
            dragon.Update(dt);
            if (dragon.target is not { } target || !target.IsAlive()) dragon.target = GetRandomAliveEnemyNontransitioning();
            if (dragon.target != null) (dragon.targetPos, dragon.seekTime) = (dragon.target.pos, 0);
            else dragon.seekTime += dt;
            var to = new Vector2(dragon.targetPos.X - dragon.pos.X, dragon.targetPos.Y - dragon.pos.Y);
            UpdateSwarmDragon(dragon, to, to.Length(), dt);
            if (dragon.state == SwarmDragon.State.DEAD) swarmDragons.RemoveFastAt(i);
        }
    }

    void UpdateSwarmDragon(SwarmDragon dragon, Vector2 to, float distance, float dt)
    {
        switch (dragon.state)
        {
            case SwarmDragon.State.INITIAL_KICK:
                if (distance > 1e-5f) dragon.pos.X += to.X / distance * dt * dragon.speed;
                if (dragon.stateTime < 0.2f) break;
                dragon.currentRotation = random.GetRandomFloat(-MathF.PI / 2, MathF.PI / 2);
                dragon.SetState(SwarmDragon.State.HEADING);
                break;
            case SwarmDragon.State.HEADING:
                var turn = GameMath.Clamp01(dragon.rotationSpeed * dt * (dragon.target != null ? 1 + 1.6f * dragon.stateTime : 1));
                dragon.currentRotation += MathF.IEEERemainder(MathF.Atan2(to.Y, to.X) - dragon.currentRotation, MathF.Tau) * turn;
                dragon.direction = new Vector2(MathF.Cos(dragon.currentRotation), MathF.Sin(dragon.currentRotation));
                dragon.speedMult = dragon.target != null ? Math.Min(1, dragon.speedMult + 2 * dt) : Math.Max(0.4f, dragon.speedMult - 2 * dt);
                dragon.pos += new Vector3(dragon.direction * dt * dragon.speed * dragon.speedMult, 0);
                if (distance <= BITE_RANGE && dragon.target is { } target)
                {
                    DamageMain(dragon.by, target, dragon.damage);
                    dragon.SetState(SwarmDragon.State.HIT);
                }
                else if (dragon.totalTime > 15) dragon.SetState(SwarmDragon.State.DISAPPEAR);
                break;
            case SwarmDragon.State.HIT:
                if (distance <= BITE_RANGE && dragon.target != null)
                    dragon.pos = Vector3.Lerp(dragon.pos, dragon.targetPos, Math.Min(1, dragon.stateTime / 0.3f));
                if (dragon.stateTime >= 0.3f) dragon.SetState(SwarmDragon.State.DISAPPEAR);
                break;
            case SwarmDragon.State.DISAPPEAR:
                if (dragon.stateTime >= 0.4f) dragon.SetState(SwarmDragon.State.DEAD);
                break;
        }
    }

    void UpdateSupportAnimals(float dt)
    {
        for (var i = supportAnimals.Count - 1; i >= 0; i--)
        {
            var animal = supportAnimals[i];
            animal.Update(dt);
            UpdateSupportAnimal(animal, dt);
            if (animal.state == SupportAnimal.State.DEAD) supportAnimals.RemoveFastAt(i);
        }
    }

    void UpdateSupportAnimal(SupportAnimal animal, float dt)
    {
        switch (animal.state)
        {
            case SupportAnimal.State.SELECTING_TARGET:
                animal.target = GetRandomAliveHero();
                if (animal.target == null)
                {
                    animal.SetState(SupportAnimal.State.DEAD);
                    break;
                }
                var way = Beside(animal.target) - animal.pos;
                var distance = way.Length();
                animal.movement = distance > 1e-5f ? way / distance * animal.speed : Vector3.Zero;
                animal.timeToReachTarget = distance / animal.speed;
                animal.SetState(SupportAnimal.State.HEADING);
                if (animal.spawnSound != null) AddSoundEvent(animal.spawnSound);
                break;
            case SupportAnimal.State.HEADING:
                if (animal.stateTime < animal.timeToReachTarget)
                {
                    animal.pos += animal.movement * dt;
                    break;
                }
                animal.pos = Beside(animal.target!);
                animal.SetState(SupportAnimal.State.GIVING_BUFF);
                break;
            case SupportAnimal.State.GIVING_BUFF:
                if (!animal.buffGiven && animal.stateTime >= SupportAnimal.GiveBuffTime)
                {
                    animal.buffGiven = true;
                    animal.target!.AddBuff(animal.buff);
                }
                if (animal.stateTime < SupportAnimal.GiveBuffDuration) break;
                animal.SetState(SupportAnimal.State.RETURNING);
                if (animal.disappearSound != null) AddSoundEvent(animal.disappearSound);
                break;
            case SupportAnimal.State.RETURNING:
                if (animal.stateTime < animal.timeToReachTarget)
                {
                    animal.pos -= animal.movement * dt;
                    break;
                }
                animal.pos = animal.initialPos;
                animal.SetState(SupportAnimal.State.DEAD);
                break;
        }

        static Vector3 Beside(Hero hero) => new(hero.pos.X + 0.15f, hero.pos.Y - 0.01f, 0);
    }

    void UpdateDruidStampedes(float dt)
    {
        for (var i = stampedes.Count - 1; i >= 0; i--)
        {
            var stampede = stampedes[i];
            stampede.Update(dt);
            if (stampede.state == Stampede.State.HIT)
            {
                for (var e = activeChallenge.enemies.Count - 1; e >= 0; e--) DamageMain(stampede.by, activeChallenge.enemies[e], stampede.damage.GetCopy());
                stampede.SetState(Stampede.State.DISAPPEAR);
                continue;
            }
            stampede.pos += stampede.movement * dt;
            if (stampede.state == Stampede.State.HEADING && stampede.stateTime >= stampede.timeToReachTarget) stampede.SetState(Stampede.State.HIT);
            else if (stampede.state == Stampede.State.DISAPPEAR && stampede.stateTime >= Stampede.DisappearDuration) stampedes.RemoveFastAt(i);
        }
    }
}
