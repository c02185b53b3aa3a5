namespace Kestrune.Client.UI;

/// <summary>Replaces the pictures of a view by those of a skin.</summary>
public static class ImageUtils
{
    /// <summary>
    /// Replaces the pictures below a node by those of the same name in a skin. The skin's picture <c>wing</c> also
    /// replaces <c>bingo-wing</c>.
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

    /// <summary>Returns the pictures, each replaced by the skin's picture of the same name if there is one.</summary>
    public static IReadOnlyList<Sprite> Dress(IEnumerable<Sprite> pictures, IReadOnlyDictionary<string, Sprite> skin) =>
        [.. pictures.Select(picture => Find(skin, (picture as NamedSprite)?.Name) ?? picture)];

    /// <summary>
    /// Sets the pictures that a button shows while it is highlighted, pressed or disabled. Null stands for the button's usual
    /// picture.
    /// </summary>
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
