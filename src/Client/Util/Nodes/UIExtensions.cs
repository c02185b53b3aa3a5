namespace Kestrune.Client.Util;

/// <summary>Changes the picture of a button.</summary>
public static class UIExtensions
{
    public static void SetSprite(this Button button, Sprite? sprite)
    {
        if (button.Node.Find<Picture>() is { } picture)
            picture.Sprite = sprite;
    }
}
