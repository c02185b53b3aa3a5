namespace Kestrune.Client.UI;

public static class RecyclingListExtensions
{
    /// <summary>How many rows of the usual length are seen whole.</summary>
    public static int GetDefaultMaxVisibleItemCount(this RecyclingList list) =>
        (int)((list.Scroll.ViewLength + list.Gap) / (list.RowLength + list.Gap));
}
