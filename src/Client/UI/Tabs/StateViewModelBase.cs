namespace Kestrune.Client.UI;

/// <summary>A view that takes turns with others in one place, and the button that shows it.</summary>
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

/// <summary>The view of a tab, with a node that lies over the tab's button while the tab is chosen.</summary>
public class TabViewModelBase<TTabId> : StateViewModelBase<TTabId>
{
    public required Node buttonOverlay { get; init; }
}
