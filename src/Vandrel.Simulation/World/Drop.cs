/*
 * Moves collectable drops through waiting, appearing, resting and flying to a counter, and pays
 * out what they hold. A drop must first go through InitVel or InitReach, then gets Update until
 * IsTimeToCollect is true; Update doesn't pay, so the owner then has to call Apply. Subclasses
 * supply the random source, the payout and, where needed, the counter's position. TreasureDrop is
 * no Drop itself: it runs its own small state machine and, on landing, puts gold drops into the
 * world's list.
 */
using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>Something to collect: it appears, comes to rest, and flies to its counter when it is tapped or has waited long enough.</summary>
public abstract class Drop
{
    public enum State { NON_EXISTENCE, AIR, GROUND, FLY_TO_INV, COLLECTED }
    public enum MoveType { VELOCITY, REACH }
    public enum EaseType { LINEAR, EASE_OUT, EASE_IN_OUT }

    const float GRAVITY = 9;
    const float DUR_FLY_TO_INV = 0.8f;
    /// <summary>
    /// Measured on the flight's clock. A shrinking drop has reached size zero this long before it
    /// arrives, and IsArriving turns true at the same moment.
    /// </summary>
    const float SHRUNK_BEFORE_ARRIVAL = 0.2f;
    const int MAX_BOUNCES = 3;

    bool isInited;
    /// <summary>
    /// stateTime restarts at zero with each change of state, so the durations are compared with
    /// time spent in the current state.
    /// </summary>
    float stateTime, durNonExistence, duration, endPosY;
    int bounced;
    Vector3 vel, startPos, endPos;

    public State state { get; private set; }
    public MoveType moveType { get; private set; }
    public EaseType easeType { get; private set; }
    public Vector3 pos { get; private set; }
    public Vector3 invPos { get; internal set; }
    public float rotation { get; private set; }
    public float targetRotation { get; internal set; }
    public float scale { get; private set; }

    /// <summary>Chooses one of several pictures.</summary>
    public int variation { get; private set; }

    /// <summary>NONE for a drop of the battle; otherwise the screen that it belongs to, which stands outside of battle time.</summary>
    public UiState uiState { get; internal set; }
    public bool showSideCurrency { get; internal set; } = true;
    public float zOffsetInventory { get; internal set; }

    /// <summary>The page's counter that swells when this arrives. What it is, only the screen knows.</summary>
    public object? targetToScaleOnReach { get; internal set; }
    /// <summary>
    /// Resting and flying count time twice, so 3 on the ground lasts about 1.5 seconds and 0.8 of
    /// flight about 0.4. A scaleDurationBeforeReach of zero means that the drop keeps its size
    /// until it arrives.
    /// </summary>
    internal float durStayOnGround = 3, durFlyToInv = DUR_FLY_TO_INV, scaleDuration, scaleRandomness, scaleDurationBeforeReach;

    public abstract void Apply(World world);

    protected abstract GameRandom random { get; }

    /// <summary>Asked when it leaves the battle: counters come and go. What leaves a screen was told where to go.</summary>
    protected virtual Vector3 GetCounter() => invPos;

    /// <summary>Falls and bounces.</summary>
    public void InitVel(float durNonExistence, Vector3 startPos, float endPosY, Vector3 velStart)
    {
        // Must come first, because it resets the state, the clock and the bounce count of an
        // earlier use.
        Start(MoveType.VELOCITY, durNonExistence, startPos);
        vel = velStart;
        this.endPosY = endPosY + random.GetRandomFloat(-0.15f, 0.15f);
        // A landing line above the limit is drawn anew just below it, so that such drops still
        // spread out and don't line up on one height.
        if (this.endPosY > World.WORLD_MAX_DROP_HEIGHT) this.endPosY = World.WORLD_MAX_DROP_HEIGHT - random.GetRandomFloat(0, 0.15f);
        // scaleRandomness keeps the full size, from which UpdateFlight later works out the
        // shrinking.
        scale = scaleRandomness = random.GetRandomFloat(0.85f, 1);
    }

    /// <summary>Glides to a point.</summary>
    public void InitReach(EaseType easeType, float durNonExistence, Vector3 startPos, Vector3 endPos, Vector3 invPos, float duration, float scaleFactor)
    {
        Start(MoveType.REACH, durNonExistence, startPos);
        (this.easeType, this.endPos, this.invPos) = (easeType, endPos, invPos);
        // Growth lasts as long as the glide unless scaleDuration is set again after this call; set
        // earlier, it would be overwritten. The duration must be above zero, since the scale is
        // divided by it.
        this.duration = scaleDuration = duration;
        // Stays invisible through the waiting time and grows from the first update in the air.
        scale = 0;
        scaleRandomness = random.GetRandomFloat(0.85f, 1) * scaleFactor;
    }

    void Start(MoveType moveType, float durNonExistence, Vector3 startPos)
    {
        isInited = true;
        state = State.NON_EXISTENCE;
        this.moveType = moveType;
        this.durNonExistence = durNonExistence;
        this.startPos = pos = startPos;
        stateTime = 0;
        bounced = 0;
        variation = random.GetRandomInt(0, int.MaxValue);
    }

    public bool IsTimeToCollect() => state == State.COLLECTED;
    public bool IsFlyingToInv() => state == State.FLY_TO_INV;
    /// <summary>
    /// With the default flight of 0.8 this holds from 0.6 on the flight's clock.
    /// </summary>
    public bool IsArriving() => state == State.FLY_TO_INV && durFlyToInv - stateTime <= SHRUNK_BEFORE_ARRIVAL;
    public float GetFlyTimeRatio() => stateTime / DUR_FLY_TO_INV;

    /// <summary>
    /// Cuts the rest or the fall short. It doesn't look at the state, so a call during a flight
    /// starts that flight again from the present position.
    /// </summary>
    public void CollectManually() => Fly();

    void Fly()
    {
        startPos = pos;
        // A falling drop learns its counter's position only now, as counters may have moved since
        // it appeared. A gliding one keeps the position given to InitReach.
        if (moveType == MoveType.VELOCITY) invPos = GetCounter();
        SetState(State.FLY_TO_INV);
    }

    /// <summary>
    /// Time left over from the old state is dropped, not carried into the new one.
    /// </summary>
    void SetState(State state) => (this.state, stateTime) = (state, 0);

    /// <param name="frameTime">Time of the screens, which the battle's boosts don't change.</param>
    public void Update(float dt, float frameTime)
    {
        if (!isInited) throw new InvalidOperationException("Not Inited");
        // A drop that belongs to a screen runs on screen time, so battle speed boosts don't hurry
        // it.
        var step = uiState == UiState.NONE ? dt : frameTime;
        stateTime += step;
        switch (state)
        {
            // While the wait lasts no case matches and nothing moves. Even a wait of zero takes
            // one update, so motion starts with the one after.
            case State.NON_EXISTENCE when stateTime >= durNonExistence: SetState(State.AIR); break;
            case State.AIR when moveType == MoveType.VELOCITY: Fall(step); break;
            case State.AIR:
                // Both clocks are capped, so growth stops at full size even if it ends before the
                // glide. Z stays that of the start, because depth isn't part of the movement.
                scale = scaleRandomness * Ease(Math.Min(stateTime, scaleDuration) / scaleDuration);
                pos = Vector3.Lerp(startPos, endPos, Ease(Math.Min(1, stateTime / duration))) with { Z = pos.Z };
                if (stateTime > duration) SetState(State.GROUND);
                break;
            // From here on, its time runs twice as fast.
            case State.GROUND:
                stateTime += step;
                if (stateTime <= durStayOnGround) break;
                Fly();
                // Has to follow Fly, which may just have refreshed invPos. A drop lying to the
                // right of its counter turns the opposite way; this is done for flights that start
                // by themselves, not in CollectManually.
                if (pos.X > invPos.X) targetRotation = -targetRotation;
                break;
            case State.FLY_TO_INV:
                stateTime += step;
                UpdateFlight();
                break;
        }
    }

    void Fall(float step)
    {
        // Speed changes before position, so gravity already acts in the first step.
        vel.Y -= GRAVITY * step;
        pos += vel * step;
        // Above the landing line there is nothing more to do; below it, the drop is put back on
        // the line before it bounces.
        if (pos.Y >= endPosY) return;
        pos = pos with { Y = endPosY };
        vel.X *= 0.7f;
        // The rebound keeps 35% of the impact speed and is capped at 2.5: falling at 4 sends it up
        // at 1.4, with 30% of its sideways speed gone.
        vel.Y = Math.Min(-0.35f * vel.Y, 2.5f);
        // Rest comes with the third contact, or sooner if the rebound is under 0.07, which means
        // an impact slower than 0.2.
        if (++bounced >= MAX_BOUNCES || MathF.Abs(vel.Y) < 0.07f) SetState(State.GROUND);
    }

    void UpdateFlight()
    {
        var ratio = Math.Min(1, stateTime / durFlyToInv);
        var at = Vector3.Lerp(startPos, invPos, Ease(ratio));
        // A counter depth of zero counts as not given, and the drop then keeps its own.
        pos = new Vector3(at.X, at.Y, invPos.Z != 0 ? invPos.Z : pos.Z);
        rotation = targetRotation * ratio;
        var timeLeft = durFlyToInv - stateTime;
        // With a shrink time of 0.3, shrinking starts when 0.5 is left, is at half size at 0.35
        // and reaches zero at 0.2. The lower bound keeps the scale from turning negative
        // afterwards.
        if (scaleDurationBeforeReach > 0 && timeLeft <= scaleDurationBeforeReach + SHRUNK_BEFORE_ARRIVAL)
            scale = scaleRandomness * Math.Max(timeLeft - SHRUNK_BEFORE_ARRIVAL, 0) / scaleDurationBeforeReach;
        if (stateTime > durFlyToInv) SetState(State.COLLECTED);
    }

    /// <summary>
    /// Maps 0 to 0 and 1 to 1 in all modes, so movements start and end exactly on their points.
    /// Halfway, EASE_OUT is already at 0.875 and EASE_IN_OUT at 0.5. InitVel sets no mode, so a
    /// drop that only ever falls flies linearly.
    /// </summary>
    float Ease(float t) => easeType switch
    {
        EaseType.EASE_OUT => 1 - (1 - t) * (1 - t) * (1 - t),
        EaseType.EASE_IN_OUT => t < 0.5f ? 4 * t * t * t : 1 - MathF.Pow(2 - 2 * t, 3) / 2,
        _ => t,
    };
}

public sealed class DropCurrency : Drop
{
    const float GOLD_ROTATION = 80;

    readonly World world;

    public CurrencyType currencyType { get; }
    public double amount { get; internal set; }

    /// <summary>Candy that counts towards the daily limit.</summary>
    public bool isCapped { get; }

    public DropCurrency(CurrencyType currencyType, double amount, World world, bool isCapped)
    {
        (this.currencyType, this.amount, this.world, this.isCapped) = (currencyType, amount, world, isCapped);
        targetRotation = currencyType == CurrencyType.GOLD ? GOLD_ROTATION : 0;
    }

    protected override GameRandom random => world.random;
    protected override Vector3 GetCounter() => world.currentSim.host.GetFlyTarget(this);

    public override void Apply(World world)
    {
        // Gold goes through AddGold while the others add to plain totals of the world. A new
        // currency needs a case here, or collecting it throws.
        switch (currencyType)
        {
            case CurrencyType.GOLD: world.AddGold(amount); break;
            case CurrencyType.SCRAP: world.earnedScrap += amount; break;
            case CurrencyType.MYTHSTONE: world.earnedMythstone += amount; break;
            case CurrencyType.GEM: world.earnedCredit += amount; break;
            case CurrencyType.TOKEN: world.earnedToken += amount; break;
            case CurrencyType.AEON: world.earnedAeon += amount; break;
            // Capped candy is taken out here, so that the next case gets only the uncapped kind.
            case CurrencyType.CANDY when isCapped: world.earnedCandyCapped += amount; break;
            case CurrencyType.CANDY: world.earnedCandy += amount; break;
            // The cast cuts off fractions: 2.9 boxes count as 2.
            case CurrencyType.TRINKET_BOX: world.earnedTrinketBoxes += (int)amount; break;
            default: throw new NotImplementedException($"No counter for {currencyType}");
        }
    }
}

public abstract class DropPowerup(World world) : Drop
{
    /// <summary>
    /// GetCounter isn't overridden for powerups, so invPos must be set on the drop before it flies.
    /// </summary>
    protected override GameRandom random => world.random;
}

public sealed class DropPowerupNonCritDamage(World world) : DropPowerup(world)
{
    public override void Apply(World world) => world.AddPowerupNonCritDamage();
}

public sealed class DropPowerupCooldown(World world) : DropPowerup(world)
{
    public override void Apply(World world) => world.AddPowerupCooldown();
}

public sealed class DropPowerupRevive(World world) : DropPowerup(world)
{
    public override void Apply(World world) => world.AddPowerupRevive();
}

/// <summary>Where a reward leaves a screen and which counter it flies to.</summary>
public sealed class DropPosition
{
    public Vector3 startPos, endPos, invPos;
    public bool showSideCurrency = true;
    public object? targetToScaleOnReach;

    /// <summary>
    /// A shallow copy: the positions are independent, but both refer to the same counter object.
    /// </summary>
    public DropPosition Clone() => (DropPosition)MemberwiseClone();
}

/// <summary>A chest that falls from the sky and bursts into gold.</summary>
public sealed class TreasureDrop(World world, double goldToReward, Vector3 pos, float groundPosY)
{
    public enum State { DROP, EXPLODE, REMOVE }

    public const float EXPLOSION_TIME = 0.62f;

    public Vector3 pos { get; private set; } = pos;
    public State state { get; private set; }
    public float stateTime { get; private set; }
    public float scale { get; init; } = 0.82f;
    public float speed { get; set; } = -2;
    public float acc { get; init; } = -0.8f;
    public SoundEvent? soundExplode { get; init; }

    public void Update(float dt)
    {
        stateTime += dt;
        if (state == State.DROP)
        {
            // Speed and acceleration are negative by default, so the chest falls ever faster.
            speed += acc * dt;
            pos += new Vector3(0, speed * dt, 0);
            if (pos.Y >= groundPosY) return;
            (state, stateTime) = (State.EXPLODE, 0);
            // The state has already left DROP, so the gold is thrown once.
            DropLootGold();
            if (soundExplode != null) world.AddSoundEvent(soundExplode);
        }
        else if (stateTime > EXPLOSION_TIME) state = State.REMOVE;
    }

    void DropLootGold()
    {
        var random = world.random;
        var count = random.GetRandomInt(6, 9);
        var start = pos + new Vector3(random.GetRandomFloat(-0.02f, 0.12f), random.GetRandomFloat(-0.075f, 0.075f) + 0.15f, 0);
        for (var i = 0; i < count; i++)
        {
            // Each piece varies around an equal share, so the total only comes near the reward:
            // 800 in 8 pieces gives 70 to 130 apiece.
            var drop = new DropCurrency(CurrencyType.GOLD, goldToReward * random.GetRandomFloat(0.7f, 1.3f) / count, world, false);
            // Pieces appear one after another within 0.42 seconds; with 6 of them the gap is 0.07.
            // The sideways speed is pulled towards X = 0, so a chest at 0.8 adds -0.2.
            drop.InitVel(0.42f / count * i, start, pos.Y,
                new Vector3(random.GetRandomFloat(-0.4f, 0.4f) - start.X * 0.25f, random.GetRandomFloat(1.2f, 2.2f), 0));
            // A reward of zero leaves no empty drops behind.
            if (drop.amount > 0) world.drops.Add(drop);
        }
    }
}
