namespace Kestrune.Client.UI;

/// <summary>Fills a list with several cells in each row.</summary>
public sealed class ResizableGridAdapter : ResizableAdapter
{
    /// <summary>Whether the list decides itself if it can be scrolled; if not, its owner does.</summary>
    public bool autoHandleScrolling { get; set; } = true;

    /// <param name="handler">Fills a cell with the item of an index.</param>
    public void SetOnModelViewChange(Action<Node, int> handler) => list.Bind = handler;

    protected override void SetInteractable(bool value)
    {
        if (autoHandleScrolling)
            base.SetInteractable(value);
    }
}
