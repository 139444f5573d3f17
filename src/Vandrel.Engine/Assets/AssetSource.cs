namespace Vandrel.Engine;

/// <summary>Where bundles come from.</summary>
public interface IAssetSource
{
    /// <summary>All bundles by name, each with every bundle that it needs.</summary>
    IReadOnlyDictionary<string, IReadOnlyList<string>> ReadManifest();

    /// <summary>Opens a bundle. Runs on a worker thread; may throw.</summary>
    AssetBundle Open(string name);
}

/// <summary>An open bundle. Its assets are made on worker threads, several at a time.</summary>
public abstract class AssetBundle
{
    public abstract IReadOnlyList<string> assetNames { get; }

    /// <summary>Reads or draws one asset.</summary>
    public abstract object Load(string assetName);

    /// <summary>Stands in for a bundle that could not be opened.</summary>
    public static readonly AssetBundle Missing = new Nothing();

    sealed class Nothing : AssetBundle
    {
        public override IReadOnlyList<string> assetNames => [];
        public override object Load(string assetName) => throw new FileNotFoundException($"No asset {assetName}.");
    }
}

/// <summary>
/// Every folder that holds files is one bundle, named by its path below the root. A file "needs" names the other folders that
/// it can't do without, one a line.
/// </summary>
/// <param name="readers">By extension, such as ".svg". Files without a reader are no assets.</param>
public sealed class AssetFolders(string root, IReadOnlyDictionary<string, Func<string, object>> readers) : IAssetSource
{
    const string NEEDS = "needs";

    public IReadOnlyDictionary<string, IReadOnlyList<string>> ReadManifest()
    {
        var direct = new Dictionary<string, string[]>();
        if (Directory.Exists(root))
            foreach (string folder in Directory.EnumerateDirectories(root, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
            {
                if (!Directory.EnumerateFiles(folder).Any()) continue;
                string needs = Path.Combine(folder, NEEDS);
                direct[Path.GetRelativePath(root, folder).Replace('\\', '/')] =
                    File.Exists(needs) ? [.. File.ReadLines(needs).Select(l => l.Trim()).Where(l => l != "")] : [];
            }
        return direct.Keys.ToDictionary(n => n, n => (IReadOnlyList<string>)All(n, []));

        List<string> All(string name, List<string> found)
        {
            foreach (string need in direct.GetValueOrDefault(name, []))
                if (!found.Contains(need))
                {
                    found.Add(need);
                    All(need, found);
                }
            return found;
        }
    }

    public AssetBundle Open(string name) => new Folder(Path.Combine(root, name), readers);

    sealed class Folder(string path, IReadOnlyDictionary<string, Func<string, object>> readers) : AssetBundle
    {
        public override IReadOnlyList<string> assetNames { get; } =
            [.. Directory.EnumerateFiles(path).Select(f => Path.GetFileName(f)!).Where(f => readers.ContainsKey(Path.GetExtension(f))).Order(StringComparer.Ordinal)];

        public override object Load(string assetName) => readers[Path.GetExtension(assetName)](Path.Combine(path, assetName));
    }
}
