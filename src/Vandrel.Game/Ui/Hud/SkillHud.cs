/*
 * Draws the skill buttons and the ring under the fight and turns clicks into commands.
 * SkillHud.Refresh has the active world fill one reused parameter object, places the row, decides
 * how many buttons appear and lets Show set them one by one. A click doesn't activate the skill
 * itself: it leaves a UiCommandSkill in ui.command. RingHud feeds the current ring to PanelRing
 * and starts its flashes and shakes from the ring's flags. Both keep their last picture when
 * isRunOver is set.
 */
using System.Numerics;
using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>The row of skill buttons under the fight.</summary>
public sealed class SkillHud : Display
{
    const int SLOTS = 5;
    const float PITCH = 146;

    /// <summary>Without a ring at its left the row moves towards the middle.</summary>
    static readonly Vector2 besideRing = new(394, 328), alone = new(285, 328);

    readonly Element root, buttonSkillsParent, noteParent;
    readonly TabNote note = new();
    readonly HeroSkillInstanceParams heroSkillInstanceParams = new();

    public readonly ButtonSkillAnim[] buttonSkillAnims;

    public SkillHud(UiManager ui) : base(ui)
    {
        buttonSkillAnims = [.. Enumerable.Range(0, SLOTS).Select(i => new ButtonSkillAnim
        {
            anchor = new(0.5f, 0.5f), sizeDelta = new(ButtonSkillAnim.SIZE), anchoredPosition = new(i * PITCH, 0),
        })];
        ui.canvas.Add(root = new Element
        {
            layer = Layer.DISPLAY,
            Children =
            [
                buttonSkillsParent = new Element { anchor = Vector2.Zero, Children = buttonSkillAnims },
            ],
        });
        // Before the mission, which stands there, too.
        ui.canvas.Add(noteParent = new Element
        {
            layer = Layer.DISPLAY + 1, anchor = Vector2.Zero, anchoredPosition = new(0, besideRing.Y + ButtonSkillAnim.SIZE / 2), Children = [note],
        });
        for (var i = 0; i < SLOTS; i++)
        {
            // The handlers need a copy of their own: a for loop has a single variable, which would
            // be 5 for all of them by the time of a click.
            var slot = i;
            buttonSkillAnims[i].gameButton.onClick = () => OnClickedButtonSkill(slot);
            buttonSkillAnims[i].gameButton.onRefused = () => OnRefused(slot);
        }
    }

    /// <summary>A free place tells who it is for.</summary>
    void OnRefused(int slot)
    {
        // The hint appears only over a locked place and only in the standard world. Its x is the
        // row's own offset plus the slot's, because the note isn't a child of the row.
        if (buttonSkillAnims[slot].state == ButtonSkillAnim.State.LOCKED && activeWorld == sim.worldStandard)
            note.Show(LM.Get("UI_HEROES_GET_NEW"), buttonSkillsParent.anchoredPosition.X + slot * PITCH);
    }

    void OnClickedButtonSkill(int slot)
    {
        // In the rain, or when the challenge is not in action, a click only gives the failing
        // sound and leaves no command.
        if (activeWorld.IsRaining() || activeWorld.activeChallenge.state != Challenge.State.ACTION)
        {
            ui.AddUiSound("uiDefaultFailClick");
            return;
        }
        ui.command = new UiCommandSkill(slot);
        buttonSkillAnims[slot].PressedButton();
        ui.AddUiSound("uiActivateSkill");
    }

    public override void Refresh(float dt)
    {
        if (isRunOver) return;
        root.active = noteParent.active = !ui.IsUiCoveringGame() && !ui.menu.hub && sim.tutorial.ShouldShowRingUi();
        // While hidden, nothing is read from the world, so the buttons keep old values until the
        // row returns.
        if (!root.active) return;
        var param = heroSkillInstanceParams;
        // The object is reused between calls, so it must be emptied before the world fills it.
        param.Clear();
        activeWorld.FillHeroSkillParams(param);
        buttonSkillsParent.anchoredPosition = activeWorld.totem != null ? besideRing : alone;
        // Places without a hero count, too: 2 heroes where 4 are allowed give 4 buttons, the last
        // 2 locked. The loop stops at SLOTS even if the count is higher.
        var count = param.skillTypes.Count > 0 && sim.tutorial.ShouldShowSkillButtons()
            ? Math.Max(activeWorld.heroes.Count, activeWorld.activeChallenge.numHeroesMax) : 0;
        for (var i = 0; i < SLOTS; i++)
        {
            var button = buttonSkillAnims[i];
            button.active = i < count;
            if (button.active) Show(button, param, i);
        }
    }

    void Show(ButtonSkillAnim button, HeroSkillInstanceParams param, int i)
    {
        // The lists in param run parallel to activeWorld.heroes, so one index serves them all;
        // past the end of skillTypes a place is free and must not be read.
        if (i >= param.skillTypes.Count)
        {
            button.SetState(ButtonSkillAnim.ButtonStateArguments.Locked);
            // NaN stands for no ratios, which a 0 could not, being a ratio itself.
            button.autoActive = (float.NaN, float.NaN);
            button.gameButton.interactable = false;
            return;
        }
        button.SetHero(activeWorld.heroes[i].GetData().GetDataBase());
        button.isToggling = param.isSkillToggling[i];
        // The second cooldowns show only when the setting is on and the hero isn't waiting to be
        // revived.
        button.autoActive = sim.settings.secondaryCdUi && param.heroReviveTimes[i] <= 0 ? (param.cooldownRatios1[i], param.cooldownRatios2[i])
            : (float.NaN, float.NaN);
        button.SetState(new(false, param.isSkillActives[i], param.canActivateSkills[i], param.isSkillTogglable[i],
            param.heroRechargeBuffs[i], param.heroStunnedBuffs[i], param.heroSilencedBuffs[i], param.heroReviveTimes[i], param.heroReviveTimeMaxes[i],
            param.cooldownRatios[i], param.cooldownMaxes[i]));
        // A stunned or silenced hero's button refuses clicks even when the skill could otherwise
        // be activated.
        button.gameButton.interactable = param.canActivateSkills[i] && !param.heroStunnedBuffs[i] && !param.heroSilencedBuffs[i];
    }
}

/// <summary>The player's ring beside the heroes' skills.</summary>
public sealed class RingHud : Display
{
    public readonly PanelRing panelRing;

    public RingHud(UiManager ui) : base(ui) => ui.canvas.Add(panelRing = new PanelRing { layer = Layer.DISPLAY });

    public override void Refresh(float dt)
    {
        if (isRunOver) return;
        panelRing.active = !ui.IsUiCoveringGame() && !ui.menu.hub && activeWorld.totem != null && sim.tutorial.ShouldShowRingUi();
        // The panel is checked before the totem is used, because active also implies that there is
        // one.
        if (!panelRing.active) return;
        var ring = activeWorld.totem!;
        panelRing.Show(ring, dt);
        var spine = panelRing.ringSpine;
        // Called for other rings as well, with false, so that the smoke goes out when the fire
        // ring is changed for another.
        spine.PlayEffectOverheat(ring is TotemFire { isOverHeated: true });
        var tilt = 0;
        // The thunderbolt is tested first, so that it gets the big flash and a tilt of 3 even if
        // hasJustFired is set, too.
        if (ring is TotemLightning { hasJustFiredThunder: true })
        {
            spine.PlayEffectLightningBig();
            tilt = 3;
        }
        else if (ring.hasJustFired && ring is TotemLightning or TotemFire)
        {
            if (ring is TotemFire) spine.PlayEffectFire();
            else spine.PlayEffectLightning();
            tilt = 1;
        }
        // On the unlock reward page the flashes still play, but the ring doesn't shake.
        if (tilt > 0 && ui.state != UiState.MODE_UNLOCK_REWARD) panelRing.TiltRing(tilt);
    }
}
