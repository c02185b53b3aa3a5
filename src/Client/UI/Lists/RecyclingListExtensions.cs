namespace Kestrune.Client.UI;

/// <summary>Measures the view of a list in rows.</summary>
public static class RecyclingListExtensions
{
    /// <summary>The number of rows of the usual length that fit into the view.</summary>
    public static int GetDefaultMaxVisibleItemCount(this RecyclingList list) =>
        (int)((list.Scroll.ViewLength + list.Gap) / (list.RowLength + list.Gap));
}
