namespace Kestrune.Client.UI;

/// <summary>One of several views of which one is shown, with the button for it, if there is one.</summary>
public class StateViewModelBase<TStateId>
{
    public required TStateId id { get; init; }

    public Node? view { get; init; }

    public Button? button { get; init; }

    /// <summary>Whether a click on the button shows the view.</summary>
    public bool enabled { get; set; } = true;

    public ISubViewsController<TStateId>? controller { get; set; }

    public override string ToString() => $"{id}";
}

/// <summary>A view with a tab, and a node over the tab's button that is shown while the tab is chosen.</summary>
public class TabViewModelBase<TTabId> : StateViewModelBase<TTabId>
{
    public required Node buttonOverlay { get; init; }
}
