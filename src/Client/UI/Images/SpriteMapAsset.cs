namespace Kestrune.Client.UI;

/// <summary>
/// A map of pictures that many images share. Its name is the start of the pictures' names: <c>flag</c> holds all pictures called
/// <c>flag-…</c>, with the rest as the key.
/// </summary>
public sealed record SpriteMapAsset(string name, SpriteMap sprites)
{
    /// <summary>Makes the map of all pictures in a package whose names begin with this one.</summary>
    public static SpriteMap Find(Package package, string name)
    {
        var prefix = name + "-";
        return new SpriteMap(
            package
                .Pictures.Names.Where(picture => picture.StartsWith(prefix, StringComparison.Ordinal))
                .Select(picture => KeyValuePair.Create(picture[prefix.Length..], (Sprite?)package.Sprite(picture)))
        );
    }

    internal static object Read(Package package, string name, IReadOnlyDictionary<string, string>? definition) =>
        new SpriteMapAsset(name, Find(package, name));

    public override string ToString() => name;
}
