namespace Kestrune.Client.UI;

/// <summary>One of several views, and the button that leads to it.</summary>
public class StateViewModelBase<TStateId>
{
    public required TStateId id { get; init; }

    public Node? view { get; init; }

    public Button? button { get; init; }

    /// <summary>Whether the button leads anywhere.</summary>
    public bool enabled { get; set; } = true;

    public ISubViewsController<TStateId>? controller { get; set; }

    public override string ToString() => $"{id}";
}

/// <summary>A view with a tab, over which something lies while it is the chosen one.</summary>
public class TabViewModelBase<TTabId> : StateViewModelBase<TTabId>
{
    public required Node buttonOverlay { get; init; }
}
