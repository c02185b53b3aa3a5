using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// Lets the player choose a number by a place on a track, which is the node itself. The child "handle" is placed at the value,
/// and the child "fill" reaches from the left edge to it.
/// </summary>
public class Slider : Control, IPointerDrag, IKeyTarget
{
    private float _value;
    private float _min;
    private float _max = 1;

    /// <summary>Raised with the new value after a change by the player or through <see cref="Value"/>.</summary>
    public Signal<float> OnChange { get; } = new();

    public float Min
    {
        get => _min;
        set
        {
            _min = value;
            SetSilently(_value);
        }
    }

    public float Max
    {
        get => _max;
        set
        {
            _max = value;
            SetSilently(_value);
        }
    }

    /// <summary>The distance between the values that can be chosen; 0 allows every value.</summary>
    public float Step { get; set; }

    public float Value
    {
        get => _value;
        set
        {
            var before = _value;
            SetSilently(value);
            if (_value != before)
                OnChange.Raise(_value);
        }
    }

    public void SetSilently(float value)
    {
        if (Step > 0)
            value = _min + MathF.Round((value - _min) / Step) * Step;
        _value = Math.Clamp(value, Math.Min(_min, _max), Math.Max(_min, _max));
        ShowValue();
    }

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        Follow(e);
    }

    public void OnBeginDrag(PointerEvent e) { }

    public void OnDrag(PointerEvent e) => Follow(e);

    public void OnEndDrag(PointerEvent e) { }

    public virtual bool OnKey(KeyStroke stroke)
    {
        var step = Step > 0 ? Step : (_max - _min) / 20;
        switch (stroke.Key)
        {
            case Key.Left:
                Value -= step;
                return true;
            case Key.Right:
                Value += step;
                return true;
            case Key.Home:
                Value = _min;
                return true;
            case Key.End:
                Value = _max;
                return true;
            default:
                return false;
        }
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Node.Mirrors = false;
        ShowValue();
    }

    protected override void OnResize() => ShowValue();

    private void Follow(PointerEvent e)
    {
        if (IsUsable && Node.Width > 0)
            Value = _min + (_max - _min) * Math.Clamp(Node.FromWorld(e.Position).X / Node.Width, 0, 1);
    }

    private void ShowValue()
    {
        if (Node == null)
            return;
        var part = _max == _min ? 0 : (_value - _min) / (_max - _min);
        if (Node.Child("handle") is { } handle)
        {
            handle.AnchorMin = handle.AnchorMax = new SKPoint(part, 0.5f);
            handle.Position = SKPoint.Empty;
        }
        if (Node.Child("fill") is { } fill)
        {
            fill.AnchorMin = SKPoint.Empty;
            fill.AnchorMax = new SKPoint(part, 1);
            fill.SizeDelta = SKSize.Empty;
            fill.Position = SKPoint.Empty;
        }
    }
}
