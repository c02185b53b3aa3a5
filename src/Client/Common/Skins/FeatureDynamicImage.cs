namespace Kestrune.Client.Common;

/// <summary>Shows a picture of the feature's skin: <c>&lt;FeatureDynamicImage sprite-name-in-atlas="cover" /&gt;</c>.</summary>
public sealed class FeatureDynamicImage : Component
{
    /// <summary>The name of the picture in the skin; empty for the name of the picture shown so far.</summary>
    public string spriteNameInAtlas { get; set; } = "";

    /// <summary>The pictures of a button while the pointer is over it, while it is pressed, and while it is disabled.</summary>
    public string spriteName_buttonHighlight { get; set; } = "";

    public string spriteName_buttonPressed { get; set; } = "";

    public string spriteName_buttonDisabled { get; set; } = "";

    /// <summary>Whether the node takes the size of the skin's picture.</summary>
    public bool setNativeSize { get; set; }

    public void SetImage(Sprite sprite)
    {
        if (Node.Get<Picture>() is not { } picture)
            return;
        picture.Sprite = sprite;
        if (setNativeSize)
            picture.TakeNaturalSize();
    }
}
