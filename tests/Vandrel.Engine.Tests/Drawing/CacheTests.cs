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
        var cache = new Cache<int, Thing>(0);
        var found = cache.Add(1, static () => new Thing());
        Thread.Sleep(300);
        cache.Add(2, static () => new Thing());
        Assert.False(cache.TryGet(1, out _));
        Thread.Sleep(300);
        cache.Add(3, static () => new Thing());
        Assert.False(found.isGone);
        cache.Clear();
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
