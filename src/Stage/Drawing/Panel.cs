using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>A box that looks as its painter says.</summary>
public class Panel : Graphic
{
    private Painter? _painter;
    private float _lastScale;

    public Painter? Painter
    {
        get => _painter;
        set
        {
            if (_painter == value)
                return;
            _painter = value;
            Changed();
        }
    }

    protected internal override float Bleed => _painter?.Bleed ?? 0;

    protected internal override void Draw(DrawContext context)
    {
        if (_painter == null)
            return;
        var scale = context.PixelsPerUnit;
        var rests = scale == _lastScale || context.IsKept;
        _lastScale = scale;
        if (!PaintCache.Shared.Draw(context, _painter, Node.Bounds, rests))
            Scene.NeedsDraw = true;
    }
}
