namespace Kestrune.Client.UI;

/// <summary>
/// Makes the picture of the same node show one of a set: <c>&lt;picture&gt;&lt;MultiImage sprite-map-asset="flag"
/// /&gt;&lt;/picture&gt;</c>. Pictures can be replaced for this node alone, even when other nodes use the set, too.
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

    /// <summary>Changes to another set of pictures. None of them is shown until <see cref="SetSprite"/> is called.</summary>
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

    /// <summary>Shows the set's picture for a key. An unknown key is reported, and changes nothing.</summary>
    public void SetSprite(string? key)
    {
        if (ContainsSprite(key))
            sprites.SetSprite(key!, image, warnWhenMissing: true);
        else
            QuillmarLogger.Error($"MultiImage --> SetSprite --> There is no image by the name: {key}");
    }

    /// <summary>Gives an existing key another picture, for this node alone.</summary>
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

    /// <summary>
    /// Replaces the picture that has a certain name, for this node alone. If no name is given, the name of the new picture is
    /// used.
    /// </summary>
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
