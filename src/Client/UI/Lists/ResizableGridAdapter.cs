namespace Kestrune.Client.UI;

/// <summary>A list with several cells in a line.</summary>
public sealed class ResizableGridAdapter : ResizableAdapter
{
    /// <summary>Otherwise its owner says whether it can be scrolled.</summary>
    public bool autoHandleScrolling { get; set; } = true;

    /// <param name="handler">Fills a cell with the item of an index.</param>
    public void SetOnModelViewChange(Action<Node, int> handler) => list.Bind = handler;

    protected override void SetInteractable(bool value)
    {
        if (autoHandleScrolling)
            base.SetInteractable(value);
    }
}
