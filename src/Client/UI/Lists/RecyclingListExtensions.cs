namespace Kestrune.Client.UI;

/// <summary>Says how many rows fit into the view of a list.</summary>
public static class RecyclingListExtensions
{
    /// <summary>The number of rows of the usual length that fit into the list's view.</summary>
    public static int GetDefaultMaxVisibleItemCount(this RecyclingList list) =>
        (int)((list.Scroll.ViewLength + list.Gap) / (list.RowLength + list.Gap));
}
