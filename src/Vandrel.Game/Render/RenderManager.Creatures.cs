using System.Numerics;
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Dragons and animals that heroes and luck bring.</summary>
public sealed partial class RenderManager
{
    static readonly string[] supportAnimals = ["effects/larry", "effects/curly", "effects/moe"];

    /// <summary>Whom a hero may call.</summary>
    static string[] GetAnimals(string hero) => hero switch
    {
        HeroIds.WARLOCK => ["effects/swarm"],
        HeroIds.DRUID => [.. supportAnimals, "effects/stampede_animal"],
        _ => [],
    };

    void Render(SwarmDragon dragon)
    {
        if (dragon.state == SwarmDragon.State.DEAD) return;
        var figure = Take("effects/swarm");
        figure.position = BattleCamera.ConvertToScreenSpace(dragon.pos) - new Vector3(0, 0, 0.003f);
        figure.PointTo(new Vector3(MathF.Cos(dragon.currentRotation), MathF.Sin(dragon.currentRotation), 0));
        if (dragon.by is Hero hero && hero.GetId() == HeroIds.WARLOCK) figure.SetSkin(hero.GetEquippedSkinIndex());
        switch (dragon.state)
        {
            case SwarmDragon.State.HIT: figure.Apply(figure.art.GetAnimation("attack_1"), 3 * dragon.stateTime, loop: false); break;
            case SwarmDragon.State.DISAPPEAR: figure.Apply(figure.art.GetAnimation("death"), 2 * dragon.stateTime, loop: false); break;
            default: figure.Apply(figure.art.GetAnimation("run"), 2 * dragon.totalTime, loop: true); break;
        }
        if (dragon.state == SwarmDragon.State.INITIAL_KICK) figure.scale *= Easing.At(Ease.OutBack, Math.Min(1, dragon.stateTime * 4));
    }

    void Render(Stampede stampede)
    {
        if (stampede.state == Stampede.State.DEAD) return;
        for (var i = 0; i < Stampede.AnimalsOffsets.Length; i++)
        {
            var animal = Take("effects/stampede_animal");
            animal.position = BattleCamera.ConvertToScreenSpace(stampede.pos + Stampede.AnimalsOffsets[i]);
            // They run out of step.
            animal.Apply(animal.art.GetAnimation("idle_1"), i * 0.1f + stampede.totalTime, loop: true);
        }
    }

    void Render(SupportAnimal animal)
    {
        if (animal.state == SupportAnimal.State.DEAD) return;
        var figure = Take(supportAnimals[(int)animal.skin]);
        figure.position = BattleCamera.ConvertToScreenSpace(animal.pos);
        figure.SetFlip(animal.state == SupportAnimal.State.RETURNING);
        if (animal.master is { } master) figure.SetSkin(master.GetEquippedSkinIndex());
        if (animal.state == SupportAnimal.State.GIVING_BUFF) figure.Apply(figure.art.GetAnimation("ability_1"), animal.stateTime, loop: false);
        else figure.Apply(figure.art.GetAnimation("idle_1"), animal.stateTime, loop: true);
    }

    /// <summary>It opens once, breathes as long as the finger stays, and closes.</summary>
    void RenderIceManaGather()
    {
        const float OPENED = 1.1666666f, BREATH = 1.1f, CLOSING = 1 / 3f;
        if (world.totem is not TotemIce { timeManaGather: > -CLOSING } ice) return;
        var time = ice.timeManaGather;
        var figure = Take("effects/ice_mana_gather");
        figure.position = BattleCamera.BringInside(ice.posManaGather) with { Z = NUMBER_DEPTH };
        figure.Apply(figure.art.animations[0], time < 0 ? OPENED + BREATH - time : time <= OPENED ? time : OPENED + (time - OPENED) % BREATH, loop: false);
    }

    void RenderAdDragon()
    {
        if (world.adDragonState == World.AdDragonState.NONEXISTANCE) return;
        var figure = Take("effects/ad_dragon");
        figure.position = BattleCamera.BringInside(world.adDragonPos) with { Z = -0.2f };
        figure.SetSkin(world.currentSim.feasts.IsSecondAnniversaryEventEnabled() ? "addragon_pinata" : "addragon");
        figure.SetFlip(!world.isAdDragonFlyingRight);
        ApplyDragon(figure, world.adDragonState switch { World.AdDragonState.ACTIVATE => "activate", World.AdDragonState.ESCAPE => "escape", _ => "idle" },
            world.adDragonTimeCounter);
    }

    void Render(CurrencyDragon dragon)
    {
        var figure = Take("effects/ad_dragon");
        figure.position = BattleCamera.ConvertToScreenSpace(dragon.pos) + new Vector3(0, -0.05f, -1.2f);
        figure.scale = new Vector2(0.75f);
        figure.SetSkin(dragon.visualVariation switch { 10 => "addragon_goblin_tourist", 11 => "addragon_pinata", _ => "addragon_goblin" });
        figure.SetFlip(dragon.direction < 0);
        // The faster it flies, the faster it beats its wings.
        var isIdle = dragon.state is CurrencyDragon.State.ENTER or CurrencyDragon.State.IDLE;
        ApplyDragon(figure, dragon.state switch { CurrencyDragon.State.DROP => "activate", CurrencyDragon.State.EXIT => "escape", _ => "idle" },
            isIdle ? dragon.stateTime * dragon.speed * 3 : dragon.stateTime);
    }

    static void ApplyDragon(SpineAnim figure, string anim, float time) => figure.Apply(figure.art.GetAnimation(anim), time, loop: anim != "activate");
}
