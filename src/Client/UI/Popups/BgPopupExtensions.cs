namespace Kestrune.Client.UI;

/// <summary>Short ways to deal with a popup that one opened.</summary>
public static class BgPopupExtensions
{
    /// <summary>Calls back once the popup has left for good.</summary>
    public static T OnClosed<T>(this T popup, Action callback)
        where T : BgPopupBase
    {
        popup.onRemoved += callback;
        return popup;
    }
}
