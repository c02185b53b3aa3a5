namespace Kestrune.Client.Common;

/// <summary>Says which picture of a skin the picture beside it takes: <c>&lt;FeatureDynamicImage sprite-name-in-atlas="cover" /&gt;</c>.</summary>
public sealed class FeatureDynamicImage : Component
{
    /// <summary>Empty for the one that has the name of the picture shown so far.</summary>
    public string spriteNameInAtlas { get; set; } = "";

    /// <summary>The ones that a button beside it takes while the pointer is over it, while it is pressed, and while it can't be used.</summary>
    public string spriteName_buttonHighlight { get; set; } = "";

    public string spriteName_buttonPressed { get; set; } = "";

    public string spriteName_buttonDisabled { get; set; } = "";

    /// <summary>Whether another picture also brings its size.</summary>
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
