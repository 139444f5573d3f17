/*
 * Steps three kinds of summoned creature through their lives: swarm dragons that home in on one
 * enemy, support animals that carry a buff to a hero, and stampedes that strike the whole enemy
 * list. For each kind a loop calls the creature's Update, acts on its state and takes finished
 * ones off their list. The states form a chain without a way back, and elapsed time, distance or a
 * missing target moves a creature along it. Damage leaves through DamageMain, so its spread and
 * its listeners apply here too.
 */
using System.Numerics;

namespace Vandrel.Simulation;

/// <summary>What skills send across the field.</summary>
public sealed partial class World
{
    const float BITE_RANGE = 0.1f;

    void UpdateSwarmDragons(float dt)
    {
        // Runs from the end, so that taking out entry i leaves the indices still to be visited
        // valid.
        for (var i = swarmDragons.Count - 1; i >= 0; i--)
        {
            var dragon = swarmDragons[i];
            dragon.Update(dt);
            // A living target is kept; a new one is drawn only when there is none or it has died.
            // If nobody is left, targetPos keeps its last value and the dragon flies on towards
            // that spot.
            if (dragon.target is not { } target || !target.IsAlive()) dragon.target = GetRandomAliveEnemyNontransitioning();
            if (dragon.target != null) (dragon.targetPos, dragon.seekTime) = (dragon.target.pos, 0);
            else dragon.seekTime += dt;
            var to = new Vector2(dragon.targetPos.X - dragon.pos.X, dragon.targetPos.Y - dragon.pos.Y);
            // The distance is measured before this step's movement, so a dragon that comes into
            // range now bites in the next step.
            UpdateSwarmDragon(dragon, to, to.Length(), dt);
            if (dragon.state == SwarmDragon.State.DEAD) swarmDragons.RemoveFastAt(i);
        }
    }

    void UpdateSwarmDragon(SwarmDragon dragon, Vector2 to, float distance, float dt)
    {
        switch (dragon.state)
        {
            case SwarmDragon.State.INITIAL_KICK:
                // The kick moves along X only. The guard avoids dividing by zero when the dragon
                // is already at its goal.
                if (distance > 1e-5f) dragon.pos.X += to.X / distance * dt * dragon.speed;
                if (dragon.stateTime < 0.2f) break;
                dragon.currentRotation = random.GetRandomFloat(-MathF.PI / 2, MathF.PI / 2);
                dragon.SetState(SwarmDragon.State.HEADING);
                break;
            case SwarmDragon.State.HEADING:
                // The share of the remaining angle to turn in this step. It grows while a target
                // is chased: after 5 seconds the factor is 1 + 1.6 * 5 = 9, which keeps a dragon
                // from circling for long. The clamp stops a long step from turning past the goal.
                var turn = GameMath.Clamp01(dragon.rotationSpeed * dt * (dragon.target != null ? 1 + 1.6f * dragon.stateTime : 1));
                // The remainder picks the shorter way round. From 3.0 to -3.0 the difference is
                // -6.0, which becomes about 0.28, a small turn onwards instead of nearly a full
                // one back.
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
                // The bite may have killed the target, and another may have been chosen since. The
                // range check keeps the dragon from being pulled across the field to that one.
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
                // The way is fixed here as a velocity and a duration: at distance 0.6 and speed
                // 0.3 the animal flies for 2 seconds. RETURNING uses the same two values
                // backwards.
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
                // The hero may have moved since the way was fixed, so the animal is put beside the
                // present position.
                animal.pos = Beside(animal.target!);
                animal.SetState(SupportAnimal.State.GIVING_BUFF);
                break;
            case SupportAnimal.State.GIVING_BUFF:
                // The flag gives the buff just once, although this state lasts for many steps. The
                // check stands before the one for the duration, so a long step that passes both
                // times still hands it out.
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
            // HIT is set at the end of one step and handled at the start of the next. It deals its
            // damage once and moves on to DISAPPEAR, in which the stampede keeps running.
            if (stampede.state == Stampede.State.HIT)
            {
                // DamageMain changes the amount in place, hence a copy for each enemy; with a
                // shared one, the second roll would start from the result of the first.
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
