namespace Kestrune.Client.Util;

/// <summary>Methods for buttons.</summary>
public static class UIExtensions
{
    /// <summary>Disables a button for some seconds, so that a second click does nothing.</summary>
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
