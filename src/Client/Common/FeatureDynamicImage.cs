namespace Kestrune.Client.Common;

/// <summary>Says which picture of a skin the picture beside it takes: <c>&lt;FeatureDynamicImage sprite-name-in-atlas="cover" /&gt;</c>.</summary>
public sealed class FeatureDynamicImage : Component
{
    /// <summary>Empty for the one that has the name of the picture shown so far.</summary>
    public string spriteNameInAtlas { get; set; } = "";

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
