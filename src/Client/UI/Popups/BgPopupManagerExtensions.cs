namespace Kestrune.Client.UI;

/// <summary>The four ways to show a popup.</summary>
public static class BgPopupManagerExtensions
{
    public static void DisplayPopup(this BgPopupManager manager, BgPopupBase popup, PopupDisplayMode mode)
    {
        switch (mode)
        {
            case PopupDisplayMode.ShowAndRemove:
                manager.ShowPopup(popup, true, false);
                break;
            case PopupDisplayMode.ShowAndKeep:
                manager.ShowPopup(popup, false, false);
                break;
            case PopupDisplayMode.AddNext:
                manager.AddPopUp(popup, false);
                break;
            case PopupDisplayMode.AddLast:
                manager.AddPopUp(popup, true);
                break;
        }
    }

    /// <summary>Shows a popup that has yet to be made, once it is.</summary>
    public static IPromise<T> DisplayPopup<T>(
        this BgPopupManager manager,
        Func<IPromise<T>> factory,
        PopupDisplayMode mode
    )
        where T : BgPopupBase =>
        factory()
            .Then(popup =>
            {
                manager.DisplayPopup(popup, mode);
                return popup;
            });
}
