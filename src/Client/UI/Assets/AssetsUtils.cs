namespace Kestrune.Client.UI;

/// <summary>Finds assets by their path in the content that is loaded.</summary>
public static class AssetsUtils
{
    /// <summary>How each kind of asset is found in a package.</summary>
    private static readonly Dictionary<Type, Func<Package, string, object?>> Kinds = new()
    {
        [typeof(Template)] = (package, path) => package.Template(path),
        [typeof(Sprite)] = (package, path) => package.Pictures.Has(path) ? package.Sprite(path) : null,
        [typeof(string)] = (package, path) =>
            package.Source.Read(path) is { } bytes ? System.Text.Encoding.UTF8.GetString(bytes) : null,
    };

    public static string ToAssetPath(string path) => path.Replace('\\', '/');

    /// <summary>None when nothing that is loaded has it; that is reported.</summary>
    public static T? GetAsset<T>(string path)
        where T : class
    {
        var asset = (T?)Kinds[typeof(T)](Bg.assets.content, ToAssetPath(path));
        if (asset == null)
            Bg.ReportError($"No bundle was found and loaded for:{path}");
        return asset;
    }
}
