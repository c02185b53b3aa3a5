namespace Kestrune.Client.UI;

/// <summary>The pictures that texts can contain, by their names. Coins and gems can also be given by number: 0 and 1.</summary>
public sealed class ShippedSprites(Package package) : ISpriteSheet
{
    private static readonly string[] Numbered = ["coin", "gem"];

    public Sprite? Find(string name) => package.Pictures.Has(name) ? package.Sprite(name) : null;

    public Sprite? Find(int index) => Numbered.GetOrDefault(index) is { } name ? Find(name) : null;
}
