namespace Kestrune.Client.UI;

/// <summary>
/// Lets the picture beside it show one of a set: <c>&lt;picture&gt;&lt;MultiImage sprite-map-asset="flag" /&gt;&lt;/picture&gt;</c>.
/// A shared set is copied before anything in it is changed.
/// </summary>
public class MultiImage : Component
{
    private SpriteMap _sprites = [];

    public SpriteMapAsset? spriteMapAsset { get; set; }

    public SpriteMap sprites => spriteMapAsset?.sprites ?? _sprites;

    public Picture image => field ??= Node.Get<Picture>()!;

    public SpriteMap GetSprites() => new(sprites);

    public Sprite? GetSprite(string key) => sprites.GetSprite(key);

    public bool ContainsSprite(string? key) => !string.IsNullOrEmpty(key) && sprites.ContainsSprite(key);

    /// <summary>Takes its pictures from another shared set, and shows none until it is told which.</summary>
    public void SetSprites(SpriteMapAsset? newSpriteMapAsset)
    {
        if (newSpriteMapAsset == null)
        {
            QuillmarLogger.Error("spriteMapAsset is null");
            return;
        }
        spriteMapAsset = newSpriteMapAsset;
        image.Sprite = null;
    }

    /// <summary>A key that the set lacks changes nothing.</summary>
    public void SetSprite(string? key)
    {
        if (ContainsSprite(key))
            sprites.SetSprite(key!, image, warnWhenMissing: true);
        else
            QuillmarLogger.Error($"MultiImage --> SetSprite --> There is no image by the name: {key}");
    }

    /// <summary>Puts another picture under a key, for this image alone.</summary>
    public Result RemapByKey(string key, Sprite? sprite)
    {
        Detach();
        if (!_sprites.TryGetValue(key, out var old))
            return new KeyNotFoundException($"spriteMap doesnt contain key:{key}");
        if (image.Sprite == old)
            image.Sprite = sprite;
        _sprites[key] = sprite;
        return Result.Success();
    }

    /// <summary>Puts another picture in the place of the first one that has its name, or the given one.</summary>
    public Result RemapBySprite(Sprite sprite, string? spriteName = null)
    {
        Detach();
        spriteName ??= NameOf(sprite);
        var key = _sprites.FirstOrDefault(entry => NameOf(entry.Value) == spriteName).Key;
        return key == null
            ? new KeyNotFoundException($"no key matches sprite name:{spriteName}")
            : RemapByKey(key, sprite);
    }

    private static string? NameOf(Sprite? sprite) => (sprite as NamedSprite)?.Name;

    private void Detach()
    {
        if (spriteMapAsset == null)
            return;
        _sprites = GetSprites();
        spriteMapAsset = null;
    }
}
