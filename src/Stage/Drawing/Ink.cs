using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>What a shape or a line is painted with: one colour, a gradient or a texture.</summary>
public readonly struct Ink
{
    private readonly SKColor _color;
    private readonly SKShader? _shader;

    private Ink(SKColor color, SKShader? shader = null)
    {
        _color = color;
        _shader = shader;
    }

    public static implicit operator Ink(SKColor color) => new(color);

    public static implicit operator Ink(string color) => new(Css.Color(color));

    public static implicit operator Ink(SKShader shader) => new(SKColors.Black, shader);

    /// <summary>A paint that fills shapes with this ink.</summary>
    public SKPaint Fill() =>
        new()
        {
            IsAntialias = true,
            Color = _color,
            Shader = _shader,
        };

    public SKPaint Stroke(float width)
    {
        var paint = Fill();
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = width;
        return paint;
    }
}
