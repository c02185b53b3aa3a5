/*
 * Draws two rings of eight beams round the node's centre, the short ones in the gaps between the
 * long ones. The paths are built once per instance and freed in OnDestroy, while each drawing only
 * moves, turns and scales the canvas. At a Strength of 0, Reach is empty and Draw returns at once.
 */
using SkiaSharp;

namespace Kestrune.Client.Features.Album;

/// <summary>Beams of light that turn slowly behind what comes out of a pack.</summary>
public sealed class PackLight : Graphic
{
    private const int Beams = 16;
    private const float Far = 820;
    private const float Near = 520;

    private static readonly Shades Light = "rgba(255,228,160,.42), rgba(255,214,140,.17) 50%, rgba(255,214,140,0)";

    /// <summary>
    /// The paths are one unit long, so widths are divided by the length: 84 / 820 becomes 84 to
    /// each side again once scaled by Far.
    /// </summary>
    private readonly SKPath _long = Star(0, 84 / Far);
    private readonly SKPath _short = Star(1, 46 / Near);
    private float _strength;
    private float _turn;

    public PackLight() => Hittable = false;

    /// <summary>From 0, dark, to 1.</summary>
    public float Strength
    {
        get => _strength;
        set
        {
            _strength = value;
            Changed();
        }
    }

    /// <summary>In degrees.</summary>
    public float Turn
    {
        get => _turn;
        set
        {
            _turn = value;
            // In the dark the angle is only stored; the next change of Strength shows it.
            if (_strength > 0)
                Changed();
        }
    }

    protected override SKRect Reach =>
        _strength > 0 ? SKRect.Create(Node.Width / 2 - Far, Node.Height / 2 - Far, 2 * Far, 2 * Far) : SKRect.Empty;

    protected override void Draw(DrawContext context)
    {
        if (_strength <= 0)
            return;
        var canvas = context.Canvas;
        canvas.Translate(Node.Width / 2, Node.Height / 2);
        canvas.RotateDegrees(_turn);
        Draw(context, _long, Far);
        Draw(context, _short, Near);
    }

    protected override void OnDestroy()
    {
        _long.Dispose();
        _short.Dispose();
    }

    private void Draw(DrawContext context, SKPath beams, float length)
    {
        // Scaling the unit path stretches the gradient with it, so the same shades fade out at the
        // end of either length. The inverse scale below readies the canvas for the second star.
        context.Canvas.Scale(length);
        using var paint = ((Ink)Light.Around(0, 0, 0, 1)).Fill();
        paint.Color = SKColors.White.WithAlpha((byte)(255 * Math.Clamp(_strength * context.Alpha, 0, 1)));
        context.Canvas.DrawPath(beams, paint);
        context.Canvas.Scale(1 / length);
    }

    /// <summary>Every other beam, each one unit long and so wide at its end.</summary>
    private static SKPath Star(int first, float width)
    {
        using var star = new SKPathBuilder();
        for (var i = first; i < Beams; i += 2)
        {
            var (sin, cos) = MathF.SinCos(i * 2 * MathF.PI / Beams + .14f);
            star.MoveTo(0, 0);
            star.LineTo(cos + sin * width, sin - cos * width);
            star.LineTo(cos - sin * width, sin + cos * width);
            star.Close();
        }
        return star.Detach();
    }
}
