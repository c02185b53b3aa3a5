namespace Kestrune.Client.Util;

/// <summary>What buttons often need.</summary>
public static class UIExtensions
{
    /// <summary>A second click on what takes a moment does nothing.</summary>
    public static void LockFor(this Button button, float seconds)
    {
        button.Interactable = false;
        Timer.Delay(seconds, () => button.Interactable = true, () => button.IsDestroyed);
    }

    public static void SetSprite(this Button button, Sprite? sprite)
    {
        if (button.Node.Find<Picture>() is { } picture)
            picture.Sprite = sprite;
    }
}
