namespace Kestrune.Client.UI;

/// <summary>Pictures by their keys, such as flags by country.</summary>
public sealed class SpriteMap : Dictionary<string, Sprite?>
{
    public SpriteMap()
        : base(StringComparer.OrdinalIgnoreCase) { }

    public SpriteMap(IEnumerable<KeyValuePair<string, Sprite?>> others)
        : base(others, StringComparer.OrdinalIgnoreCase) { }

    public Sprite? GetSprite(string key) => this.GetOrDefault(key);

    public bool ContainsSprite(string key) => ContainsKey(key);

    /// <summary>Makes an image show the picture for a key, or no picture if there is none.</summary>
    public void SetSprite(string key, Picture image, bool warnWhenMissing)
    {
        image.Sprite = GetSprite(key);
        if (image.Sprite == null && warnWhenMissing)
            QuillmarLogger.Error($"No sprite with key:'{key}' was found");
    }
}
