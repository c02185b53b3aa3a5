namespace Kestrune.Client.UI;

/// <summary>A popup that only leads on to others, and is gone before they come.</summary>
public interface ISignpost
{
    void Leave();
}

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

    /// <summary>Goes where a button leads. If that stands on a signpost, the signpost is put away first.</summary>
    public static void LeadOn(this Node button, Action go)
    {
        if (button.FindAbove<BgPopupBase>() is not ISignpost signpost)
        {
            go();
            return;
        }
        ((BgPopupBase)signpost).OnClosed(go);
        signpost.Leave();
    }
}
