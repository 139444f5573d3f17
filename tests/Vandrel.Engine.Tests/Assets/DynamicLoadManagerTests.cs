/*
 * Tests the bundle manager with the test class itself as the asset source, so a load ends only
 * when a test ends it. Hold asks for a bundle, and heard logs loads, unloads and callbacks in
 * order. Frame runs one round of the manager, then returns the log and empties it.
 */
namespace Vandrel.Engine.Tests;

public sealed class DynamicLoadManagerTests : IAssetSource
{
    readonly Dictionary<string, TaskCompletionSource> loading = [];
    readonly List<string> heard = [];
    readonly DynamicLoadManager manager;

    public DynamicLoadManagerTests() => manager = new(this);

    Task IAssetSource.Load(string bundleName)
    {
        heard.Add($"load {bundleName}");
        // The task stays pending until a test completes it through this dictionary.
        return (loading[bundleName] = new()).Task;
    }

    void IAssetSource.Unload(string bundleName) => heard.Add($"unload {bundleName}");

    void Hold(string bundle) => manager.GetPermanentReferenceToBundle(bundle, () => heard.Add(bundle));

    string Frame()
    {
        manager.UpdatePendingRequests();
        manager.UnloadUnusedBundles();
        var all = string.Join(", ", heard);
        heard.Clear();
        return all;
    }

    [Fact]
    public void A_bundle_is_loaded_once_and_lives_as_long_as_somebody_holds_it()
    {
        Hold("sam");
        Hold("sam");
        Assert.Equal("load sam", Frame());
        loading["sam"].SetResult();
        Assert.Equal("sam, sam", Frame());
        Hold("sam");
        Assert.Equal("sam", Frame());
        manager.RemovePermanentReferenceToBundle("sam");
        manager.RemovePermanentReferenceToBundle("sam");
        // Two of three holds are gone, so the last one still keeps the bundle.
        Assert.Equal("", Frame());
        manager.RemovePermanentReferenceToBundle("sam");
        // One release more than there were holds; it must cause no second unload.
        manager.RemovePermanentReferenceToBundle("sam");
        Assert.Equal("unload sam", Frame());
        Assert.Equal("", Frame());
        Hold("sam");
        Assert.Equal("load sam", Frame());
    }

    [Fact]
    public void Who_left_before_it_came_hears_nothing_and_keeps_nothing()
    {
        Hold("sam");
        manager.RemovePermanentReferenceToBundle("sam");
        Assert.Equal("load sam", Frame());
        loading["sam"].SetResult();
        Assert.Equal("unload sam", Frame());
    }

    [Fact]
    public void A_broken_bundle_keeps_nobody_waiting()
    {
        Hold("sam");
        // Hold has already started the load, so the task is there before the first Frame.
        loading["sam"].SetException(new InvalidDataException("broken"));
        Assert.Equal("load sam, sam", Frame());
    }
}
