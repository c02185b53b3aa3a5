using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>The colours of a gradient, written as in a style sheet: "#45d39c, #1fa576 55%, #128259".</summary>
public sealed class Shades : IEquatable<Shades>
{
    private readonly SKColor[] _colors;
    private readonly float[] _stops;
    private readonly int _hash;

    public Shades(params IEnumerable<(float At, SKColor Color)> stops)
    {
        var all = stops.ToArray();
        _colors = [.. all.Select(s => s.Color)];
        _stops = [.. all.Select(s => s.At)];
        var hash = new HashCode();
        foreach (var stop in all)
            hash.Add(stop);
        _hash = hash.ToHashCode();
    }

    public int Count => _colors.Length;

    public SKColor this[int index] => _colors[index];

    public static implicit operator Shades(string text) => Parse(text);

    /// <summary>
    /// Reads the colours of a gradient. Colours without a percentage are spread evenly between those that have one.
    /// </summary>
    public static Shades Parse(string text)
    {
        var parts = Split(text);
        var places = new float?[parts.Count];
        var colors = new SKColor[parts.Count];
        for (var i = 0; i < parts.Count; i++)
        {
            var part = parts[i].Trim();
            if (part.EndsWith('%') && part.LastIndexOf(' ') is > 0 and var gap)
            {
                places[i] = Css.Number(part[(gap + 1)..^1]) / 100;
                part = part[..gap];
            }
            colors[i] = Css.Color(part);
        }
        places[0] ??= 0;
        places[^1] ??= 1;
        for (var i = 1; i < places.Length; i++)
        {
            if (places[i] != null)
                continue;
            var next = Array.FindIndex(places, i, p => p != null);
            places[i] = places[i - 1] + (places[next] - places[i - 1]) / (next - i + 1);
        }
        return new Shades(places.Zip(colors, (place, color) => (place!.Value, color)));
    }

    /// <summary>The gradient with the opacity of all its colours multiplied by a factor.</summary>
    public Shades Faded(float by) => Each(c => c.Faded(by));

    public Shades Each(Func<SKColor, SKColor> change) => new(_colors.Select((color, i) => (_stops[i], change(color))));

    /// <summary>The gradient from top to bottom.</summary>
    public SKShader Down(float top, float bottom) => Along(new SKPoint(0, top), new SKPoint(0, bottom));

    /// <summary>The gradient from left to right.</summary>
    public SKShader Across(float left, float right) => Along(new SKPoint(left, 0), new SKPoint(right, 0));

    public SKShader Along(SKPoint from, SKPoint to) =>
        SKShader.CreateLinearGradient(from, to, _colors, _stops, SKShaderTileMode.Clamp);

    /// <summary>The gradient from a point outwards, beginning at the inner radius.</summary>
    public SKShader Around(float x, float y, float inner, float outer)
    {
        var stops = inner == 0 ? _stops : [.. _stops.Select(s => (inner + s * (outer - inner)) / outer)];
        return SKShader.CreateRadialGradient(new SKPoint(x, y), outer, _colors, stops, SKShaderTileMode.Clamp);
    }

    /// <summary>
    /// The gradient from top to bottom, as an image. Filling with the image is several times as fast as with
    /// <see cref="Down"/>, unless the canvas is turned. This is meant for what is drawn often.
    /// </summary>
    public SKShader Strip(float top, float bottom)
    {
        const int length = 256;
        using var surface = SKSurface.Create(new SKImageInfo(1, length));
        using var shader = Down(0, length);
        using var paint = new SKPaint { Shader = shader };
        surface.Canvas.DrawPaint(paint);
        using var strip = surface.Snapshot();
        return strip.ToShader(
            SKShaderTileMode.Clamp,
            SKShaderTileMode.Clamp,
            SKSamplingOptions.Default,
            SKMatrix.CreateScaleTranslation(1, (bottom - top) / length, 0, top)
        );
    }

    /// <summary>The gradient from a point outwards to an ellipse. The width and height are its two radii.</summary>
    public SKShader Oval(float x, float y, float width, float height) =>
        SKShader.CreateRadialGradient(
            new SKPoint(x, y),
            width,
            _colors,
            _stops,
            SKShaderTileMode.Clamp,
            SKMatrix.CreateScale(1, height / width, x, y)
        );

    /// <summary>
    /// The gradient from a point in a box to the farthest corner. The point is given as fractions of the box's size.
    /// </summary>
    public SKShader Spot(SKSize box, float x, float y)
    {
        var reach = new SKPoint(box.Width * MathF.Max(x, 1 - x), box.Height * MathF.Max(y, 1 - y)).Length;
        return Around(box.Width * x, box.Height * y, 0, reach);
    }

    public bool Equals(Shades? other) =>
        other != null
        && _hash == other._hash
        && _colors.AsSpan().SequenceEqual(other._colors)
        && _stops.AsSpan().SequenceEqual(other._stops);

    public override bool Equals(object? other) => Equals(other as Shades);

    public override int GetHashCode() => _hash;

    internal static List<string> Split(string text)
    {
        var parts = new List<string>();
        var (start, depth) = (0, 0);
        for (var i = 0; i <= text.Length; i++)
            if (i == text.Length || (text[i] == ',' && depth == 0))
            {
                parts.Add(text[start..i]);
                start = i + 1;
            }
            else if (text[i] == '(')
                depth++;
            else if (text[i] == ')')
                depth--;
        return parts;
    }
}
