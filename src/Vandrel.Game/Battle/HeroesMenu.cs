/*
 * Draws the heroes' menu from the current state of the world and registers its buttons in the same
 * pass. Draw lays down the panel and a touch block first, then the rows from top to bottom, then
 * the reward. A press changes nothing here: it adds a command to the shared list, for the
 * simulation's side to carry out. The purchase rows share DrawBuy, which ties look, price and
 * touch area together. Button names must stay the same from one picture to the next, because
 * Touchables recognises a held button by its name.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The ring and the team, with everything that gold can do for them.</summary>
public sealed class HeroesMenu(Simulator sim, Figures figures, Touchables touchables, List<UiCommand> commands)
{
    /// <summary>
    /// Rows are 158 high and 170 apart, which leaves gaps of 12. The ring takes the place one step
    /// above the first hero, at 533 - 170 = 363, just below the milestone, which ends at 351.
    /// </summary>
    const float TOP = 113, HEADER_BOTTOM = 203, ROW = 158, STEP = 170, FIRST_HERO = 533, REWARD = 1586;

    /// <summary>
    /// Indexed by a hero's evolveLevel, so levels 0 to 6 have a colour and a higher one would
    /// throw.
    /// </summary>
    static readonly SKColor[] evolveColours = [.. "#B8995F #CC9547 #5F9C00 #0092DB #743B8B #FF8300 #EF3C8D".Split(' ').Select(Col.Hex)];

    World world => sim.activeWorld;

    public void Draw(SKCanvas c, Action close)
    {
        // The namespace is written out because Draw alone means this class's own method here.
        var body = Vandrel.Engine.Draw.Box(0, TOP, BattleCamera.WIDTH, BattleCamera.HEIGHT - TOP);
        // Must come before the buttons: later areas win, so they stay reachable while other
        // touches on the menu stop here instead of reaching what lies behind.
        touchables.Block(body);
        c.Panel(Vandrel.Engine.Draw.Box(6, TOP, BattleCamera.WIDTH - 12, BattleCamera.HEIGHT - TOP + 60));
        Icons.Symbol(c, "helmet", "knight", 70, 160, 66);
        c.Fit(LM.Get("UI_HEROES"), Vandrel.Engine.Draw.Box(124, 124, 500, 72), Styles.Title.At(46), Align.Left);
        c.Counter(Vandrel.Engine.Draw.Box(690, 130, 260, 58), "coin/gold", world.gold.GetString());
        c.IconButton(1010, 158, 72, "chevron/white", Tone.Blue, touchables.IsPressed("close"));
        // The touch area is 96 wide, larger than the drawn 72, so a near miss still closes the
        // menu.
        touchables.Add(Vandrel.Engine.Draw.Around(1010, 158, 96), "close", close);

        DrawMilestone(c, HEADER_BOTTOM + 8);
        // Without a ring its place stays empty; the heroes don't move up.
        if (world.totem is { } ring) DrawRing(c, ring, FIRST_HERO - STEP);
        for (var i = 0; i < world.heroes.Count; i++) DrawHero(c, world.heroes[i], i, FIRST_HERO + i * STEP);
        DrawHire(c, FIRST_HERO + world.heroes.Count * STEP + 6);
        // Its place is fixed, whatever the size of the team. Coming last, it covers the rows, and
        // its button wins, should the list reach down this far.
        DrawReward(c, REWARD);
    }

    /// <summary>What the next goal brings. New heroes come this way.</summary>
    void DrawReward(SKCanvas c, float y)
    {
        // Draws nothing if there is no such goal or its reward has been collected.
        if (world.GetNextUnhiddenUnlock() is not { isCollected: false } unlock) return;
        var isReady = sim.CanCollectUnlockReward(unlock);
        var row = Vandrel.Engine.Draw.Box(24, y, 1032, 150);
        if (isReady) c.Glow(row.MidX, row.MidY, 520, Col.Gold.Fade(0.5f));
        c.Round(row, 24, Col.Ink);
        c.Round(row.In(4), 20, isReady ? Col.Gold.Light(0.3f) : Col.PanelEdge, isReady ? Col.Gold.Shade(0.6f) : Col.PanelEdge.Shade(0.6f));
        c.Round(row.In(9), 16, new SKColor(0xFF5A3FA8), new SKColor(0xFF35256E));
        var picture = Vandrel.Engine.Draw.Box(40, y + 13, 130, 125);
        if (unlock.reward is UnlockRewardHero hero) c.Portrait(picture, figures.Get(sim.GetHeroDataBase(hero.heroId)).art, 0, evolveColours[0]);
        else Icons.Symbol(c, "star", "star", picture.MidX, picture.MidY, 96);
        c.Fit(LM.Get(isReady ? "UI_UNLOCK_CLAIM_REWARD" : "UI_UNLOCK_NEXT_REWARD"), Vandrel.Engine.Draw.Box(190, y + 14, 540, 34), Styles.Label.At(26), Align.Left);
        c.Fit(unlock.GetRewardString(), Vandrel.Engine.Draw.Box(190, y + 46, 540, 48), Styles.Button.At(36), Align.Left);
        c.Fit(isReady ? unlock.GetReqSatisfiedString() : unlock.GetReqString(), Vandrel.Engine.Draw.Box(190, y + 96, 540, 36), Styles.Label.At(26), Align.Left);
        // Until the goal is met the row only informs, so it gets no button and no touch area.
        if (!isReady) return;
        var button = Vandrel.Engine.Draw.Box(764, y + 20, 272, 110);
        c.Button(button, LM.Get("UI_COLLECT"), Tone.Gold, touchables.IsPressed("reward") ? ButtonState.Pressed : ButtonState.Normal, "");
        touchables.Add(button, "reward", () => commands.Add(new UiCommandUnlockCollectReward(unlock)));
    }

    void DrawMilestone(SKCanvas c, float y)
    {
        var row = Vandrel.Engine.Draw.Box(24, y, 1032, 140);
        c.Round(row, 24, Col.Ink);
        c.Round(row.In(4), 20, Col.Gold.Light(0.3f), Col.Gold.Shade(0.6f));
        c.Round(row.In(8), 17, Col.Ink);
        c.Round(row.In(10), 15, new SKColor(0xFF5A3FA8), new SKColor(0xFF35256E));
        Icons.Symbol(c, "scroll", "scroll", 96, row.MidY, 96);
        var next = world.GetNextChallangeUpgrade();
        c.Fit(next?.GetDescription(world) ?? LM.Get("UI_BOUGHT_ALL_UPGRADES"), Vandrel.Engine.Draw.Box(168, y + 18, 570, 48), Styles.Button.At(34), Align.Left);
        // With every upgrade bought, the text above stands alone; the bar and button need a next
        // one.
        if (next == null) return;
        var isOpen = world.IsNextWorldUpgradeUnlocked();
        // The bar covers only the last ten stages. For a goal of 50, stage 43 gives 1 - 7 / 10 =
        // 0.3, and stage 40 or lower gives 0. An open upgrade shows a full bar without the sum.
        c.Bar(Vandrel.Engine.Draw.Box(168, y + 76, 550, 38), isOpen ? 1 : Math.Clamp(1 - (next.stageReq - world.GetStageNumber()) / 10f, 0, 1), Col.Gold, 0, 0, LM.Get("UI_REACH_STAGE_X", next.stageReq));
        // Being open counts as part of affording it, since DrawBuy takes presses only when that
        // argument is true.
        DrawBuy(c, Vandrel.Engine.Draw.Box(764, y + 15, 272, 110), world.GetNextChallangeUpgradeCost(), LM.Get("UI_UPGRADE"), isOpen && world.CanAffordWorldUpgrade(), Tone.Gold,
            "milestone", () => commands.Add(new UiCommandBuyWorldUpgrade()));
    }

    void DrawRing(SKCanvas c, Totem ring, float y)
    {
        var row = Vandrel.Engine.Draw.Box(24, y, 1032, ROW);
        c.Card(row);
        c.RoundLine(row.In(8), 14, Col.Blue.Fade(0.8f), 5);
        c.Glow(101, y + 74, 78, new SKColor(0xFF5CC8FF).Fade(0.7f));
        c.Disc(101, y + 74, 60, Col.Ink);
        c.Disc(101, y + 74, 56, new SKColor(0xFF8FD8FF));
        c.Disc(101, y + 74, 49, new SKColor(0xFF3A2C94));
        Icons.Symbol(c, "ring", "ring", 101, y + 74, 84);
        c.Fit(ring.GetData().GetDataBase().GetName(), Vandrel.Engine.Draw.Box(184, y + 16, 290, 44), Styles.CardName, Align.Left);
        DrawLevel(c, y, ring.level, ring.xp, ring.GetXpNeedForNextLevel());
        // The ring has a single value, so it sits halfway between the two of a hero row, at 49
        // between 20 and 78.
        DrawValue(c, y + 49, "UI_HEROES_DMG", ring.GetDamageAll());
        // With one point missing to the next level, such as 4 of 5, the button turns gold and
        // announces the level instead of the damage gained.
        DrawBuy(c, Vandrel.Engine.Draw.Box(768, y + 12, 274, 126), ring.GetUpgradeCost(true), GetGain(ring.GetDamageDifUpgrade(), ring.xp + 1 == ring.GetXpNeedForNextLevel()),
            world.CanAffordTotemUpgrade(), ring.xp + 1 == ring.GetXpNeedForNextLevel() ? Tone.Gold : Tone.Green, "ring", () => commands.Add(new UiCommandUpgradeTotem()));
    }

    void DrawHero(SKCanvas c, Hero hero, int index, float y)
    {
        var data = hero.GetData().GetDataBase();
        c.Card(Vandrel.Engine.Draw.Box(24, y, 1032, ROW));
        c.Portrait(Vandrel.Engine.Draw.Box(36, y + 12, 130, 125), figures.Get(hero).art, 0, evolveColours[data.evolveLevel]);
        c.Bar(Vandrel.Engine.Draw.Box(44, y + 116, 114, 18), (float)hero.healthRatio, Col.Green);
        c.Fit(LM.Get(data.nameKey), Vandrel.Engine.Draw.Box(184, y + 10, 280, 42), Styles.CardName, Align.Left);
        // Every class other than attacker and defender gets the heart.
        var (glyph, palette) = data.heroClass switch { HeroClass.ATTACKER => ("sword", "steel"), HeroClass.DEFENDER => ("shield", "steelblue"), _ => ("heart", "heart") };
        Icons.Small(c, glyph, palette, 198, y + 68, 30);
        c.Fit(LM.Get("HERO_CLASS_" + data.heroClass), Vandrel.Engine.Draw.Box(220, y + 52, 200, 32), Styles.CardNote, Align.Left);
        DrawLevel(c, y, hero.level, hero.xp, hero.GetXpNeedForNextLevel());
        DrawValue(c, y + 20, "UI_HEROES_DMG", hero.GetDamage());
        DrawValue(c, y + 78, "UI_HEROES_HP", hero.GetHealthMax());
        var isLevelUp = hero.xp + 1 == hero.GetXpNeedForNextLevel();
        // The name carries the place in the team, as does the command. DrawBuy repeats by default,
        // so holding the button goes on buying.
        DrawBuy(c, Vandrel.Engine.Draw.Box(768, y + 12, 274, 126), hero.GetUpgradeCost(true), GetGain(hero.GetDamageDifUpgrade(), isLevelUp), world.gold.CanAfford(hero.GetUpgradeCost(true)),
            isLevelUp ? Tone.Gold : Tone.Green, "hero " + index, () => commands.Add(new UiCommandUpgradeHero(index)));
        // Comes after the portrait, so that the badge lies on top of it.
        if (hero.GetNumUnspentSkillPoints() > 0) DrawSkillPoints(c, hero, y);
    }

    /// <summary>A press on the portrait learns the next skill that is open.</summary>
    void DrawSkillPoints(SKCanvas c, Hero hero, float y)
    {
        // Points may be left while no skill is open to them; then there is neither badge nor touch
        // area.
        if (FindOpenSkill(hero) is not { } skill) return;
        c.Badge(160, y + 18, hero.GetNumUnspentSkillPoints().ToString(LM.culture));
        // This area doesn't repeat, so one press spends on one skill. The skill was chosen when
        // the picture was drawn, and the command carries it along.
        touchables.Add(Vandrel.Engine.Draw.Box(36, y + 12, 130, 125), "skill " + hero.GetDistinctId(), () => commands.Add(new UiCommandUpgradeSkill(hero, skill.branch, skill.index)));
    }

    /// <summary>
    /// Picks the open skill with the lowest level, or null if none is open. Branch -1 stands for
    /// the ultimate. If the ultimate is closed, and index 0 is open at level 3 in branch 0 and
    /// level 1 in branch 1, the result is (1, 0).
    /// </summary>
    static (int branch, int index)? FindOpenSkill(Hero hero)
    {
        (int branch, int index)? best = hero.CanUpgradeSkillUlti() ? (-1, 0) : null;
        // A closed ultimate leaves the limit at the maximum, so the first open skill beats it. An
        // open one sets the level that others must stay below.
        var least = best == null ? int.MaxValue : hero.GetSkillTreeProgressGained().ulti;
        // Both branches are walked to the length of branch 0. Only a strictly lower level replaces
        // the best, so on a tie the ultimate wins, then the lower index, then branch 0.
        for (var i = 0; i < hero.GetSkillBranchLength(0); i++)
            for (var branch = 0; branch < 2; branch++)
                if (hero.CanUpgradeSkill(branch, i) && hero.GetSkillTreeProgressGained().branches[branch][i] is var level && level < least) (best, least) = ((branch, i), level);
        return best;
    }

    void DrawHire(SKCanvas c, float y)
    {
        // The pattern also fails on a null or empty list. Only the first hero on offer is shown,
        // and none once the team is full.
        if (sim.GetHeroesAvailableToBuy() is not [{ } next, ..] || world.heroes.Count >= world.activeChallenge.numHeroesMax) return;
        // Repeating is off, so a finger that stays down hires one hero, not several.
        DrawBuy(c, Vandrel.Engine.Draw.Box(258, y, 564, 120), world.GetNewHeroCost(), $"{LM.Get("UI_NEW_HERO_SELECT")}: {LM.Get(next.nameKey)}", world.CanAffordNewHero(), Tone.Green,
            "hire", () => commands.Add(new UiCommandBuyNewHero(next.id)), repeats: false);
    }

    // ---------------------------------------------------------------- shared by the rows

    static string GetGain(double gain, bool isLevelUp) => isLevelUp ? LM.Get("UI_HEROES_LEVELUP") : "+" + (gain < 10 ? GameMath.GetDetailedNumberString((float)gain) : GameMath.GetDoubleString(gain));

    static void DrawValue(SKCanvas c, float y, string key, double value)
    {
        c.Fit(LM.Get(key), Vandrel.Engine.Draw.Box(484, y, 150, 40), Styles.CardNote, Align.Left);
        c.Steady(GameMath.GetDoubleString(value), 744, y + 31, Styles.CardNumber.At(32));
    }

    /// <summary>
    /// Levels count from 0 but are shown from 1. The experience bar turns gold when one point is
    /// missing, in step with the buy button.
    /// </summary>
    static void DrawLevel(SKCanvas c, float y, int level, int xp, int need)
    {
        var plate = Vandrel.Engine.Draw.Box(180, y + 96, 98, 34);
        c.Round(plate, 17, Col.Ink);
        c.Round(plate.In(3), 14, Col.PanelDeep, Col.Panel);
        c.Fit(LM.Get("UI_LEVEL", level + 1), plate.In(6, 0), Styles.Label.At(23) with { Colour = new SKColor(0xFFABE229), Outline = null });
        c.Bar(Vandrel.Engine.Draw.Box(286, y + 96, 172, 34), xp / (float)need, xp + 1 == need ? Col.Gold : Col.Blue, 0, 0, $"{xp} / {need}");
    }

    /// <summary>Above the price, below what it gives.</summary>
    void DrawBuy(SKCanvas c, SKRect box, double price, string what, bool canAfford, Tone tone, string name, Action press, bool repeats = true)
    {
        // Body returns the face of the button, and all the text is placed inside it. A button that
        // can't be paid for is grey and doesn't look pressed.
        var face = c.Body(box, canAfford ? tone.Colour() : new SKColor(0xFF8579B5), canAfford && touchables.IsPressed(name));
        var top = Styles.Number.At(Math.Clamp(face.Height * 0.36f, 28, 42));
        // The price gets the upper 54 percent. On a face 100 high the split is at 54, the price is
        // set at size 36 and the text below at 27.
        var split = face.Top + face.Height * 0.54f;
        c.Price(new SKRect(face.Left + 12, face.Top + 6, face.Right - 12, split), GameMath.GetDoubleString(price), "coin/gold", canAfford ? top : top.With(new SKColor(0xFFFF9C94)));
        c.Fit(what, new SKRect(face.Left + 12, split - 2, face.Right - 12, face.Bottom - 6), Styles.Button.At(Math.Clamp(face.Height * 0.27f, 24, 32)));
        // Without the money there is no area under this name, so a held button stops buying when
        // the gold runs out, and the touch falls to the block beneath.
        if (canAfford) touchables.Add(box, name, press, repeats);
    }
}
