namespace Kestrune.Client.UI;

/// <summary>Converts three flags, which some callers still use, to a display mode.</summary>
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
