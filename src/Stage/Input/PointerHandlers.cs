namespace Kestrune.Stage;

// Components receive pointer events by implementing these interfaces. A press, click or turn of the wheel goes to the topmost
// node under the pointer, a drag to the node on which it began. If that node has no live component for such events, the
// nearest ancestor that has one gets the event. Only the primary button of a mouse presses, clicks and drags.

/// <summary>A component that is told when the pointer enters its node, or anything below it, and when it leaves.</summary>
public interface IPointerHover
{
    void OnPointerEnter(PointerEvent e);

    void OnPointerExit(PointerEvent e);
}

/// <summary>
/// A component that is told of presses. Each press ends with one call of <see cref="OnPointerUp"/>, wherever the pointer is then:
/// at the release, or earlier if the press is cancelled, for instance because another node is dragged.
/// </summary>
public interface IPointerPress
{
    void OnPointerDown(PointerEvent e);

    void OnPointerUp(PointerEvent e) { }
}

/// <summary>A component that is told of clicks: a press and a release on the same node, without a drag between them.</summary>
public interface IPointerClick
{
    void OnPointerClick(PointerEvent e);
}

/// <summary>
/// A component that can be dragged. Each drag ends with one call of <see cref="OnEndDrag"/>, and no click follows.
/// </summary>
public interface IPointerDrag
{
    /// <summary>
    /// Whether the component takes this drag; otherwise it goes to the nodes above, such as a list that scrolls in the other
    /// direction.
    /// </summary>
    bool WantsDrag(PointerEvent e) => true;

    void OnBeginDrag(PointerEvent e);

    void OnDrag(PointerEvent e);

    void OnEndDrag(PointerEvent e);
}

/// <summary>A component that handles the mouse wheel.</summary>
public interface IPointerWheel
{
    /// <summary>Handles a turn of the wheel; false passes it on to the nodes above.</summary>
    bool OnWheel(PointerEvent e);
}
