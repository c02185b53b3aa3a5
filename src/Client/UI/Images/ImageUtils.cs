namespace Kestrune.Client.UI;

/// <summary>Dresses a view in a skin that came later than the view.</summary>
public static class ImageUtils
{
    /// <summary>
    /// Every picture that the skin has under the same name is shown in its place. The view knows it as
    /// <c>feature-name</c>, the skin as <c>name</c>. An animation takes all that have its key in their names.
    /// </summary>
    public static void PopulateDynamicImages(Node root, IReadOnlyDictionary<string, Sprite>? skin)
    {
        if (skin == null)
        {
            QuillmarLogger.Error("PopulateDynamicImages: skin is null");
            return;
        }
        foreach (var images in root.FindAll<MultiImage>(includeInactive: true))
        foreach (var sprite in images.GetSprites().Values.OfType<NamedSprite>())
            if (Find(skin, sprite.Name) is { } other)
                images.RemapBySprite(other, sprite.Name);
        foreach (var picture in root.FindAll<Picture>(includeInactive: true))
        {
            var marked = picture.Node.Get<FeatureDynamicImage>();
            var name = marked?.spriteNameInAtlas is { Length: > 0 } own ? own : (picture.Sprite as NamedSprite)?.Name;
            if (name == null || Find(skin, name) is not { } found)
                continue;
            if (marked != null)
                marked.SetImage(found);
            else
                picture.Sprite = found;
        }
        foreach (var animation in root.FindAll<DynamicAnimation>(includeInactive: true))
            if (animation.key != "" && FindAll(skin, animation.key) is { Length: > 1 } frames)
                animation.SetImages(frames);
    }

    private static Sprite[] FindAll(IReadOnlyDictionary<string, Sprite> skin, string part) =>
        [.. skin.Where(entry => entry.Key.Contains(part, StringComparison.Ordinal)).Select(entry => entry.Value)];

    private static Sprite? Find(IReadOnlyDictionary<string, Sprite> skin, string name) =>
        skin.GetValueOrDefault(name) ?? skin.GetValueOrDefault(name[(name.IndexOf('-') + 1)..]);
}
