/*
 * Follows trinkets through fighting, opening, improving, destroying, crafting and loading. The
 * first tests use a running TestGame, the two about timing an Arena where only the hero's time
 * passes. The save tests write a game to text, parse it, spoil the parsed object and read it back,
 * so they go through the same reader as a real save. Prices are worked out in the test from what
 * was paid.
 */
namespace Vandrel.Simulation.Tests;

public sealed class TrinketTests
{
    static readonly string[] texts = File.ReadAllLines(Path.Combine(AppContext.BaseDirectory, "texts", "en.txt"));

    readonly TestGame game = TestGame.New();
    Simulator sim => game.sim;

    /// <summary>
    /// Retired effects are included, because an old save can still bring them.
    /// </summary>
    public static TheoryData<int> Ids => [.. TrinketEffects.all.Concat(TrinketEffects.retired).Select(kind => kind.id)];

    /// <summary>Worn by a fighting hero, at both ends of its range.</summary>
    [Theory]
    [MemberData(nameof(Ids))]
    public void Every_effect_fights_and_tells_what_it_does(int id)
    {
        Assert.Contains(id, TrinketEffects.order);
        sim.worldStandard.gold.Increment(1e6);
        sim.TryBuyNewHero(HeroIds.HORATIO);
        var hero = sim.worldStandard.heroes[0];
        TrinketEffect effect = new(id);
        sim.trinkets.numTrinketSlots = 1;
        sim.trinkets.allTrinkets.Add(new Trinket([effect]));
        sim.trinkets.TryEquipUnequipTrinket(sim.trinkets.allTrinkets[0], hero.GetData().GetDataBase());
        foreach (var level in new[] { 0, effect.GetMaxLevel() })
        {
            effect.level = level;
            // The level is set from outside, so the worn buffs must be rebuilt to take it up.
            hero.RefreshPermanentBuffs();
            Assert.All(effect.kind.buffs, buff => Assert.Contains(hero.buffs, worn => worn.data.id == buff.id));
            game.Step(20, isTapping: true);
        }
        var text = texts.First(line => line.StartsWith($"TRINKET_EFFECT_{effect.kind.keyWord} ="));
        // The text needs one placeholder for each value and none beyond: two values ask for {0}
        // and {1}, and {2} must be missing.
        Assert.All(effect.kind.values.Index(), value => Assert.Contains($"{{{value.Index}}}", text));
        Assert.DoesNotContain($"{{{effect.kind.values.Length}}}", text);
    }

    [Fact]
    public void Trinkets_are_found_improved_and_taken_apart_for_a_fair_price()
    {
        (sim.trinkets.numTrinketSlots, sim.trinkets.numTrinketPacks) = (7, 9);
        // Nine packs meet seven slots: the last two tries must leave their packs closed and must
        // not charge credits instead.
        for (var i = 0; i < 9; i++) sim.trinkets.TryOpenTrinketPack(sim.offers.shopPackTrinket, false);
        Assert.Equal((7, 2, 0), (sim.trinkets.allTrinkets.Count, sim.trinkets.numTrinketPacks, sim.profile.stats.spentCredits));
        // The amounts below rest on this trinket having three effects.
        Assert.Equal(3, sim.trinkets.allTrinkets[5].effects.Count);

        sim.scraps.Increment(1e6);
        var trinket = sim.trinkets.allTrinkets[5];
        while (trinket.GetTrinketEffectIndexToUpgrade() is >= 0 and var next) sim.trinkets.TryUpgradeTrinket(trinket, next);
        var paid = 1e6 - sim.scraps.amount;
        Assert.True(trinket.IsCapped());
        // Nine tenths of the scraps spent on improving come back, and 90 on top, which is 30 for
        // each of its three effects.
        Assert.Equal(0.9 * paid + 90, trinket.GetDestroyReward(), 1e-6);

        sim.tokens.Increment(1e6);
        sim.trinkets.TryPinTrinket(trinket);
        Assert.Equal(trinket, sim.trinkets.GetSortedTrinkets()[0]);
        // The trinket is listed twice on purpose. It must be charged, paid for and removed once,
        // and its pin must go with it.
        sim.trinkets.TryDestroyTrinkets([trinket, trinket], CurrencyType.TOKEN, null);
        Assert.Equal((6, 0, 500 + 50 * trinket.GetTotalLevel()), (sim.trinkets.allTrinkets.Count, sim.trinkets.trinketsPinned.Count, 1e6 - sim.tokens.amount));
        Assert.Equal(1e6 - paid + trinket.GetDestroyReward(), sim.scraps.amount, 1e-6);

        sim.credits.Increment(500);
        int[] known = [.. trinket.effects.Select(effect => effect.id)];
        // One effect is in stock from the destroyed trinket and the other is not. The refusal must
        // come before the 500 credits are taken, as the next check shows.
        Assert.Throws<InvalidOperationException>(() => sim.trinkets.TryCraftTrinket([known[0], TrinketEffects.order.First(id => !known.Contains(id))], 0, 0));
        Assert.Equal(500, sim.credits.amount);
        // Uses up the three effects that the destroyed trinket left, so the stock falls to 0.
        sim.trinkets.TryCraftTrinket(known, 1, 2);
        Assert.Equal((7, 0, 0), (sim.trinkets.allTrinkets.Count, sim.credits.amount, sim.trinkets.disassembledTinketEffects.Values.Sum()));
    }

    [Fact]
    public void A_trinket_waits_its_first_period_too_and_not_longer_because_it_is_improved()
    {
        var arena = new Arena();
        TrinketEffect rage = new(13);
        // The trinket goes on the hero's data before hiring, so the hero has it from the start.
        arena.sim.GetHeroDataBase(HeroIds.HORATIO).trinket = new([rage]);
        var hero = arena.Hire(HeroIds.HORATIO);
        hero.RefreshPermanentBuffs();
        arena.Wait(hero, 30);
        // At 30 seconds the effect is improved. Nothing may have fired at 49, but it must have at
        // 51. If improving restarted the wait, only 21 seconds would count by then.
        rage.level++;
        hero.RefreshPermanentBuffs();
        arena.Wait(hero, 19);
        Assert.False(hero.HasBuffWithId(BuffIds.AttackSpeed9));
        arena.Wait(hero, 2);
        Assert.True(hero.HasBuffWithId(BuffIds.AttackSpeed9));
    }

    [Fact]
    public void Who_was_unharmed_shines_until_the_next_hit()
    {
        var arena = new Arena();
        var (hero, enemy) = (arena.Hire(HeroIds.HORATIO), arena.Meet(EnemyFactory.CreateRegularBandit(), 50));
        hero.AddBuff(new BuffDataUnharmed(1, 2) { isPermenant = true });
        for (var i = 0; i < 3; i++)
        {
            arena.Wait(hero, 1);
            Assert.False(IsShining());
            arena.Wait(hero, 1.5f);
            Assert.True(IsShining());
            // The hero is the striker here, so his own blow ends the shine. The next round then
            // starts 0.1 seconds after it: 1.1 is too early, 2.6 is enough.
            arena.world.DamageMain(hero, enemy, new Damage(1));
            arena.Wait(hero, 0.1f);
        }

        // A negative time means that the mark is absent.
        bool IsShining() => hero.GetMarkTime(BuffData.VISUAL_BIT_OFFSET_TRINKET) >= 0;
    }

    [Fact]
    public void The_smith_keeps_and_pays_for_what_a_trinket_of_an_old_game_has_no_room_for()
    {
        var save = SaveText.Parse(SaveText.Write(sim));
        (save.trinkets, save.scraps) = ([new() { effects = [1, 52], levels = [7, 3] }, new() { effects = [62, 5], levels = [0, 2] }], 1000);
        var old = SaveText.Read(SaveText.Write(save), sim.host, new Profile());
        // In each pair the effect of the higher level stays: 7 over 3, then 2 over 0. Effect 1 is
        // read as 62, and 52 as 4.
        Assert.Equal([(62, 7), (5, 2)], old.trinkets.allTrinkets.Select(trinket => (trinket.effects.Single().id, trinket.effects.Single().level)));
        Assert.Equal([new(4, 1), new(62, 1)], old.trinkets.disassembledTinketEffects);
        // Each removed effect pays 30, and the three levels of the former 52 pay nine tenths of
        // their price: 1000 + 60 + 315 = 1375.
        Assert.Equal(1000 + 30 + 30 + 0.9 * (100 + 125 + 125), old.scraps.amount);
    }

    /// <summary>Old games, and damaged ones: whatever is in them plays on.</summary>
    [Fact]
    public void Every_trinket_of_a_save_can_be_sorted_worn_improved_taken_apart_and_saved()
    {
        var save = SaveText.Parse(SaveText.Write(sim));
        save.trinkets = [.. Enumerable.Range(1, 67).Select(id => new TrinketSerializable { effects = [id], levels = [3] })];
        // Spoiled in several ways: too many effects, a level below zero, one above the top, four
        // levels missing, and body indexes out of range. It stands at index 67, and two heroes
        // claim it.
        save.trinkets.Add(new() { effects = [62, 41, 13, 4, 42, 22], levels = [-7, 999], bodyColorIndex = 6, bodySpriteIndex = -1 });
        save.trinkets.Add(new());
        save.trinkets.Add(new() { effects = [68], levels = [1] });
        (save.heroTrinkets, save.heroTrinketTimers) = (new() { [HeroIds.HORATIO] = 67, [HeroIds.THOUR] = 67 }, new() { [HeroIds.HORATIO] = 1e9f });
        save.disassembledTrinketEffects = new() { [52] = 2, [4] = 1, [17] = 3, [68] = 5 };
        var old = SaveText.Read(SaveText.Write(save), sim.host, new Profile());

        // One without effects and one of the future wait in the file.
        Assert.Equal((68, 0), (old.trinkets.allTrinkets.Count, old.trinkets.numTrinketSlots));
        Dictionary<int, int> successors = new() { [1] = 62, [61] = 62, [3] = 60, [59] = 60, [52] = 4 };
        Assert.Equal(Enumerable.Range(1, 67).Select(id => (successors.GetValueOrDefault(id, id), 3)),
            old.trinkets.allTrinkets.Take(67).Select(trinket => (trinket.effects[0].id, trinket.GetTotalLevel())));
        // The 2 of effect 52 join the 1 of effect 4, and one more comes from the overfull trinket,
        // which makes 4. Its effects 42 and 22 arrive the same way.
        Assert.Equal([new(4, 4), new(42, 1), new(22, 1)], old.trinkets.disassembledTinketEffects);

        var odd = old.trinkets.allTrinkets[67];
        // Levels are pulled into range, -7 to 0 and 999 to 15, and a missing one is read as 0.
        Assert.Equal([(62, 0), (41, 15), (13, 0)], odd.effects.Select(effect => (effect.id, effect.level)));
        Assert.Equal((5, 0), (odd.bodyColorIndex, odd.bodySpriteIndex));
        // Only one of the two heroes may keep the shared trinket.
        Assert.Equal(odd, Assert.Single(old.allHeroes, hero => hero.trinket != null).trinket);
        foreach (var type in Enum.GetValues<TrinketSortType>())
        {
            old.trinkets.trinketSortType = type;
            Assert.Equal(68, old.trinkets.GetSortedTrinkets().Count);
        }
        old.scraps.Increment(1e6);
        old.trinkets.TryUpgradeTrinket(odd, odd.GetTrinketEffectIndexToUpgrade());
        Assert.Equal(16, odd.GetTotalLevel());

        var again = SaveText.Parse(SaveText.Write(old));
        // What this game cannot use is written back unchanged: 68 loaded trinkets and the 2 that
        // waited make 70.
        Assert.Equal((70, 68, 5), (again.trinkets.Count, again.trinkets[^1].effects[0], again.disassembledTrinketEffects[68]));
        old.credits.Increment(1e6);
        old.trinkets.TryDestroyTrinkets([.. old.trinkets.allTrinkets], CurrencyType.GEM, null);
        Assert.Empty(old.trinkets.allTrinkets);
        // Of the 67 ids five were replaced by others already present, so 62 kinds remain in stock.
        Assert.Equal(TrinketEffects.all.Count, old.trinkets.disassembledTinketEffects.Count);
    }
}
