namespace Kestrune.Client.UI;

/// <summary>
/// A map that many images share. Views name it by what its pictures have in common: <c>flag</c> holds every picture named
/// <c>flag-…</c>, under the rest of its name.
/// </summary>
public sealed record SpriteMapAsset(string name, SpriteMap sprites)
{
    /// <summary>The pictures of a package whose names begin with the given one.</summary>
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
