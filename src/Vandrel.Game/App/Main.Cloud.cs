using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>What the service knows of the player, and the pay for the time away.</summary>
public sealed partial class Main
{
    const float RETRY_PERIOD = 30;

    Task<(float absence, OfflineEarnings earnings)>? offlineRun;

    /// <summary>A copy of the game fights through the missed time. Until it is back, the game waits.</summary>
    public bool isCatchingUp => offlineRun != null;

    /// <summary>Up to now, nobody has looked how long the game was away. That waits until the time is known.</summary>
    bool isAbsenceUnpaid;
    float retryTimer;

    /// <summary>Of the feasts that the service has listed. The game may stay open for longer.</summary>
    int calendarYear;

    void InitPlayfab() => playfab.Login(() => playfab.checkForPlayfabData = playfab.HaveLoggedIn());

    void UpdateCloud()
    {
        playfab.Update(dt);
        if (playfab.checkForPlayfabData)
        {
            playfab.checkForPlayfabData = false;
            CheckPlayfabData();
        }
        if (playfab.HaveLoggedIn() && !(isAbsenceUnpaid && !playfab.trustedTime.IsReady())) retryTimer = 0;
        else if ((retryTimer += dt) > RETRY_PERIOD)
        {
            retryTimer = 0;
            if (playfab.HaveLoggedIn()) playfab.GetTime();
            else InitPlayfab();
        }
        if (playfab.trustedTime.IsReady()) UpdateCalendar(playfab.trustedTime.Get().Year);
    }

    void UpdateCalendar(int year)
    {
        if (calendarYear != 0 && year != calendarYear) playfab.AskTitleData();
        calendarYear = year;
    }

    void CheckPlayfabData()
    {
        playfab.AskTitleData();
        playfab.AskPlayerData(OnPlayerData);
        playfab.AskTitleNews(mailbox.OnNews);
    }

    void OnPlayerData(bool isSuccess, SaveData? save, RewardData? reward)
    {
        if (save != null && !IsOlder(save.gameVersion, Cheats.lastVersionToClearSave)) OnCloudSave(save);
        if (isSuccess) mailbox.OnReward(reward, sim);
        isAbsenceUnpaid = true;
        if (!playfab.trustedTime.IsReady()) playfab.GetTime();
    }

    void OnCloudSave(SaveData save)
    {
        if (IsOlder(Cheats.version, save.gameVersion))
        {
            playfab.haveReceivedSaveDataFromFutureVersion = true;
            Log.Write("Playfab: the save data we got was from a new version. It will not be loaded. Playfab data shall not be overwritten");
            return;
        }
        if (IsOlder(save.gameVersion, Cheats.version))
        {
            saves.cloudSaveMustBeBackedUp = true;
            saves.BackupCloudSave();
        }
        if (sim.profile.stats.lifeTimeInTicks >= save.playerStatLifeTimeInTicks) return;
        try
        {
            LoadSim(Read(save));
        }
        catch (Exception error)
        {
            Log.Write($"The game that the service keeps can't be read: {error}");
            playfab.isCloudSaveUnreadable = true;
        }
    }

    static bool IsOlder(string? version, string? than) => Version.TryParse(version, out var a) && Version.TryParse(than, out var b) && a < b;

    // ---------------------------------------------------------------- offline earnings

    void UpdateOfflineEarnings()
    {
        if (offlineRun is { IsCompleted: true } done)
        {
            offlineRun = null;
            var (absence, earnings) = done.GetAwaiter().GetResult();
            Pay(absence, earnings);
        }
        else if (offlineRun == null && isAbsenceUnpaid && playfab.trustedTime.IsReady())
        {
            isAbsenceUnpaid = false;
            EarnOffline(playfab.trustedTime.Get());
        }
    }

    /// <summary>Time is paid at most once: a clock that was set back leaves the paid time where it is.</summary>
    void EarnOffline(DateTime now)
    {
        if (!sim.hasEverHadPlayfabTime || sim.lastOfflineEarnedTime == DateTime.MinValue)
        {
            sim.lastOfflineEarnedTime = now;
            return;
        }
        var absence = (float)(now - sim.lastOfflineEarnedTime).TotalSeconds;
        if (absence <= 0) return;
        if (!Simulator.IsAbsencePaid(absence))
        {
            Pay(absence, null);
            return;
        }
        // The copy gets a text, so that the two games share nothing.
        var text = SaveText.Write(sim);
        var resting = new RestingHost(now, playfab.titleData);
        offlineRun = Task.Run(() => (absence, SaveText.Read(text, resting, new Profile()).RunOffline(absence)));
    }

    void Pay(float absence, OfflineEarnings? earnings)
    {
        sim.EarnOffline(absence, earnings);
        sim.lastOfflineEarnedTime = sim.lastOfflineEarnedTime.AddSeconds(absence);
        if (earnings != null) TrySave();
    }
}
