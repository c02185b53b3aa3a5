/*
 * Shows a painter in the form that fits the control's state, and draws it through the shared
 * cache. Both a new painter and a new state go through the Painter setter, which reports a change
 * only if the look differs.
 */
namespace Kestrune.Stage;

/// <summary>A box whose look is defined by a <see cref="Painter"/>.</summary>
public class Panel : Graphic, IStateLook
{
    private Painter? _painter;
    private ControlState _state;

    public Painter? Painter
    {
        get => _painter;
        set
        {
            value = value?.In(_state);
            // Painters are records and compare by value, so an equal new one causes no redrawing.
            if (_painter == value)
                return;
            _painter = value;
            Changed();
        }
    }

    float IStateLook.Sink => _painter?.Sink ?? 0;

    bool IStateLook.ShowsFocus =>
        _painter != null && _painter.In(ControlState.Focused) != _painter.In(ControlState.Rest);

    void IStateLook.Show(ControlState state)
    {
        _state = state;
        // Assigning the painter to itself makes the setter adapt it to the state just stored, so
        // the state must be set first.
        Painter = _painter;
    }

    protected internal override float Bleed => _painter?.Bleed ?? 0;

    protected internal override void Draw(DrawContext context)
    {
        if (_painter != null)
            PaintCache.Shared.Draw(context, Node.IsMirrored ? _painter.FromTheRight() : _painter, Node.Bounds);
    }
}
