namespace Kestrune.Client.UI;

/// <summary>Finds assets by their paths in the loaded content.</summary>
public static class AssetsUtils
{
    /// <summary>The function that finds an asset by its path in a package, for each type of asset.</summary>
    private static readonly Dictionary<Type, Func<Package, string, object?>> Kinds = new()
    {
        [typeof(Template)] = (package, path) => package.Template(path),
        [typeof(Sprite)] = (package, path) => package.Pictures.Has(path) ? package.Sprite(path) : null,
        [typeof(string)] = (package, path) =>
            package.Source.Read(path) is { } bytes ? System.Text.Encoding.UTF8.GetString(bytes) : null,
    };

    public static string ToAssetPath(string path) => path.Replace('\\', '/');

    /// <summary>Finds an asset of the loaded content by its path. Returns null and reports an error when there is none.</summary>
    public static T? GetAsset<T>(string path)
        where T : class
    {
        var asset = (T?)Kinds[typeof(T)](Bg.assets.content, ToAssetPath(path));
        if (asset == null)
            Bg.ReportError($"No bundle was found and loaded for:{path}");
        return asset;
    }
}
