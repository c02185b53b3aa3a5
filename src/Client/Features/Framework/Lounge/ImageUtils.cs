/*
 * Walks through the pictures below a node, hidden ones too, and swaps their sprites for those that
 * the skin holds under the matching key; pictures without a match stay as they are.
 */
namespace Kestrune.Client.Features.Framework;

/// <summary>Puts a downloaded skin on views that were drawn with the shipped one.</summary>
public static class ImageUtils
{
    /// <summary>Every picture called <c>feature-name</c> takes the skin's one called <c>name</c>, if there is one.</summary>
    public static void PopulateDynamicImages(Node root, IReadOnlyDictionary<string, Sprite>? skin)
    {
        if (skin == null)
        {
            QuillmarLogger.Error("PopulateDynamicImages: skin is null");
            return;
        }
        foreach (var image in root.FindAll<Picture>(includeInactive: true))
        {
            // A picture can hold several sprites to switch between, so these are remapped besides
            // the one that it shows now.
            if (image.Node.Get<MultiImage>() is { } several)
                foreach (var shown in several.GetSprites().Values.OfType<NamedSprite>())
                    if (skin.GetOrDefault(KeyOf(shown)) is { } other)
                        several.RemapBySprite(other, shown.Name);
            if (image.Sprite is NamedSprite named && skin.GetOrDefault(KeyOf(named)) is { } sprite)
                image.Sprite = sprite;
            if (image.Node.Get<DynamicAnimation>() is { key: not "" } animation)
                Flip(animation, skin);
        }
    }

    private static void Flip(DynamicAnimation animation, IReadOnlyDictionary<string, Sprite> skin)
    {
        var frames = skin.Where(entry => entry.Key.Contains(animation.key, StringComparison.Ordinal))
            .Select(entry => entry.Value)
            .ToArray();
        // A single match makes no animation, so the frames are replaced only from two on, in the
        // order in which the skin lists them.
        if (frames.Length > 1)
            animation.SetImages(frames);
    }

    /// <summary>
    /// Cuts only up to the first hyphen: "lounge-chest-open" gives "chest-open". Without a hyphen
    /// IndexOf returns -1, and the whole name is the key.
    /// </summary>
    private static string KeyOf(NamedSprite sprite) => sprite.Name[(sprite.Name.IndexOf('-') + 1)..];
}
