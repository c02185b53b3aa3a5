namespace Kestrune.Client.UI;

/// <summary>A list whose rows may grow with what is in them.</summary>
public sealed class ResizableListAdapter : ResizableAdapter
{
    /// <summary>A row was filled.</summary>
    public Signal onUpdateViewsHolder { get; } = new();

    /// <param name="handler">Fills a row with the item of an index, and says whether the row has another length now.</param>
    public void SetOnModelViewChange(Func<Node, int, bool> handler) =>
        list.Bind = (row, index) =>
        {
            list.FitRows |= handler(row, index);
            onUpdateViewsHolder.Raise();
        };

    /// <inheritdoc cref="SetOnModelViewChange(Func{Node, int, bool})"/>
    public void SetOnModelViewChange(Action<Node, int> handler) =>
        SetOnModelViewChange(
            (row, index) =>
            {
                handler(row, index);
                return false;
            }
        );
}
