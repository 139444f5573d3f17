using Vandrel.Engine;

namespace Vandrel.Engine.Tests;

public sealed class DynamicLoadManagerTests : IDisposable
{
    sealed record Sheet(string text);

    readonly string root = Directory.CreateTempSubdirectory("vandrel").FullName;
    readonly List<string> heard = [];
    readonly DynamicLoadManager manager;

    public DynamicLoadManagerTests()
    {
        Write("heroes/sam/sam.txt", "Sam");
        Write("heroes/sam/needs", "heroes/common\n");
        Write("heroes/common/hat.txt", "hat");
        Write("broken/bad.txt", "bad");
        Write("empty/picture.png", "");
        manager = new(new AssetFolders(root, new Dictionary<string, Func<string, object>>
        {
            [".txt"] = file => File.ReadAllText(file) is var t && t == "bad" ? throw new InvalidDataException("bad") : new Sheet(t),
        }));
        manager.SetPlaceholder(() => new Sheet("?"));
    }

    public void Dispose() => Directory.Delete(root, true);

    void Write(string file, string text)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(root, file))!);
        File.WriteAllText(Path.Combine(root, file), text);
    }

    void Settle()
    {
        for (int i = 0; manager.IsLoadingAssets(); i++)
        {
            Assert.True(i < 20000, "A request never ends.");
            manager.UpdatePendingRequests();
            Thread.Sleep(1);
        }
    }

    void Load(string bundle) =>
        manager.GetPermanentReferenceToBundle(bundle, () => manager.LoadAllAndGetAssetOfType<Sheet>(bundle, s => heard.Add(s!.text), false), false);

    [Fact]
    public void Whoever_waits_is_called_with_the_asset_or_its_placeholder()
    {
        string[] bundles = ["heroes/sam", "heroes/sam", "broken", "empty", "unknown"];
        foreach (string b in bundles) Load(b);
        Directory.Delete(Path.Combine(root, "heroes/common"), true);
        Settle();
        Assert.Equal(["?", "?", "?", "Sam", "Sam"], heard.Order());
    }

    [Fact]
    public void A_bundle_lives_as_long_as_somebody_holds_it()
    {
        Load("heroes/sam");
        Load("heroes/sam");
        Settle();
        manager.RemovePermanentReferenceToBundle("heroes/sam");
        manager.UnloadUnusedBundles();
        Assert.Contains("* heroes/sam\n\tIs Loaded: True\n\tReferences: 1\n\tDependencies: heroes/common, \n", manager.GetDebugInfo());

        bool atOnce = false;
        manager.GetPermanentReferenceToBundle("heroes/sam", () => atOnce = true, false);
        Assert.True(atOnce);

        manager.RemovePermanentReferenceToBundle("heroes/sam");
        manager.RemovePermanentReferenceToBundle("heroes/sam");
        manager.RemovePermanentReferenceToBundle("heroes/sam");
        manager.UnloadUnusedBundles();
        manager.UnloadUnusedBundles();
        Assert.DoesNotContain("True", manager.GetDebugInfo());
        Assert.DoesNotContain("References: 1", manager.GetDebugInfo());
    }

    [Fact]
    public void A_closed_popup_gets_nothing()
    {
        var art = new AssetBundledObject<Sheet>(manager, "heroes/sam");
        art.LoadObjectAsync(_ => heard.Add("first"));
        art.LoadObjectAsync(_ => heard.Add("second"));
        art.Unload();
        art.LoadObjectAsync(_ => heard.Add("third"));
        Settle();
        Assert.Equal(["third"], heard);
        Assert.Equal("Sam", art.GetObject()!.text);
        art.Unload();
        manager.UnloadUnusedBundles();
        Assert.DoesNotContain("True", manager.GetDebugInfo());
    }
}
