/*
 * Sends one clip through a real mixer and measures the peak of mixed blocks before, during and
 * after it, so the path from event to output is tested by ear.
 */
using Vandrel.Engine.Audio;
using Vandrel.Simulation;

namespace Vandrel.Game.Tests;

public class BattleSoundsTests
{
    [Fact]
    public async Task A_blow_is_heard_until_its_owner_falls_silent()
    {
        var mixer = new Mixer();
        // Clips become available some time after construction, so the loop below polls ClipCount
        // first.
        var sounds = new BattleSounds(mixer, Path.Combine(AppContext.BaseDirectory, "assets", "sounds"));
        while (sounds.ClipCount("horatioAttacks") == 0) await Task.Delay(20, TestContext.Current.CancellationToken);
        Assert.Equal(0, Loudest());
        sounds.Update(0.1f, false, [new SoundEventSound(SoundType.GAMEPLAY, "HORATIO", false, 0, new SoundVariedSimple("horatioAttacks", 1))]);
        Assert.InRange(Loudest(), 0.01f, 1);
        sounds.CancelBy("HORATIO");
        // Each call mixes and discards one block, giving the fade five blocks to finish.
        for (var i = 0; i < 5; i++) Loudest();   // the end fades
        Assert.InRange(Loudest(), 0, 0.001f);

        float Loudest()
        {
            var block = new float[4800];
            mixer.Mix(block);
            return block.Max(Math.Abs);
        }
    }
}
