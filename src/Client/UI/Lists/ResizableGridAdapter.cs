namespace Kestrune.Client.UI;

/// <summary>Fills a list with several cells in each row.</summary>
public sealed class ResizableGridAdapter : ResizableAdapter
{
    /// <summary>
    /// Whether the player can scroll the list whenever it is longer than its frame. Otherwise, its owner decides.
    /// </summary>
    public bool autoHandleScrolling { get; set; } = true;

    /// <param name="handler">Fills a cell with the item at an index.</param>
    public void SetOnModelViewChange(Action<Node, int> handler) => list.Bind = handler;

    protected override void SetInteractable(bool value)
    {
        if (autoHandleScrolling)
            base.SetInteractable(value);
    }
}
