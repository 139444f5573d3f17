/*
 * Tests PlayfabManager on top of a LocalBackend that reads title data from JSON files in a
 * temporary folder, keeps the player's save in account and takes its clock from now. Answers
 * arrive while Update runs, so a test asks, calls Wait to let simulated seconds pass, and only
 * then looks at the result. xUnit makes a new instance for each test case, so folder, clock and
 * backend aren't shared, and Dispose removes the folder.
 */
using System.Globalization;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

public sealed class PlayfabManagerTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("title").FullName;
    readonly Preferences account = new(null);
    readonly LocalBackend backend;
    readonly PlayfabManager playfab;
    DateTime now = new(2026, 12, 24, 18, 0, 0, DateTimeKind.Utc);

    public PlayfabManagerTests()
    {
        // The clock is a lambda that reads the field at each call, so a test moves the time by
        // assigning now.
        backend = new LocalBackend(account, folder, () => now);
        playfab = new PlayfabManager(backend, new Preferences(null), PlayfabManager.CreateCustomId());
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    void Wait(float seconds = 1)
    {
        // Small steps let a delayed answer arrive between two updates: 0.2 s make two of them.
        for (; seconds > 0; seconds -= 0.1f) playfab.Update(0.1f);
    }

    /// <summary>
    /// Files from earlier calls stay in the folder, so a second call replaces just the ones it
    /// names.
    /// </summary>
    TitleData Ask(params (string key, string text)[] files)
    {
        foreach (var (key, text) in files) File.WriteAllText(Path.Combine(folder, key + ".json"), text);
        playfab.AskTitleData();
        Wait();
        return playfab.titleData;
    }

    [Fact]
    public void Wrong_title_data_costs_only_the_entry_that_is_wrong()
    {
        // German takes the point for a group separator and would read "7.5" as 75, so this catches
        // parsing that depends on the culture.
        CultureInfo.CurrentCulture = new CultureInfo("de-DE");
        var builtIn = new TitleData();
        var data = Ask(
            ("config_v2", """{"freeCreditsAmount":7.5,"offlineEarningsFactor":"lots","goblinChestAppear":-1,"freeLootpackPeriod":1e99,"gearLevelUpgradeChances":[1],"unheardOf":3}"""),
            ("eDamageTakenFromHeroes", "0.5"),
            ("halloweenOfferConfig", """{"startDate":"soon"}"""),
            ("eventsInfo", """{"events":{"secondAnniversary":{"startDateSerialized":"2026-12-24T00:00:00","durationHours":48,"events":{"freeGems":{"waitFromStartHours":24}}}}}"""),
            ("patchnotes", "[null]"));
        Assert.Equal((7.5, 0.5), (data.freeCreditsAmount, data.extraDamageTakenFromHeroes));
        // Text instead of a number, a negative number and 1e99 each fall back to the built-in
        // value, while the good 7.5 beside them counts.
        Assert.Equal((builtIn.offlineEarningsFactor, builtIn.goblinChestAppear, builtIn.freeLootpackPeriod),
            (data.offlineEarningsFactor, data.goblinChestAppear, data.freeLootpackPeriod));
        Assert.Equal(builtIn.gearLevelUpgradeChances, data.gearLevelUpgradeChances);
        Assert.Null(data.halloweenOfferConfig);
        Assert.Empty(playfab.patchNotes);
        var gift = data.eventsInfo.GetInternalEventConfig("secondAnniversary", "freeGems")!;
        // The event starts on the 24th at midnight. The gift waits 24 hours, so it starts on the
        // 25th, and it ends with the event after 48 hours, on the 26th.
        Assert.Equal((new DateTime(2026, 12, 25), new DateTime(2026, 12, 26)), (gift.startDate, gift.endDate));
        // A broken answer leaves what is known.
        Assert.Equal(7.5, Ask(("config_v2", "{")).freeCreditsAmount);
        // Gear has six levels.
        Assert.Equal(builtIn.gearLevelUpgradeChances, Ask(("config_v2", """{"gearLevelUpgradeChances":[1,1,1,1,1,1]}""")).gearLevelUpgradeChances);
    }

    [Fact]
    public void An_older_save_never_arrives_last()
    {
        playfab.AskPlayerData((_, _, _) => { });
        Wait();
        backend.delay = 0.5f;
        var kept = new List<string>();
        // The saves come at 0, 0.2 and 0.4 s, while the first is under way until 0.5 s. "third"
        // takes the place of the waiting "second", whose callback is therefore never called.
        foreach (var save in (string[])["first", "second", "third"])
        {
            playfab.Save(save, () => kept.Add(save));
            Wait(0.2f);
        }
        Wait(2);
        Assert.Equal("third", account.GetString("save"));
        Assert.Equal(["first", "third"], kept);
    }

    [Fact]
    public void Everybody_who_waits_for_the_time_gets_one_answer()
    {
        var answers = new List<bool>();
        backend.isFailing = true;
        for (var i = 0; i < 3; i++) playfab.GetTime((isSuccess, _) => answers.Add(isSuccess));
        Wait();
        // Each caller hears of the failure exactly once, and a failed answer must not make the
        // time ready.
        Assert.Equal([false, false, false], answers);
        Assert.False(playfab.trustedTime.IsReady());
        backend.isFailing = false;
        // A failure isn't final: another Refresh asks again and gets the time.
        playfab.trustedTime.Refresh();
        Wait();
        Assert.Equal(now, playfab.trustedTime.Get());
    }

    /// <summary>Hours by which the clock moves, and by which the time does.</summary>
    [Theory]
    [InlineData(5, 5)]
    [InlineData(-5, 0)]
    [InlineData(-5, 0, 2, 2)]
    [InlineData(-5, 0, 5, 0, 3, 3)]
    [InlineData(-5, 0, 6, 1)]
    [InlineData(600000, 600000, -600000, 0, 8, 8)]
    [InlineData(40000, 40000, -40000, 0, -170000, 0, 170003, 3)]
    public void Time_never_runs_backwards_and_never_stops_for_good(params int[] hours)
    {
        var time = Ask();
        for (var i = 0; i < hours.Length; i += 2)
        {
            // After -5 the time stands still. A following +2 leaves the clock 3 hours behind the
            // start, yet the time moves on by 2. A following +6 puts the clock 1 hour ahead, and
            // the time moves by 1 to meet it.
            now = now.AddHours(hours[i]);
            var next = Ask();
            Assert.Equal(hours[i + 1], (next - time).TotalHours, 3);
            time = next;
        }

        DateTime Ask()
        {
            playfab.trustedTime.Refresh();
            Wait();
            return playfab.trustedTime.Get();
        }
    }

    /// <summary>
    /// Dates count, not hours. It is 18:00 on the 24th: something bought on the 23rd at 23:59 is
    /// available again after one day, while the 18th plus seven days is the 25th and still to come.
    /// </summary>
    [Theory]
    [InlineData("2026-12-23 23:59", 1, true)]
    [InlineData("2026-12-24 00:00", 1, false)]
    [InlineData("2026-12-17 12:00", 7, true)]
    [InlineData("2026-12-18 00:00", 7, false)]
    public void Calendar_days_begin_at_midnight(string bought, int days, bool isAvailable) =>
        Assert.Equal(isAvailable, TrustedTime.IsCalenderEventAvailable(DateTime.Parse(bought, CultureInfo.InvariantCulture), now, days));
}
