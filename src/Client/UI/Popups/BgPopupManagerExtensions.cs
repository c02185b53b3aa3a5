namespace Kestrune.Client.UI;

/// <summary>Shows a popup, or adds it to the queue, as a <see cref="PopupDisplayMode"/> says.</summary>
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

    /// <summary>Makes a popup, and then shows it or adds it to the queue.</summary>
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
