/*
 * Moves the whole game by one frame and hands what the worlds earned to the player. Update applies
 * the waiting commands, then the parts that need a trusted clock, then each world through
 * UpdateWorld, which ends by moving the world's earned counters into the shared currencies.
 * Lasting bonuses are not worked out per frame: a change of gears or artifacts must call
 * OnGearsChanged or OnArtifactsChanged, which rebuild them and tell the worlds.
 * PrepareForCloseAndSave has to run before the closing save is written.
 */
namespace Vandrel.Simulation;

/// <summary>The step of the whole game.</summary>
public sealed partial class Simulator
{
    public const float MAX_STEP = 1;
    internal const int FRAMES_BETWEEN_OFFERS = 20;

    /// <param name="dt">Seconds since the last frame. A broken clock or a long sleep moves the game by <see cref="MAX_STEP"/> at most.</param>
    /// <param name="commands">All act now, in order, and leave the list.</param>
    public void Update(float dt, Taps? taps, List<UiCommand>? commands = null)
    {
        // NaN is caught first because Math.Clamp would pass it on, and it would spread into every
        // timer. A dt of 600 becomes 1, and -3 becomes 0.
        dt = float.IsNaN(dt) ? 0 : Math.Clamp(dt, 0, MAX_STEP);
        frameCount++;
        // Commands go before the worlds, so their effects already count in this frame.
        if (commands != null) Act(commands);
        foreach (var hero in allHeroes) hero.trinketEquipTimer = Math.Max(0, hero.trinketEquipTimer - dt);
        if (host.trustedNow is { } now)
        {
            // Without a trusted time none of these move, and lastSessionDate keeps the last
            // trusted moment.
            quests.Update(now);
            feasts.Update(now);
            rifts.Update(now);
            // Runs on frame counts 1, 21, 41 and so on. If the clock is missing at 21, offers wait
            // until 41.
            if (frameCount % FRAMES_BETWEEN_OFFERS == 1) offers.Update(now);
            lastSessionDate = now;
        }
        // Asked after feasts were updated and once for all worlds, so they share one answer within
        // a frame.
        var canCollectCandies = feasts.HasValidCandyCollectQuest();
        foreach (var world in allWorlds)
        {
            world.hasValidCandyQuest = world.canDropCandies = world.canDropChestCandies = canCollectCandies;
            UpdateWorld(world, dt, taps);
        }
    }

    void Act(List<UiCommand> commands)
    {
        // The count is read anew each round, so a command added to this list by another still runs
        // in this frame. If one throws, those behind it stay for the next Update.
        while (commands.Count > 0)
        {
            // It leaves first: one that fails must not be tried again in every frame.
            var command = commands[0];
            commands.RemoveAt(0);
            command.Apply(this);
        }
    }

    void UpdateWorld(World world, float dt, Taps? taps)
    {
        world.lastUsedMerchantItemDuration += dt;
        // Checked before the world moves, so the frame in which the battle ends still counts.
        if (world == worldStandard && world.activeChallenge.state == Challenge.State.ACTION && !world.IsRaining()) prestigeRunTimer += dt;
        // Only the active world gets taps. When it is paused or its field is hidden it falls to
        // the second branch: it goes on untapped if its challenge updates in the background, and
        // otherwise stands still.
        if (world == activeWorld && !isActiveWorldPaused && !host.isFieldHidden) world.Update(dt, taps);
        else if (world.activeChallenge.doesUpdateInBg) world.Update(dt, null);

        // Goes backwards so that RemoveAt shifts only items already visited. Items that can't act
        // yet stay in the list and are tried again next frame.
        for (var i = world.merchantItemsToEvaluate.Count - 1; i >= 0; i--)
        {
            var item = world.merchantItemsToEvaluate[i];
            // An item acts on the battle that is shown, and it was bought for this one.
            if (world != activeWorld || !item.CanEvaulate(world)) continue;
            item.Apply(this);
            world.lastUsedMerchantItemDuration = 0;
            world.merchantItemsToEvaluate.RemoveAt(i);
        }
        // Comes after the battle and the items, so whatever they added to the counters is paid in
        // the same frame.
        TakeEarnings(world);
        if (quests.dailyQuest != null) world.ReportDeeds(quests.dailyQuest);
    }

    /// <summary>What was earned in a battle becomes the player's.</summary>
    void TakeEarnings(World world)
    {
        // Take gets the field itself by ref and has to leave it empty, or the next frame would pay
        // the same amount again.
        mythstones.Increment(World.Take(ref world.earnedMythstone));
        credits.Increment(World.Take(ref world.earnedCredit));
        scraps.Increment(World.Take(ref world.earnedScrap));
        tokens.Increment(World.Take(ref world.earnedToken));
        aeons.Increment(World.Take(ref world.earnedAeon));
        candies.Increment(World.Take(ref world.earnedCandy));
        feasts.AddCappedCandies(World.Take(ref world.earnedCandyCapped));
        rifts.riftQuestDustCollected += World.Take(ref world.earnedRiftPoints);
        trinkets.numTrinketPacks += World.Take(ref world.earnedTrinketBoxes);
        var unlock = world.earnedUnlock;
        // Cleared before the reward is given, so a reward that throws is not given again in the
        // next frame.
        world.earnedUnlock = null;
        if (unlock == null) return;
        unlock.GiveReward(this);
        rifts.RecalculateUnlockedCursedRiftSlots();
    }

    // ---------------------------------------------------------------- lasting bonuses

    public void UpdateUniversalTotalBonus()
    {
        // Gear bonuses are added with +=, so both totals must start afresh, or each call would
        // count every gear once more.
        universalTotalBonus.Init();
        universalTotalBonusRift.Init();
        // Artifacts go before the common bonuses, which read gearAddMultiplierFactor from the same
        // object. The rift total gets charms instead of artifacts, and gets them last, so a charm
        // can't change how gears were multiplied.
        artifactsManager.ApplyEffects(universalTotalBonus);
        UpdateCommonBonuses(universalTotalBonus);
        UpdateCommonBonuses(universalTotalBonusRift);
        charms.UpdateCharmBonuses(universalTotalBonusRift);
        foreach (var world in allWorlds)
        {
            // Worlds are told only when both totals are complete; otherwise they could work with
            // half-built numbers.
            world.OnUniversalBonusChanged();
            world.autoUpgradeMilestones = artifactsManager.DoesBuyMilestones();
        }
    }

    void UpdateCommonBonuses(UniversalTotalBonus bonus)
    {
        // A locked mine leaves the factor at the value Init gave it.
        if (mines.mineScrap.unlocked) bonus.mineGoldFactor = mines.mineScrap.GetGoldFactor();
        if (mines.mineToken.unlocked) (bonus.mineDamageFactor, bonus.mineHealthFactor) = (mines.mineToken.GetDamageFactor(), mines.mineToken.GetHealthFactor());
        // A negative factor counts as 0, so it can't weaken gears. With a factor of 0.5, a gear of
        // 20 percent adds 20 * 0.01 * 1.5 = 0.3.
        var more = 1 + Math.Max(0, bonus.gearAddMultiplierFactor);
        foreach (var gear in boughtGears)
        {
            var add = gear.GetUniversalBonusPercent(0) * 0.01 * more;
            switch (gear.data.universalBonusType)
            {
                case GearData.UniversalBonusType.GOLD: bonus.gearGoldFactor += add; break;
                case GearData.UniversalBonusType.HEALTH: bonus.gearHealthFactor += add; break;
                case GearData.UniversalBonusType.DAMAGE: bonus.gearDamageFactor += add; break;
                default: throw new NotImplementedException($"No bonus {gear.data.universalBonusType}");
            }
        }
    }

    public void OnGearsChanged()
    {
        // Totals first, because the worlds' own gear handling may read them.
        UpdateUniversalTotalBonus();
        foreach (var world in allWorlds) world.OnGearsChanged();
    }

    /// <summary>
    /// Artifacts feed the same totals as gears, so worlds get the gear notice too.
    /// </summary>
    public void OnArtifactsChanged() => OnGearsChanged();

    internal void OnArtifactCrafted()
    {
        OnArtifactsChanged();
        activeWorld.shouldSave = true;
        tutorial.PressedCraftArtifact();
        // Reported after crafting, so the statistics receive the totals with the new artifact in
        // them.
        profile.stats.OnArtifactCraft(artifactsManager.TotalArtifactsLevel, artifactsManager.GetTotalAmountOfArtifacts());
    }

    // ---------------------------------------------------------------- closing

    /// <summary>Collects what lies on the field and ends celebrations, so that the save holds all of it.</summary>
    public void PrepareForCloseAndSave()
    {
        foreach (var world in allWorlds)
        {
            // Drops must be collected before TakeEarnings, or their worth would stay in the
            // world's counters. This loop finishes for all worlds before the next one resets any.
            world.CollectDropsImmidiately();
            TakeEarnings(world);
        }
        foreach (var world in allWorlds)
        {
            if (!world.isRainingGlory) continue;
            // Rift and crusade need their own closing step before the reset; other modes go
            // straight to ResetPrestige.
            if (world.gameMode == GameMode.RIFT) world.OnRainGloryComplete();
            else if (world.gameMode == GameMode.CRUSADE) world.SetupNextChallenge();
            world.ResetPrestige();
        }
    }

    // ---------------------------------------------------------------- what waits for the program

    public void ClearSounds()
    {
        foreach (var world in allWorlds) world.sounds.Clear();
    }

    /// <summary>For whoever lets a game run without listening to it.</summary>
    public void ClearOutput()
    {
        ClearSounds();
        // Events still waiting here, such as skin purchases, are dropped, so don't call it for a
        // game whose events should be sent.
        outbox.Clear();
    }
}
