namespace Kestrune.Client.UI;

/// <summary>
/// A named set of pictures that many images can share. The set <c>flag</c> has all pictures whose names begin with
/// <c>flag-</c>; the rest of the name is the picture's key.
/// </summary>
public sealed record SpriteMapAsset(string name, SpriteMap sprites)
{
    /// <summary>
    /// Returns all pictures of a package whose names begin with the given name and a dash. The rest of the name is the
    /// key.
    /// </summary>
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
