namespace Kestrune.Client.UI;

/// <summary>The pictures that texts can contain: any one by its name, and the two kinds of money also by their numbers.</summary>
public sealed class ShippedSprites(Package package) : ISpriteSheet
{
    private static readonly string[] Numbered = ["coin", "gem"];

    public Sprite? Find(string name) => package.Pictures.Has(name) ? package.Sprite(name) : null;

    public Sprite? Find(int index) => Numbered.GetOrDefault(index) is { } name ? Find(name) : null;
}
