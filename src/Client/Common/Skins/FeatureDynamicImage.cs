namespace Kestrune.Client.Common;

/// <summary>Shows a picture of the feature's skin: <c>&lt;FeatureDynamicImage sprite-name-in-atlas="cover" /&gt;</c>.</summary>
public sealed class FeatureDynamicImage : Component
{
    /// <summary>The name of the skin's picture. When it is empty, the name of the view's own picture is used.</summary>
    public string spriteNameInAtlas { get; set; } = "";

    /// <summary>
    /// The name of the skin's picture for a highlighted button. When it is empty, the name of the view's own picture is used.
    /// </summary>
    public string spriteName_buttonHighlight { get; set; } = "";

    /// <summary>
    /// The name of the skin's picture for a pressed button. When it is empty, the name of the view's own picture is used.
    /// </summary>
    public string spriteName_buttonPressed { get; set; } = "";

    /// <summary>
    /// The name of the skin's picture for a disabled button. When it is empty, the name of the view's own picture is used.
    /// </summary>
    public string spriteName_buttonDisabled { get; set; } = "";

    /// <summary>Whether the node takes the size of the skin's picture, whatever the scale of the nodes around it.</summary>
    public bool setNativeSize { get; set; }

    public void SetImage(Sprite sprite)
    {
        if (Node.Get<Picture>() is not { } picture)
            return;
        picture.Sprite = sprite;
        if (!setNativeSize)
            return;
        picture.TakeNaturalSize();
        if (Node.WorldScale is > 0 and var scale)
            Node.Size = new(Node.Width / scale, Node.Height / scale);
    }
}
