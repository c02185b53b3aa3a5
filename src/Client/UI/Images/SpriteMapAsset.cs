namespace Kestrune.Client.UI;

/// <summary>
/// A map that many images share. Views name it by what its pictures have in common: <c>flag</c> holds every picture named
/// <c>flag-…</c>, under the rest of its name.
/// </summary>
public sealed record SpriteMapAsset(string name, SpriteMap sprites)
{
    internal static object Read(Package package, string name, IReadOnlyDictionary<string, string>? definition)
    {
        var prefix = name + "-";
        var sprites = package
            .Pictures.Names.Where(picture => picture.StartsWith(prefix, StringComparison.Ordinal))
            .Select(picture => KeyValuePair.Create(picture[prefix.Length..], (Sprite?)package.Sprite(picture)));
        return new SpriteMapAsset(name, new SpriteMap(sprites));
    }

    public override string ToString() => name;
}
