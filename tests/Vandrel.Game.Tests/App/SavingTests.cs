/*
 * Plays whole games against a folder on disk, quits them, damages or swaps the files, and starts
 * again. Which copy was loaded shows in the save notice and in the life time, since each copy was
 * made after a known number of seconds. The save lies Base64-encoded under "save_data" in the file
 * at savePath, and account.json holds the service's copy. Most tests change files only after Quit,
 * so that the running game can't write over the change before Start reads it.
 */
using System.Text;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

public sealed class SavingTests
{
    /// <summary>Two saves lie on the disk, the older one as a copy.</summary>
    static PlayedGame StartPlayed() => new PlayedGame().Start().Fight(20).Quit().Start().Fight(20).Quit();

    /// <summary>
    /// Integer division drops the fraction, so 41.9 s read as 41. Most assertions therefore give a
    /// range instead of one number.
    /// </summary>
    static long GetLifeTime(PlayedGame game) => game.sim.profile.stats.lifeTimeInTicks / TimeSpan.TicksPerSecond;

    static string Encode(string text) => Convert.ToBase64String(Encoding.UTF8.GetBytes(text));

    /// <summary>
    /// Stores the text as it is and waits until it is on the disk, so the next Start finds it.
    /// Callers encode it themselves, which lets them store plain text too.
    /// </summary>
    static void SetSave(PlayedGame game, string text)
    {
        var preferences = new Preferences(game.savePath);
        preferences.SetString("save_data", text);
        preferences.FlushAndWait();
    }

    [Fact]
    public void Quitting_keeps_the_whole_game()
    {
        using var game = new PlayedGame().Start().Fight(100);
        var (stage, gold, time) = (game.adventure.activeChallenge.GetTotWave(), game.adventure.gold.amount, GetLifeTime(game));
        game.Quit();
        // Quitting may still earn some gold, so the larger of both amounts is the least that has
        // to come back.
        gold = Math.Max(gold, game.adventure.gold.amount);
        game.Start();
        // The restart is expected to count exactly one second of its own, which is taken off
        // before comparing.
        Assert.Equal((stage, time), (game.adventure.activeChallenge.GetTotWave(), GetLifeTime(game) - 1));
        Assert.InRange(game.adventure.gold.amount, gold, gold * 1.2 + 10);
        Assert.Equal(SaveNotice.NONE, game.main.saveNotice);
    }

    /// <summary>
    /// The first four harm the file itself: emptied, cut after 500 bytes, zeroed, deleted. The last
    /// three leave a readable file whose save is wrong: other text, JSON that breaks off, and JSON
    /// that is valid but null.
    /// </summary>
    public static readonly TheoryData<Action<PlayedGame>> damages = new(
        game => File.WriteAllText(game.savePath, ""),
        game => File.WriteAllBytes(game.savePath, File.ReadAllBytes(game.savePath)[..500]),
        game => File.WriteAllBytes(game.savePath, new byte[4096]),
        game => File.Delete(game.savePath),
        game => SetSave(game, "not even a save"),
        game => SetSave(game, Encode("{\"gameVersion\":\"3.0.0\",")),
        game => SetSave(game, Encode("null")));

    [Theory]
    [MemberData(nameof(damages))]
    public void A_damaged_save_gives_way_to_the_one_before(Action<PlayedGame> damage)
    {
        using var game = StartPlayed();
        // Without the second copy that the service holds.
        File.Delete(Path.Combine(game.folder, "account.json"));
        damage(game);
        // Has to be read before Start, which writes the file again. After File.Delete it is false,
        // and then no file put aside may turn up.
        var isLeft = File.Exists(game.savePath);
        game.Start();
        // Whatever is left of it is kept aside.
        Assert.Equal(isLeft, Directory.EnumerateFiles(game.folder).Any(static file => file.Contains("damaged") || file.Contains("broken")));
        Assert.Equal(SaveNotice.RESTORED, game.main.saveNotice);
        // The older copy was made after the first fight, so at least its 20 s must be there.
        Assert.InRange(GetLifeTime(game), 20, 45);
        // 50 s on top of at least 20 make 70, which shows that saving works again after the
        // rescue. The notice must be gone by the next start.
        game.Play(50).Quit().Start();
        Assert.Equal(SaveNotice.NONE, game.main.saveNotice);
        Assert.InRange(GetLifeTime(game), 70, 100);
    }

    [Fact]
    public void With_nothing_left_the_game_begins_anew_and_keeps_what_was_damaged()
    {
        using var game = StartPlayed();
        // This hits the save, its older copy and account.json alike, so no source is left to
        // restore from.
        foreach (var file in Directory.GetFiles(game.folder)) File.WriteAllText(file, "{{{");
        game.Start();
        Assert.Equal(SaveNotice.LOST, game.main.saveNotice);
        Assert.InRange(GetLifeTime(game), 0, 2);
        Assert.NotEmpty(Directory.GetFiles(game.folder, "*.broken*"));
        game.Play(10).Quit().Start();
        Assert.Equal(SaveNotice.NONE, game.main.saveNotice);
        Assert.InRange(GetLifeTime(game), 10, 15);
    }

    [Fact]
    public void A_full_disk_is_told_and_costs_nothing_once_there_is_room()
    {
        using var game = new PlayedGame().Start().Play(10);
        // Lets writes already under way finish, so the obstacle below meets only the save that
        // follows.
        game.main.platform.preferences.FlushAndWait();
        // A directory of this name stands in the way of the file that saving writes, so each
        // attempt fails until it is removed.
        Directory.CreateDirectory(game.savePath + ".new");
        game.main.OnFocus(false);
        game.Play(1);
        // Writing runs in real time beside the simulated game, hence up to 30 real seconds of
        // waiting instead of a fixed number of updates.
        Assert.True(SpinWait.SpinUntil(() => game.main.saveNotice == SaveNotice.FAILING, 30000));
        Directory.Delete(game.savePath + ".new");
        // The disk takes its time, while a game without a window is quick.
        Assert.True(SpinWait.SpinUntil(() => game.Play(1).main.saveNotice == SaveNotice.NONE, 30000));
        // The power goes out.
        game.Start();
        // There was no Quit before this start, so the 10 s can only come from a save that reached
        // the disk by itself.
        Assert.True(GetLifeTime(game) >= 10);
    }

    [Fact]
    public void The_services_copy_brings_a_lost_game_back()
    {
        using var game = StartPlayed();
        // The pattern takes the save with its copies but spares account.json, which must then
        // bring back both fights, 40 s or more.
        foreach (var file in Directory.GetFiles(game.folder, "preferences*")) File.Delete(file);
        game.Start();
        Assert.InRange(GetLifeTime(game), 40, 50);
    }

    /// <summary>Neither a copy that can't be read nor one of a newer version is written over, and neither stops the game from being saved here.</summary>
    [Theory]
    [InlineData("{\"gameVersion\":")]
    [InlineData("{\"gameVersion\":\"9.1.0\",\"playerStatLifeTimeInTicks\":990000000000}")]
    public void A_strange_copy_at_the_service_stays_as_it_is(string copy)
    {
        using var game = StartPlayed();
        var account = new Preferences(Path.Combine(game.folder, "account.json"));
        account.SetString("save", copy);
        account.FlushAndWait();
        game.Start().Play(100).Quit().Start();
        // 40 s from before and 100 s played here. The copy of version 9.1.0 holds 990000000000
        // ticks, which are 99000 s, so loading it would burst the range.
        Assert.InRange(GetLifeTime(game), 140, 150);
        Assert.Equal(copy, new Preferences(Path.Combine(game.folder, "account.json")).GetString("save"));
    }

    [Fact]
    public void A_hard_reset_begins_anew_for_good_and_keeps_the_old_game_aside()
    {
        using var game = StartPlayed().Start().Fight(60);
        var stage = game.adventure.activeChallenge.GetTotWave();
        // Gives the reset an earned achievement to clear.
        game.sim.profile.stats.EarnAchievement("PRESTIGE_1");
        game.main.HardReset();
        // They would pay again.
        Assert.DoesNotContain(game.sim.profile.stats.GetAchievementsDict(), static earned => earned.Value);
        Assert.True(game.adventure.activeChallenge.GetTotWave() < stage);
        // Another start proves that neither an older copy nor the service's one brings the old
        // game back.
        game.Play(5).Quit().Start().Play(5);
        Assert.True(game.adventure.activeChallenge.GetTotWave() < stage);
        Assert.Single(Directory.GetFiles(game.folder, "old-save-*"));
    }

    [Fact]
    public void A_save_of_a_newer_version_is_played_and_kept()
    {
        using var game = StartPlayed();
        var save = Encoding.UTF8.GetString(Convert.FromBase64String(new Preferences(game.savePath).GetString("save_data")));
        // The quotation marks belong to the search, so only a whole value equal to the version is
        // replaced and not a part of a longer text.
        var newer = Encode(save.Replace($"\"{Cheats.version}\"", "\"9.1.0\""));
        SetSave(game, newer);
        game.Start();
        Assert.InRange(GetLifeTime(game), 40, 50);
        game.Quit();
        // Quitting saves under "save_data" again, so the newer text must survive unchanged under a
        // key of its own.
        Assert.Equal(newer, new Preferences(game.savePath).GetString("migration_backup_save_data_0"));
    }
}
