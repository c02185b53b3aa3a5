using Kestrune.Client.Game.Art;
using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>Draws one checker: lying, or held above the board with its shadow falling away from it.</summary>
public sealed class CheckerPicture : Graphic
{
    private static readonly CheckerShadowPainter Shadow = new();

    private Painter? _lying;
    private Painter? _floating;
    private float _lift;
    private float _tilt = 1;
    private float _lastScale;

    /// <summary>Units above the board.</summary>
    public float Lift
    {
        get => _lift;
        set
        {
            if (_lift == value)
                return;
            _lift = value;
            // What marks the checker rises with it.
            Node.Shift = new SKPoint(0, -value);
            Changed();
        }
    }

    /// <summary>How much of its face is seen: 1 from above, less when it turns on its edge.</summary>
    public float Tilt
    {
        get => _tilt;
        set
        {
            if (_tilt == value)
                return;
            _tilt = value;
            Changed();
        }
    }

    protected override float Bleed => 16 + _lift * 3;

    public void Show(Stone stone, int grain)
    {
        _lying = new CheckerPainter(stone) { Grain = grain };
        _floating = new CheckerPainter(stone) { Grain = grain, Floats = true };
        Changed();
    }

    /// <summary>A checker that has been borne off shows its edge.</summary>
    public void ShowEdge(Stone stone)
    {
        _lying = _floating = new SlabPainter(stone);
        Changed();
    }

    protected override void Draw(DrawContext context)
    {
        if (_lying == null)
            return;
        var scale = context.PixelsPerUnit;
        var rests = scale == _lastScale || context.IsKept;
        _lastScale = scale;
        var isSharp = _lift > 0 ? DrawLifted(context, rests) : Paint(context, _lying, Node.Bounds, rests);
        if (!isSharp)
            Scene.NeedsDraw = true;
    }

    private bool DrawLifted(DrawContext context, bool rests)
    {
        var box = Node.Bounds;
        var canvas = context.Canvas;
        DrawShadow(context, box);
        canvas.Save();
        canvas.Translate(0, -_lift);
        if (_tilt != 1)
            canvas.Scale(1, _tilt, box.MidX, box.MidY);
        var isSharp = Paint(context, _floating!, box, rests);
        canvas.Restore();
        return isSharp;
    }

    private void DrawShadow(DrawContext context, SKRect box)
    {
        var (drop, width, strength) = CheckerShadowPainter.At(_lift);
        var scale = context.UsualPixelsPerUnit;
        var picture = PaintCache.Shared.Get(Shadow, box.Size, scale);
        var half = new SKSize(picture.Width / scale * width / 2, picture.Height / scale * width * _tilt / 2);
        var place = new SKRect(
            box.MidX - half.Width,
            box.MidY + drop - half.Height,
            box.MidX + half.Width,
            box.MidY + drop + half.Height
        );
        using var paint = new SKPaint { Color = context.Fade(SKColors.White.WithAlpha((byte)(255 * strength))) };
        context.Canvas.DrawImage(picture, place, new SKSamplingOptions(SKFilterMode.Linear), paint);
    }

    private static bool Paint(DrawContext context, Painter painter, SKRect box, bool rests) =>
        PaintCache.Shared.Draw(context, painter, box, rests);
}
