/*
 * Draws a checker from cached painters, either flat on the board or raised with a separate shadow
 * beneath it. Show and ShowEdge choose the painters, and until one of them has run nothing is
 * drawn and the reach is empty. Lift then decides the path: above 0 the shadow is painted first
 * and the face over it, otherwise the lying painter does all the work. Lift and Tilt can be set at
 * each step of an animation, and each real change calls Changed.
 */
using Kestrune.Client.Game.Art;
using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>Draws one checker with its shadow, lying or lifted above the board.</summary>
public sealed class CheckerPicture : Graphic
{
    private static readonly CheckerShadowPainter Shadow = new();

    private Painter? _lying;
    private Painter? _floating;
    private float _lift;
    private float _tilt = 1;

    /// <summary>How many units the checker is held above the board.</summary>
    public float Lift
    {
        get => _lift;
        set
        {
            if (_lift == value)
                return;
            _lift = value;
            // The marks on the checker rise with it.
            Node.Shift = new SKPoint(0, -value);
            Changed();
        }
    }

    /// <summary>How much of the checker's face is seen: 1 from above, less when it turns on its edge.</summary>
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

    /// <summary>
    /// Covers the raised face and its shadow together, since the two move apart as the lift grows.
    /// Tilt is left out: values below 1 only make both flatter, so they still fit.
    /// </summary>
    protected override SKRect Reach
    {
        get
        {
            if (_lying == null)
                return SKRect.Empty;
            var reach = SKRect.Inflate(Node.Bounds, _lying.Bleed, _lying.Bleed);
            if (_lift <= 0)
                return reach;
            var (drop, width, _) = CheckerShadowPainter.At(_lift);
            var half = (Node.Width / 2 + Shadow.Bleed + 1) * width;
            var (x, y) = (Node.Bounds.MidX, Node.Bounds.MidY + drop);
            reach.Offset(0, -_lift);
            return SKRect.Union(reach, new SKRect(x - half, y - half, x + half, y + half));
        }
    }

    public void Show(Stone stone, int grain)
    {
        _lying = new CheckerPainter(stone) { Grain = grain };
        _floating = new CheckerPainter(stone) { Grain = grain, Floats = true };
        Changed();
    }

    /// <summary>Shows the checker from its edge, since it has been borne off.</summary>
    public void ShowEdge(Stone stone)
    {
        // Both fields get the same painter, so a lifted checker has one to draw with too.
        _lying = _floating = new SlabPainter(stone);
        Changed();
    }

    protected override void Draw(DrawContext context)
    {
        if (_lying == null)
            return;
        if (_lift > 0)
            DrawLifted(context);
        else
            PaintCache.Shared.Draw(context, _lying, Node.Bounds);
    }

    private void DrawLifted(DrawContext context)
    {
        var box = Node.Bounds;
        var canvas = context.Canvas;
        DrawShadow(context, box);
        canvas.Save();
        canvas.Translate(0, -_lift);
        // Flattens the face towards its own middle, so at a tilt of 0.3 it keeps its width and 30%
        // of its height.
        if (_tilt != 1)
            canvas.Scale(1, _tilt, box.MidX, box.MidY);
        PaintCache.Shared.Draw(context, _floating!, box);
        canvas.Restore();
    }

    private void DrawShadow(DrawContext context, SKRect box)
    {
        var (drop, width, strength) = CheckerShadowPainter.At(_lift);
        if (_tilt == 1)
        {
            var middle = new SKPoint(box.MidX, box.MidY + drop);
            PaintCache.Shared.DrawSoft(context, Shadow, box.Size, middle, width, strength);
            return;
        }
        var scale = context.UsualPixelsPerUnit;
        var picture = PaintCache.Shared.Get(Shadow, box.Size, scale);
        // Pixels divided by the scale give units. A picture 120 pixels wide at scale 2 is 60
        // units; with a width factor of 1.1 its half is 33, and a square one at tilt 0.5 gets a
        // half height of 16.5.
        var half = new SKSize(picture.Width / scale * width / 2, picture.Height / scale * width * _tilt / 2);
        var place = new SKRect(
            box.MidX - half.Width,
            box.MidY + drop - half.Height,
            box.MidX + half.Width,
            box.MidY + drop + half.Height
        );
        using var paint = new SKPaint { Color = context.Fade(SKColors.White.SetAlpha(strength)) };
        context.Canvas.DrawImage(picture, place, new SKSamplingOptions(SKFilterMode.Linear), paint);
    }
}
