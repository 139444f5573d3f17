using System.Text.Json;

namespace Vandrel.Simulation.Tests;

// Saves hold the language and the number notation, which all games share.
[Collection(nameof(TextTests))]
public sealed class SaveReaderTests
{
    static readonly Lazy<TestGame> late = new(static () =>
    {
        var game = TestGame.New();
        for (var minutes = 0; minutes < 600 && game.sim.worldStandard.GetStageNumber() < 60; minutes += 10) game.Play(600);
        Assert.True(game.sim.worldStandard.GetStageNumber() >= 60, game.GetResult());
        return game;
    });

    [Fact]
    public void Save_load_save_gives_the_same_text()
    {
        var fresh = new Simulator(new RestingHost(new DateTime(2026, 3, 1), new TitleData()), new Profile());
        fresh.InitZero();
        foreach (var sim in new[] { fresh, late.Value.sim })
        {
            var text = SaveText.Write(sim);
            Assert.Equal(text, SaveText.Write(SaveText.Read(text, sim.host, new Profile())));
        }
    }

    [Fact]
    public void A_damaged_save_never_breaks_the_game()
    {
        var (text, host) = (SaveText.Write(late.Value.sim), late.Value.host);
        Parallel.For(0, 1000, seed =>
        {
            var random = new Random(seed);
            var damaged = text;
            for (var wounds = random.Next(1, 4); wounds > 0; wounds--)
            {
                var (at, length) = (random.Next(damaged.Length), random.Next(1, 12));
                damaged = random.Next(8) switch
                {
                    0 => damaged[..at],
                    < 4 => damaged.Remove(at, Math.Min(length, damaged.Length - at)),
                    _ => damaged.Remove(at, 1).Insert(at, ((char)(damaged[at] ^ 1 << random.Next(7))).ToString()),
                };
            }
            Simulator sim;
            try
            {
                sim = SaveText.Read(damaged, new RestingHost(host.deviceNow, new TitleData()), new Profile());
            }
            catch (JsonException)
            {
                return;
            }
            for (var time = 0f; time < 60; time += 0.1f)
            {
                sim.Update(0.1f, null);
                sim.ClearSounds();
            }
            SaveText.Write(sim);
        });
    }
}
