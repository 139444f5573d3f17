using System.Numerics;

namespace Vandrel.Simulation;

public enum DamageType { NONE, SKILL }

/// <summary>One hit on its way. Whoever deals it fills it in; hooks change it; the target writes what became of it.</summary>
public sealed class Damage(double amount, bool isCrit = false, bool isDodged = false, bool isMissed = false, bool isUltraCrit = false)
{
    public double amount = amount;

    /// <summary>Health and shield that were there to be taken.</summary>
    public double realDamageDealt;

    public bool isCrit = isCrit, isUltraCrit = isUltraCrit, isDodged = isDodged, isMissed = isMissed;

    /// <summary>Not varied by chance.</summary>
    public bool isExact;

    /// <summary>Neither invulnerability nor a dodge helps.</summary>
    public bool isPure;
    public bool isMirrored, canNotBeDodged, ignoreShield, ignoreReduction, dontCountForDps;
    public bool dontShow, showAsPer, doNotHighlight;
    public DamageType type;
    public double blockFactor;

    public Damage GetCopy()
    {
        var copy = (Damage)MemberwiseClone();
        copy.isMirrored = copy.dontShow = copy.showAsPer = false;
        return copy;
    }
}

/// <summary>A hit that lands after some time.</summary>
sealed class FutureDamage(Unit? damager, UnitHealthy damaged, Damage damage, float timeLeft)
{
    public readonly Unit? damager = damager;
    public readonly UnitHealthy damaged = damaged;
    public readonly Damage damage = damage;
    public float timeLeft = timeLeft;
}

/// <summary>What a unit remembers of a hit for a moment.</summary>
public sealed class PastDamage(Damage damage)
{
    public const float MAX_TIME = 0.9f;

    public readonly Damage damage = damage;
    public float time;
}

/// <summary>A number that pops up, hangs and fades.</summary>
public abstract class FloatingNumber(Vector3 start, float up, float drift, float fadeFrom, float fadeBy)
{
    const float POP = 0.15f, HANG = 0.75f;

    readonly float startY = start.Y;
    protected float startScale = 1;

    /// <summary>z is how far it has got, from 0 to 1.</summary>
    public Vector3 pos = start;
    public float time, totTime, scale, alpha = 1;
    public bool highlight;

    protected void Start(float totTime, float startScale) => (this.totTime, this.startScale) = (totTime * startScale, startScale);

    public bool IsOver() => time > totTime;

    public void Update(float dt)
    {
        time += dt;
        // A world that waits for its player removes nobody.
        var t = pos.Z = Math.Min(1, time / totTime);
        if (t < POP)
        {
            scale = t / POP * startScale;
            pos.Y = startY + t / POP * up;
        }
        else if (t < HANG)
        {
            scale = startScale;
            pos.Y = startY + up + (t - POP) / (HANG - POP) * drift;
        }
        else
        {
            var u = (t - HANG) / (1 - HANG);
            scale = (1 - 0.5f * u) * startScale;
            alpha = Math.Max(0, 1 - u);
            pos.Y = startY + up + fadeFrom + fadeBy * u;
        }
    }
}

public sealed class GlobalPastDamage(UnitHealthy damaged, Damage damage) : FloatingNumber(GetStart(damaged), 0.06f, 0.03f, 0.025f, 0.05f)
{
    const float MAX_TIME = 0.6f, CRIT_MAX_TIME = 0.9f, HIGHLIGHT_MAX_TIME = 1.35f;
    const float MIN_SCALE = 0.65f, MAX_SCALE = 1;

    public readonly UnitHealthy damaged = damaged;
    public readonly Damage damage = damage;

    static Vector3 GetStart(UnitHealthy damaged) => damaged.pos + new Vector3(
        damaged.random.GetRandomFloat(-0.035f, 0.035f), damaged.GetHeight() + damaged.random.GetRandomFloat(-0.01f, 0.01f), 0);

    public void Initialize()
    {
        var full = highlight ? HIGHLIGHT_MAX_TIME : damage.isCrit || damage.isUltraCrit ? CRIT_MAX_TIME : MAX_TIME;
        Start(full, Math.Min(MAX_SCALE, MIN_SCALE + (MAX_SCALE - MIN_SCALE) * 5 * (float)(damage.amount / damaged.GetHealthMax())));
    }
}

public sealed class GlobalPastHeal(UnitHealthy healed, double heal)
    : FloatingNumber(healed.pos + new Vector3(0, healed.GetHeight(), 0), -0.06f, -0.03f, -0.03f, -0.05f)
{
    public readonly UnitHealthy healed = healed;
    public readonly double heal = heal;

    public void Initialize()
    {
        Start(highlight ? 1.35f : 1, 0.85f);
        totTime = highlight ? 1.35f : 1;
    }
}
