namespace Kestrune.Client.UI;

public static class RecyclingListExtensions
{
    /// <summary>The number of rows of the usual length that are completely visible.</summary>
    public static int GetDefaultMaxVisibleItemCount(this RecyclingList list) =>
        (int)((list.Scroll.ViewLength + list.Gap) / (list.RowLength + list.Gap));
}
