namespace Kestrune.Client.UI;

/// <summary>Fills a list whose rows can differ in length.</summary>
public sealed class ResizableListAdapter : ResizableAdapter
{
    /// <summary>Raised each time a row has been filled.</summary>
    public Signal onUpdateViewsHolder { get; } = new();

    /// <param name="handler">Fills a row with the item at an index, and returns whether the row's length has changed.</param>
    public void SetOnModelViewChange(Func<Node, int, bool> handler) =>
        list.Bind = (row, index) =>
        {
            list.FitRows |= handler(row, index);
            onUpdateViewsHolder.Raise();
        };

    /// <param name="handler">Fills a row with the item at an index. The row keeps its length.</param>
    public void SetOnModelViewChange(Action<Node, int> handler) =>
        SetOnModelViewChange(
            (row, index) =>
            {
                handler(row, index);
                return false;
            }
        );
}
