/*
 * Draws what surrounds the battle, in three passes that the caller can combine: the stage track on
 * top, the battle's own controls, and the tabs. Each pass reads the simulation afresh, so nothing
 * about the game is kept here between pictures. Buttons are drawn and registered in Touchables
 * together, under names that stay the same from picture to picture. Battle buttons add commands to
 * the list they are given, while the tabs call back to the caller, who knows which screen is open.
 */
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Around the battle: stage, gold, boss, the ring's charge, the heroes' ultimates and the tabs.</summary>
public sealed class Hud(Simulator sim, Figures figures, Touchables touchables)
{
    const float TAB_TOP = 1753;

    static readonly SKColor dark = new SKColor(0xFF120B2B);
    /// <summary>
    /// Chosen by the place in the team, not by the hero. The list starts over after its last entry,
    /// so a sixth place would look like the first.
    /// </summary>
    static readonly (string symbol, SKColor element)[] ultimates =
        [("sword/steel", new SKColor(0xFFB03A58)), ("fist/fist", new SKColor(0xFFD98A2B)), ("lightning/bolt", new SKColor(0xFF4436B0)), ("heart/heart", new SKColor(0xFF2590A8)), ("shield/steelblue", new SKColor(0xFF3F7FD0))];

    World world => sim.activeWorld;
    /// <summary>
    /// Taken from the standard world even when another world is active, while gold, heroes and ring
    /// come from the active one. The cast throws if the standard world runs another kind of
    /// challenge.
    /// </summary>
    ChallengeStandard adventure => (ChallengeStandard)sim.worldStandard.activeChallenge;

    public void DrawTop(SKCanvas c)
    {
        var sky = Draw.Box(0, 0, BattleCamera.WIDTH, 300);
        c.DrawRect(sky, Draw.Fill(sky, new SKColor(0xFF23307A).Fade(0.55f), new SKColor(0xFF23307A).Fade(0)));
        DrawStages(c);
        c.Fit(adventure.GetWaveName(), Draw.Box(340, 88, 400, 26), Styles.Label.At(24));
    }

    public void DrawBattle(SKCanvas c, List<UiCommand> commands)
    {
        c.Counter(Draw.Box(386, 118, 308, 72), "coin/gold", world.gold.GetString());
        var max = world.GetTotEnemyHealthMax();
        // The test for max keeps the division from zero, and the bar disappears while no enemy is
        // alive.
        if (max > 0 && adventure.IsThereAliveEnemy())
            c.Bar(Draw.Box(386, 200, 308, 34), (float)Math.Clamp(world.GetTotEnemyHealth() / max, 0, 1), Col.Red, 0, 0, GameMath.GetDoubleString(world.GetTotEnemyHealth()));
        DrawBoss(c, commands);

        var ground = Draw.Box(0, 1480, BattleCamera.WIDTH, 280);
        c.DrawRect(ground, Draw.Fill(ground, dark.Fade(0), dark.Fade(0.5f)));
        if (world.totem is { } ring) DrawRing(c, ring);
        // Walks through all the places a team may have, not just the heroes present, so that empty
        // ones show a lock. They stand 146 apart: 394, 540, 686.
        for (var i = 0; i < adventure.numHeroesMax; i++) DrawUltimate(c, i, 394 + i * 146, 1592, commands);
    }

    public void DrawTabs(SKCanvas c, bool isHeroesOpen, Action toggleHeroes)
    {
        var bar = Draw.Box(0, TAB_TOP + 5, BattleCamera.WIDTH, BattleCamera.HEIGHT - TAB_TOP - 5);
        // The badge adds up what waits in the menu: its notifications, one for a hero who can join
        // while there is room, and one for a reward ready to collect. With 2 notifications and
        // both others it shows 4; at 0 it is left out.
        var count = world.GetNumNotificationsHeroesTab();
        if (world.heroes.Count < adventure.numHeroesMax && sim.CanGetNewHero()) count++;
        if (world.GetNextUnhiddenUnlock() is { } unlock && sim.CanCollectUnlockReward(unlock)) count++;
        c.TabBar(bar, [new("flag/flag", LM.Get("UI_ADVENTURE")), new("helmet/knight", LM.Get("UI_HEROES"), count > 0 ? count.ToString(LM.culture) : null)], isHeroesOpen ? 1 : 0);
        // Comes before the tab's area, which must lie above it. The rest of the bar swallows
        // touches, so they don't reach the battle.
        touchables.Block(bar);
        // Only the tab that isn't open can be pressed. The action toggles, so a press on the open
        // one would leave it.
        if (isHeroesOpen) touchables.Add(new SKRect(0, bar.Top, bar.MidX, bar.Bottom), "tab battle", toggleHeroes);
        else touchables.Add(new SKRect(bar.MidX, bar.Top, bar.Right, bar.Bottom), "tab heroes", toggleHeroes);
    }

    /// <summary>This stage, its eleven waves and the next stage.</summary>
    void DrawStages(SKCanvas c)
    {
        const float y = 50, left = 370.5f, right = left + 339;
        const int waves = ChallengeStandard.NUM_WAVES_PER_STAGE;
        var track = new SKRect(left, y - 13, right, y + 13);
        c.Round(track.In(-4), 17, Col.Ink.Fade(0.85f));
        c.Round(track, 13, Col.PanelDeep, Col.Panel);
        // Waves count from 1, and the maximum covers a count of 0. With eleven waves to a stage,
        // wave 13 has 12 behind it: 12 % 11 lights mark 1 and 12 / 11 gives stage 1.
        var passed = Math.Max(0, adventure.totWave - 1);
        var now = passed % waves;
        for (var i = 0; i < waves; i++)
        {
            var mark = Draw.Box(418 + i * 22.6f, y - 9, 17, 18);
            if (i == now) c.Glow(mark.MidX, y, 26, Col.Gold.Fade(0.9f));
            var (top, bottom) = i < now ? (Col.Gold.Light(0.15f), Col.Gold.Shade(0.4f)) : i == now ? (Col.White, new SKColor(0xFFFFE27A)) : (Col.PanelEdge.Fade(0.55f), Col.PanelEdge.Fade(0.4f));
            c.Round(mark, 6, top, bottom);
        }
        var stage = passed / waves;
        DrawStage(c, left, stage, Col.Gold);
        // The next stage turns red while the current wave is a boss wave.
        DrawStage(c, right, stage + 1, ChallengeStandard.IsBossWave(adventure.totWave) ? Col.Red : new SKColor(0xFF6A5CB8));
    }

    static void DrawStage(SKCanvas c, float x, int stage, SKColor colour)
    {
        const float y = 50;
        c.Disc(x, y, 35, Col.Ink);
        c.Disc(x, y, 30.5f, colour.Light(0.35f));
        c.Disc(x, y + 2, 29, colour.Shade(0.25f));
        // Stages 5, 10, 15 and so on wear a crown. Stage 0 would pass the remainder test too, so
        // it is ruled out first.
        if (stage > 0 && stage % 5 == 0) Icons.Symbol(c, "crown", "gold", x, y - 33, 34, 3.6f);
        c.Fit(stage.ToString(LM.culture), Draw.Around(x, y + 2, 54), Styles.Number.At(32));
    }

    void DrawBoss(SKCanvas c, List<UiCommand> commands)
    {
        // Time left means that a boss fight is going on, which brings the clock and the way out.
        // Both buttons add the same command; only the caption tells which way it leads.
        if (adventure.timeLeftBoss > 0)
        {
            var time = Draw.Box(386, 242, 308, 34);
            c.Bar(time, adventure.GetBossTimeRatio(), new SKColor(0xFFFF9E2C));
            Icons.Small(c, "clock", "clock", time.Left + 4, time.MidY, 46);
            DrawButton(c, Draw.Box(760, 126, 296, 104), LM.Get("UI_LEAVE_BOSS"), Tone.Blue, "boss", () => commands.Add(new UiCommandBoss()));
        }
        else if (sim.CanGoToBoss())
            DrawButton(c, Draw.Box(716, 122, 340, 108), LM.Get("UI_FIGHT_BOSS"), Tone.Gold, "boss", () => commands.Add(new UiCommandBoss()), "skullboss/boss");
    }

    /// <summary>
    /// The name serves both the pressed look and the touch area, so the two can't drift apart.
    /// </summary>
    void DrawButton(SKCanvas c, SKRect box, string text, Tone tone, string name, Action press, string icon = "")
    {
        c.Button(box, text, tone, touchables.IsPressed(name) ? ButtonState.Pressed : ButtonState.Normal, icon);
        touchables.Add(box, name, press);
    }

    void DrawRing(SKCanvas c, Totem ring)
    {
        const float x = 160, y = 1576;
        const int bars = 10;
        c.Glow(x, y, 140, new SKColor(0xFF5CC8FF).Fade(ring.hasJustFired ? 0.95f : 0.6f));
        c.Disc(x, y, 95, Col.Ink);
        c.Disc(x, y, 90, new SKColor(0xFF8FD8FF));
        c.Disc(x, y + 3, 86, new SKColor(0xFF3F7FD0));
        c.Disc(x, y, 76, Col.Ink);
        c.Disc(x, y, 72, new SKColor(0xFF3A2C94));
        Icons.Symbol(c, "ring", "ring", x, y - 2, 116);
        var charge = ring.GetChargeRatio();
        var bar = Draw.Box(36, 1676, 248, 42);
        c.Round(bar, 21, Col.Ink);
        c.Round(bar.In(4), 17, Col.PanelDeep, Col.Panel);
        // Ten steps of (248 - 28) / 10 = 22, each with a bar of 18 and a gap of 4, leave 16 free
        // at either end.
        var width = (bar.Width - 28) / bars;
        for (var i = 0; i < bars; i++)
        {
            // A bar lights up as soon as its share has begun: a charge of 0.35 gives 3.5 and
            // lights four bars, while 0 lights none.
            var isOn = i < charge * bars;
            c.Round(Draw.Box(bar.Left + 16 + i * width, bar.Top + 10, width - 4, bar.Height - 20), 5,
                isOn ? new SKColor(0xFFC9F2FF) : Col.PanelEdge.Fade(0.35f), isOn ? new SKColor(0xFF3FA7F5) : Col.PanelEdge.Fade(0.3f));
        }
    }

    void DrawUltimate(SKCanvas c, int index, float x, float y, List<UiCommand> commands)
    {
        const float size = 136;
        // An empty place returns before any area is added, so the lock can't be pressed.
        if (index >= world.heroes.Count)
        {
            c.Disc(x, y + 4, size / 2, Col.Ink.Fade(0.4f));
            c.Disc(x, y, size / 2, Col.Ink);
            c.Disc(x, y, size / 2 - 5, new SKColor(0xFF6A6196));
            c.Disc(x, y, size / 2 - 12, Col.PanelDeep);
            Icons.Small(c, "lock", "lock", x, y, size * 0.4f);
            return;
        }
        var hero = world.heroes[index];
        var left = hero.GetMainSkillCooldownTimeRatio();
        // A dead hero shows the time until revival, a living one the first cooldown. Rounding up
        // below makes 0.2 seconds read 1, so the number vanishes only at zero.
        var seconds = hero.IsDead() ? hero.GetTillReviveTime() : hero.GetSkillCooldowns()[0];
        var (symbol, element) = ultimates[index % ultimates.Length];
        c.Skill(x, y, size, symbol, element, hero.IsDead() ? 0 : 1 - left, seconds > 0 ? Math.Ceiling(seconds).ToString(LM.culture) : "", hero.IsDead());
        DrawOwner(c, hero, x - size * 0.36f, y + size * 0.36f);
        // The area is there during the cooldown and after death too, so a press adds the command
        // whatever the dial shows.
        touchables.Add(Draw.Around(x, y, size), "ultimate " + index, () => commands.Add(new UiCommandSkill(index)));
    }

    void DrawOwner(SKCanvas c, Hero hero, float x, float y)
    {
        c.Disc(x, y, 30, Col.Ink);
        c.Disc(x, y, 26, Col.Paper);
        var figure = figures.Get(hero);
        // The clip has to end with Restore, or everything drawn later would be cut to this small
        // circle.
        c.Save();
        using (var clip = new SKRoundRect(Draw.Around(x, y, 52), 26)) c.ClipRoundRect(clip, antialias: true);
        // A fixed time gives a still picture. The skeleton is the one that Figures hands to
        // everybody, so this overwrites its pose, and other users must set theirs again before
        // drawing.
        figure.Apply(Figures.Find(figure, "idle_1"), 0.1f, loop: true);
        figure.Draw(c, x - 4.5f, y + 74, 0.27f);
        c.Restore();
    }
}
