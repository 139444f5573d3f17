/*
 * Writes settings to a real file and opens it again with a new Preferences, as the next session
 * would. Besides the plain round trip it covers damaged files, which must be kept, and failed
 * writes, which must not harm the old file.
 */
using Vandrel.Game;

namespace Vandrel.Game.Tests;

public sealed class PreferencesTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("preferences").FullName;

    string file => Path.Combine(folder, "preferences.json");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Values_come_back_in_the_next_session()
    {
        var first = new Preferences(file);
        first.SetString("name", "Horatio \"the hair\" ✂\n");
        first.SetInt("stage", -7);
        first.FlushAndWait();
        var second = new Preferences(file);
        Assert.Equal("Horatio \"the hair\" ✂\n", second.GetString("name"));
        Assert.Equal(-7, second.GetInt("stage"));
        // The value is there but is text, so GetInt gives the fallback.
        Assert.Equal(3, second.GetInt("name", 3));
    }

    [Theory]
    [InlineData("")]
    [InlineData("{\"name\":\"Hor")]
    [InlineData("null")]
    [InlineData("[1,2]")]
    public void A_broken_file_is_kept_aside_and_the_game_starts(string broken)
    {
        // The second round breaks the file again, to show that the first copy set aside isn't
        // overwritten: two must be there at the end.
        for (var i = 0; i < 2; i++)
        {
            File.WriteAllText(file, broken);
            var preferences = new Preferences(file);
            Assert.False(preferences.Has("name"));
            preferences.SetString("name", "new");
            preferences.FlushAndWait();
        }
        Assert.Equal("new", new Preferences(file).GetString("name"));
        Assert.Equal(2, Directory.GetFiles(folder, "*.broken*").Count(f => File.ReadAllText(f) == broken));
    }

    [Fact]
    public void A_failed_write_leaves_the_old_file_and_tries_again()
    {
        var preferences = new Preferences(file);
        preferences.SetInt("stage", 1);
        preferences.FlushAndWait();
        // A directory with the name of the temporary file makes the write fail before the real
        // file is touched.
        Directory.CreateDirectory(file + ".new");
        preferences.SetInt("stage", 2);
        preferences.FlushAndWait();
        Assert.Equal(1, new Preferences(file).GetInt("stage"));
        Directory.Delete(file + ".new");
        // Nothing was set since the failure, so the value 2 must still have been waiting to be
        // written.
        preferences.FlushAndWait();
        Assert.Equal(2, new Preferences(file).GetInt("stage"));
    }
}
