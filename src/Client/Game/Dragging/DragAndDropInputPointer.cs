using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>Input by pointer events on the component's node and everything in it.</summary>
public class DragAndDropInputPointer
    : DragAndDropInputBehaviour,
        IPointerHover,
        IPointerPress,
        IPointerClick,
        IPointerDrag
{
    private const int InFront = 1;

    private IDragAndDropInputHandler? _handler;
    private SKPoint _prevMousePos;
    private bool _inside;

    /// <summary>
    /// Whether the component needs no updates. False while an element is carried, since the element still glides after the
    /// pointer has stopped.
    /// </summary>
    protected override bool Idle => _handler?.isDragging != true;

    public override void Init(IDragAndDropInputHandler handler, Node bounds) => _handler = handler;

    public override void UpdateGestureBounds() { }

    public override void Enable() { }

    public override void Disable() => SetFocus(false);

    /// <summary>Sets whether the node is drawn above its neighbours, since a carried element may hang over them.</summary>
    public void SetFocus(bool isOn) => Node.SortingOrder = isOn ? InFront : null;

    public virtual void OnBeginDrag(PointerEvent e) => _handler?.OnDragGestureStart(e.PressedAt);

    public virtual void OnDrag(PointerEvent e) => _handler?.OnDragGesture(e.Position, e.Delta);

    public virtual void OnEndDrag(PointerEvent e)
    {
        if (e.IsCancelled)
            _handler?.OnDragGestureCancel();
        else
            _handler?.OnDragGestureComplete();
    }

    public virtual void OnPointerEnter(PointerEvent e)
    {
        _inside = true;
        _prevMousePos = e.Position;
    }

    public virtual void OnPointerExit(PointerEvent e) => _inside = false;

    public virtual void OnPointerDown(PointerEvent e) => _handler?.OnSelectGesture(e.Position);

    public virtual void OnPointerClick(PointerEvent e) => _handler?.OnTapGesture(e.Position);

    protected override void OnEnable() => _inside = false;

    protected override void OnUpdate()
    {
        if (_handler == null)
            return;
        SetFocus(_handler.isDragging);
        if (!_inside && !_handler.isDragging)
            return;
        var position = Scene.System<Pointer>().Position;
        _handler.OnMoveGesture(position, position - _prevMousePos);
        _prevMousePos = position;
    }
}
