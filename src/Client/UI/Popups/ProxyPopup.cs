/*
 * Wraps a panel in a popup of its own: Create moves the panel's node into a stretched popup node,
 * OnAdded switches it on and watches for its deactivation, and OnRemoved switches it off.
 */
namespace Kestrune.Client.UI;

/// <summary>Shows any panel as a popup, which closes when the panel hides itself.</summary>
public sealed class ProxyPopup : BgPopupBase
{
    private Node _content = null!;

    public static ProxyPopup Create(Node content, Node parent)
    {
        var popup = new Node($"ProxyPopup<{content.Name}>", parent).Stretch().Add<ProxyPopup>();
        popup._content = content;
        content.MoveTo(popup.Node);
        return popup;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        // Close waits for the end of the frame, so it doesn't run in the middle of the panel's
        // deactivation.
        listeners.Add(
            _content.GetOrAdd<ActivationNotifier>(),
            nameof(ActivationNotifier.onObjectDeactivated),
            (Action<ActivationNotifier>)(_ => FrameHooks.OnEndOfFrame(Close))
        );
        _content.Active = true;
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        _content.Active = false;
    }
}
