/*
 * Moves the projectiles, finds whom each one hits and applies damage, buffs, area damage, sound
 * and visuals. UpdateProjectiles calls OnProjectileReached once per projectile, at its damage
 * moment, and takes it off the field when its flight is over. Every hit goes through
 * ApplyProjectileEffectDirect.
 */
using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>Projectiles arrive, and whoever stands there is hit.</summary>
public sealed partial class World
{
    /// <summary>
    /// Added to a squared distance, so it is no length: for a hero with no randomness it gives a
    /// reach of about 0.32, the root of 0.1.
    /// </summary>
    const float HERO_ALLOWANCE = 0.1f;

    public void AddProjectile(Projectile p) => projectiles.Add(p);

    void UpdateProjectiles(float dt)
    {
        // Effects may throw further projectiles, which wait for the next step.
        for (var i = projectiles.Count - 1; i >= 0; i--)
        {
            var p = projectiles[i];
            p.Update(dt);
            // The damage may come before the end of the flight, so the flag keeps the remaining
            // steps from hitting again.
            if (!p.hasDamaged && p.GetFlyRatio() >= p.damageMomentTimeRatio)
            {
                p.hasDamaged = true;
                OnProjectileReached(p);
            }
            if (p.HasReached()) projectiles.RemoveFastAt(i);
        }
    }

    void OnProjectileReached(Projectile p)
    {
        var end = p.GetPosEnd();
        if (p.TargetsSingleAlly())
        {
            // A locked target is hit wherever it is now; otherwise whoever stands nearest to the
            // end point. If nobody does, onHit isn't called here either, but area, visual and
            // sound still follow.
            if ((p.targetLocked ? p.target : GetProjectileHitHero(end)) is { } ally) ApplyProjectileEffectDirect(p, ally, p.damage);
        }
        else if (p.targetType == Projectile.TargetType.NONE) ApplyProjectileEffectDirect(p, null, null);
        else if (p.targetType == Projectile.TargetType.SINGLE_ENEMY)
        {
            if ((p.targetLocked ? p.target : GetProjectileHitEnemy(end)) is { } enemy) ApplyProjectileEffectDirect(p, enemy, p.damage);
        }
        else
            for (var i = 0; i < activeChallenge.enemies.Count; i++) ApplyProjectileEffectDirect(p, activeChallenge.enemies[i], p.damage);

        if (p.damageArea != null)
            for (var i = 0; i < activeChallenge.enemies.Count; i++)
            {
                var enemy = activeChallenge.enemies[i];
                // The projectile's own target is left out, as the splash is meant for those around
                // it.
                if (enemy != p.target && GameMath.Dxy(enemy.pos, end) <= p.damageAreaR) ApplyProjectileEffectDirect(p, enemy, p.damageArea);
            }

        if (p.visualEffect is { } effect)
        {
            // -1 means that the effect has no skin of its own and takes the projectile's
            // variation.
            if (effect.skinIndex == -1) effect.skinIndex = p.visualVariation;
            effect.pos = end;
            effect.time = 0;
            visualEffects.Add(effect);
        }
        if (p.soundImpact != null) AddSoundEvent(p.soundImpact);
    }

    void ApplyProjectileEffectDirect(Projectile p, UnitHealthy? damaged, Damage? damage)
    {
        if (damaged != null)
        {
            // One Damage may serve many targets in turn, so each gets a copy of its own.
            if (damage != null) DamageMain(p.by, damaged, damage.GetCopy());
            if (p.buffs != null)
                foreach (var buff in p.buffs) damaged.AddBuff(buff);
        }
        // Runs once per unit hit, or once without a unit for NONE, and is given the projectile's
        // target, not the unit that was damaged.
        p.onHit?.Invoke(p.target);
    }

    Hero? GetProjectileHitHero(Vector3 pos) => GetProjectileHit(heroes, pos, HERO_ALLOWANCE);
    Enemy? GetProjectileHitEnemy(Vector3 pos) => GetProjectileHit(activeChallenge.enemies, pos, 0);

    static T? GetProjectileHit<T>(List<T> units, Vector3 pos, float allowance) where T : UnitHealthy
    {
        T? best = null;
        var bestD2 = float.PositiveInfinity;
        for (var i = 0; i < units.Count; i++)
        {
            var d2 = GameMath.D2xy(units[i].pos + units[i].GetProjectileTargetOffset(), pos);
            // The reach is compared in squares: a randomness of 0.5 gives 0.25025, and the
            // allowance for heroes makes it 0.35025. Among those in reach the nearest wins, and on
            // a tie the earlier in the list.
            var randomness = units[i].GetProjectileTargetRandomness();
            // The aim is exactly at the edge of its circle now and then.
            if (d2 <= randomness * randomness * 1.001f + allowance && d2 < bestD2) (best, bestD2) = (units[i], d2);
        }
        return best;
    }
}
