namespace Kestrune.Stage;

// Components take part in pointer events by implementing these. Each event goes to the nearest node, from the topmost
// thing under the pointer upwards, that has a live component for it.

/// <summary>Hears when the pointer comes over its node or anything below it, and when it leaves.</summary>
public interface IPointerHover
{
    void OnPointerEnter(PointerEvent e);

    void OnPointerExit(PointerEvent e);
}

/// <summary>Hears presses. Each one ends with exactly one up, wherever the pointer is then.</summary>
public interface IPointerPress
{
    void OnPointerDown(PointerEvent e);

    void OnPointerUp(PointerEvent e) { }
}

/// <summary>Hears clicks: pressed and released on the same thing, with no drag between.</summary>
public interface IPointerClick
{
    void OnPointerClick(PointerEvent e);
}

/// <summary>Hears drags. Each one that began ends exactly once; it is never followed by a click.</summary>
public interface IPointerDrag
{
    /// <summary>False leaves the drag to those above, such as a list that scrolls the other way.</summary>
    bool WantsDrag(PointerEvent e) => true;

    void OnBeginDrag(PointerEvent e);

    void OnDrag(PointerEvent e);

    void OnEndDrag(PointerEvent e);
}

/// <summary>Hears the wheel.</summary>
public interface IPointerWheel
{
    /// <summary>True when it was of use; otherwise those above are asked.</summary>
    bool OnWheel(PointerEvent e);
}
