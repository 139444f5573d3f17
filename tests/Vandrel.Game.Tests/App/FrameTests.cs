/*
 * Puts a command that throws into the UI's queue and runs frames through Main. A platform that
 * isn't strict logs the error and carries on, while a strict one lets it out to the caller.
 */
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

public sealed class FrameTests
{
    sealed class Broken : UiCommand
    {
        public const string CRY = "This command is broken";
        public override void Apply(Simulator sim) => throw new InvalidOperationException(CRY);
    }

    [Fact]
    public void An_error_is_told_once_and_the_frame_goes_on()
    {
        var lines = new List<string>();
        void Listen(string line)
        {
            if (line.Contains(Broken.CRY)) lines.Add(line);
        }
        // Log.Written is static, so the listener is taken off again below.
        Log.Written += Listen;
        var main = new Main(new QuietPlatform { isStrict = false });
        for (var i = 0; i < 5; i++)
        {
            main.uiManager.commands.Add(new Broken());
            main.Update(0.1f, new InputFrame());
        }
        Log.Written -= Listen;
        Assert.Single(lines);
        // Five frames of 0.1 seconds count in full although each one met the error, which was
        // logged only once.
        Assert.Equal(0.5, TimeSpan.FromTicks(main.sim.profile.stats.lifeTimeInTicks).TotalSeconds, 3);
        Assert.True(main.sim.lastOfflineEarnedTime < DateTime.MaxValue);
    }

    [Fact]
    public void Tests_hear_of_every_error()
    {
        var main = new Main(new QuietPlatform());
        main.uiManager.commands.Add(new Broken());
        Assert.Throws<InvalidOperationException>(() => main.Update(0.1f, new InputFrame()));
    }
}
