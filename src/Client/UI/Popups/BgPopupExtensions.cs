namespace Kestrune.Client.UI;

/// <summary>A popup that works like a menu: it closes before a clicked button does its work.</summary>
public interface ISignpost
{
    void Leave();
}

/// <summary>Runs actions when a popup has been seen or has closed.</summary>
public static class BgPopupExtensions
{
    /// <summary>
    /// Says that the popup has news, and calls back when the player has seen it. Until then the news stays due, and whoever keeps it
    /// tells it again when the lobby opens: popups that weren't seen are destroyed there.
    /// </summary>
    public static T Tells<T>(this T popup, Action onTold)
        where T : BgPopupBase
    {
        popup.isNews = true;
        popup.onSeen += onTold;
        return popup;
    }

    /// <summary>Calls back when the popup has left for good.</summary>
    public static T OnClosed<T>(this T popup, Action callback)
        where T : BgPopupBase
    {
        popup.onRemoved += callback;
        return popup;
    }

    /// <summary>
    /// Calls back when the popup has left for good, unless another game has begun meanwhile. The end of a game leads to its result, and
    /// the result to the next screen, in this way.
    /// </summary>
    public static T LeadsTo<T>(this T popup, Action next)
        where T : BgPopupBase => popup.OnClosed(GameController.InThisGame(next));

    /// <summary>Runs the action of a button. If the button is on an <see cref="ISignpost"/>, that popup closes first.</summary>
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
