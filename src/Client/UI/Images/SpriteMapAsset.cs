namespace Kestrune.Client.UI;

/// <summary>
/// A set of pictures that many images share, called by the first word of the pictures' names: <c>flag</c> has all pictures
/// <c>flag-…</c>, with the rest of the name as the key.
/// </summary>
public sealed record SpriteMapAsset(string name, SpriteMap sprites)
{
    /// <summary>Makes the map of all pictures in a package whose names begin with the given one and a dash.</summary>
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
