/*
 * Moves a clock by hand to see when Cache disposes what it has dropped, and checks that a failed
 * Add leaves the key free for another try.
 */
namespace Vandrel.Engine.Tests;

public sealed class CacheTests
{
    sealed class Thing : IDisposable
    {
        public bool isGone { get; private set; }
        public void Dispose() => isGone = true;
    }

    [Fact]
    public void What_goes_lives_on_for_those_who_just_found_it()
    {
        long now = 0;
        // The clock reads the captured variable, so assigning now moves the time without waiting.
        var cache = new Cache<int, Thing>(0, clock: () => now);
        cache.Add(1, static () => new Thing());
        now = 250;
        Assert.True(cache.TryGet(1, out var found));
        now = 260;
        cache.Add(2, static () => new Thing());
        Assert.False(cache.TryGet(1, out _));
        now = 520;
        cache.Add(3, static () => new Thing());
        // The thing was found at 250 and was out of the cache by 260. It is still whole at 520,
        // and the Add at 800 finds it disposed.
        Assert.False(found.isGone);
        now = 800;
        cache.Add(4, static () => new Thing());
        Assert.True(found.isGone);
    }

    [Fact]
    public void What_could_not_be_made_is_tried_again()
    {
        var cache = new Cache<int, Thing>(60);
        Assert.Throws<IOException>(() => cache.Add(1, static () => throw new IOException()));
        Assert.NotNull(cache.Add(1, static () => new Thing()));
    }
}
