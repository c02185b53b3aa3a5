namespace Kestrune.Client.UI;

/// <summary>Shows the view of one tab at a time. The chosen tab lies above the others.</summary>
public class TabsControllerBase<TTabViewModelBase, TTabId>(IEnumerable<TTabViewModelBase> tabs)
    : SubViewsControllerBase<TTabViewModelBase, TTabId>(tabs)
    where TTabViewModelBase : TabViewModelBase<TTabId>
    where TTabId : struct
{
    protected override void SetButtonState(TTabViewModelBase state, bool value)
    {
        base.SetButtonState(state, value);
        state.buttonOverlay.Active = value;
    }

    protected override void OnStateChange(TTabId current, TTabId? previous)
    {
        // The order is reversed, so that earlier tabs lie above later ones.
        foreach (var tab in Enumerable.Reverse(GetStates()))
            tab.button!.Node.MoveToFront();
        GetStateButton(current)!.Node.MoveToFront();
        base.OnStateChange(current, previous);
    }
}
