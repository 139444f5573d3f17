/*
 * Holds the settings to the save format in both directions: fields flipped by reflection must come
 * back from a reload, JSON with some names missing must fall back to the starting values, and a
 * language number must map to a language and back to the number that is written.
 */
namespace Vandrel.Simulation.Tests;

public sealed class SettingsTests
{
    [Fact]
    public void Whatever_is_declared_is_saved()
    {
        foreach (var setting in typeof(Settings).GetFields())
        {
            var game = TestGame.New();
            setting.SetValue(game.sim.settings, !(bool)setting.GetValue(game.sim.settings)!);
            Assert.Equal(game.sim.settings, game.Reload().sim.settings);
            // A fresh game must differ after the flip, or else an equality that ignored this field
            // would let the check above pass.
            Assert.NotEqual(game.sim.settings, TestGame.New().sim.settings);
        }
    }

    [Fact]
    public void Older_saves_keep_their_names_and_what_they_lack_stays_as_it_begins()
    {
        // The scd value is a string here, yet parsing goes through and the save written from it
        // holds false.
        var save = SaveText.Parse("""{"soundsMute":true,"snot":true,"scd":"?","compassDisabled":true}""");
        Assert.Equal(new Settings { setSoundsMute = true, scientificNotation = true, compassDisabled = true, appNeverSleep = false }, save.settings);
        var text = SaveText.Write(save);
        Assert.All(["prefers30Fps", "musicMute", "voicesMute", "skillOneTapUpgrade", "sleep", "scd"], name => Assert.Contains($"\"{name}\":false", text));
        Assert.All(["compassDisabled", "soundsMute", "snot"], name => Assert.Contains($"\"{name}\":true", text));
    }

    [Theory]
    [InlineData(0, null, 0)]
    [InlineData(1, Language.EN, 1)]
    [InlineData(11, Language.KR, 11)]
    [InlineData(12, Language.EN, 1)]
    [InlineData(-1, Language.EN, 1)]
    public void A_language_is_kept_by_its_number(int stored, Language? language, int kept)
    {
        var save = SaveText.Parse(SaveText.Write(TestGame.New().sim));
        save.languageSelected = stored;
        var sim = SaveText.Read(SaveText.Write(save), new RestingHost(new DateTime(2026, 3, 1), new TitleData()), new Profile());
        Assert.Equal(language, sim.settings.language);
        Assert.Equal(kept, SaveLoadManager.GenerateSaveData(sim).languageSelected);
    }
}
