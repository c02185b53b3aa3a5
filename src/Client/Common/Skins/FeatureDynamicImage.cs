namespace Kestrune.Client.Common;

/// <summary>Shows a picture of the feature's skin: <c>&lt;FeatureDynamicImage sprite-name-in-atlas="cover" /&gt;</c>.</summary>
public sealed class FeatureDynamicImage : Component
{
    /// <summary>The name of the picture in the skin; empty for the name of the picture that the view shows.</summary>
    public string spriteNameInAtlas { get; set; } = "";

    /// <summary>The name of a highlighted button's picture; empty for the name of the one in the view.</summary>
    public string spriteName_buttonHighlight { get; set; } = "";

    /// <summary>The name of a button's picture while it is pressed; empty for the name of the one in the view.</summary>
    public string spriteName_buttonPressed { get; set; } = "";

    /// <summary>The name of a button's picture while it is disabled; empty for the name of the one in the view.</summary>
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
