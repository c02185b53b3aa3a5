namespace Kestrune.Client.UI;

/// <summary>Raises events when the pointer enters, leaves, presses, releases or clicks a node.</summary>
public sealed class ButtonBehaviour : Component, IPointerHover, IPointerPress, IPointerClick
{
    /// <summary>What the pointer has done on a node.</summary>
    public enum TouchType
    {
        Down = 0,
        Up = 1,
        Click = 2,
        Over = 3,
        Out = 4,
    }

    public Signal onClick { get; } = new();

    public Signal onRollOver { get; } = new();

    public Signal onRollOut { get; } = new();

    public Signal onDown { get; } = new();

    public Signal onUp { get; } = new();

    /// <summary>Raised for each of the five events, after its own signal.</summary>
    public Signal<TouchType> onTouch { get; } = new();

    public void OnPointerClick(PointerEvent e) => Raise(onClick, TouchType.Click);

    public void OnPointerEnter(PointerEvent e) => Raise(onRollOver, TouchType.Over);

    public void OnPointerExit(PointerEvent e) => Raise(onRollOut, TouchType.Out);

    public void OnPointerDown(PointerEvent e) => Raise(onDown, TouchType.Down);

    public void OnPointerUp(PointerEvent e) => Raise(onUp, TouchType.Up);

    private void Raise(Signal signal, TouchType type)
    {
        signal.Raise();
        onTouch.Raise(type);
    }
}
