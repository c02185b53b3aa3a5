namespace Kestrune.Client.UI;

/// <summary>Dresses a view in a skin that came later than the view.</summary>
public static class ImageUtils
{
    /// <summary>
    /// Every picture that the skin has under the same name is shown in its place. The view knows it as
    /// <c>feature-name</c>, the skin as <c>name</c>. An animation takes all that have its key in their names, and a button those
    /// of its states.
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
            if (Find(skin, name) is not { } found)
                continue;
            if (marked != null)
                marked.SetImage(found);
            else
                picture.Sprite = found;
        }
        foreach (var animation in root.FindAll<DynamicAnimation>(includeInactive: true))
            if (animation.key != "" && FindAll(skin, animation.key) is { Length: > 1 } frames)
                animation.SetImages(frames);
        foreach (var button in root.FindAll<Button>(includeInactive: true))
            PopulateButton(button, skin);
    }

    /// <summary>The same pictures, with those of the skin in the place of their namesakes.</summary>
    public static IReadOnlyList<Sprite> Dress(IEnumerable<Sprite> pictures, IReadOnlyDictionary<string, Sprite> skin) =>
        [.. pictures.Select(picture => Find(skin, (picture as NamedSprite)?.Name) ?? picture)];

    /// <summary>What the button shows instead of its picture while something happens to it.</summary>
    public static void SetButtonImages(Button? button, Sprite? highlighted, Sprite? pressed, Sprite? disabled)
    {
        if (button == null)
            return;
        var pictures = button.Node.GetOrAdd<ButtonPictures>();
        (pictures.highlighted, pictures.pressed, pictures.disabled) = (highlighted, pressed, disabled);
        button.Refresh();
    }

    private static void PopulateButton(Button button, IReadOnlyDictionary<string, Sprite> skin)
    {
        var (shown, marked) = (button.Node.Get<ButtonPictures>(), button.Node.Get<FeatureDynamicImage>());
        var highlighted = Choose(marked?.spriteName_buttonHighlight, shown?.highlighted);
        var pressed = Choose(marked?.spriteName_buttonPressed, shown?.pressed);
        var disabled = Choose(marked?.spriteName_buttonDisabled, shown?.disabled);
        if ((highlighted ?? pressed ?? disabled) != null)
            SetButtonImages(button, highlighted, pressed, disabled);

        Sprite? Choose(string? name, Sprite? present) =>
            Find(skin, name) ?? Find(skin, (present as NamedSprite)?.Name) ?? present;
    }

    private static Sprite[] FindAll(IReadOnlyDictionary<string, Sprite> skin, string part) =>
        [.. skin.Where(entry => entry.Key.Contains(part, StringComparison.Ordinal)).Select(entry => entry.Value)];

    private static Sprite? Find(IReadOnlyDictionary<string, Sprite> skin, string? name) =>
        string.IsNullOrEmpty(name)
            ? null
            : skin.GetValueOrDefault(name) ?? skin.GetValueOrDefault(name[(name.IndexOf('-') + 1)..]);
}
