namespace Kestrune.Client.UI;

/// <summary>Finds the mode for three flags, with which some callers still say how a popup is shown.</summary>
public static class PopupDisplayModes
{
    public static PopupDisplayMode Create(bool add, bool fifo, bool removeCurrent) =>
        (add, fifo, removeCurrent) switch
        {
            (true, true, _) => PopupDisplayMode.AddLast,
            (true, false, _) => PopupDisplayMode.AddNext,
            (false, _, true) => PopupDisplayMode.ShowAndRemove,
            _ => PopupDisplayMode.ShowAndKeep,
        };
}
