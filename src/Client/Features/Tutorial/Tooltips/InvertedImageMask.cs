using System.Collections.Immutable;
using SkiaSharp;

namespace Kestrune.Client.Features.Tutorial;

/// <summary>A box that stays lit while everything around it is dark.</summary>
public readonly record struct LessonLight(SKRect Box, float Radius);

/// <summary>The darkness over the table, with soft holes for what the lesson explains.</summary>
public sealed record LessonVeilPainter(ImmutableArray<LessonLight> Lights) : Painter
{
    private const float Softness = 7;

    /// <summary>How far the darkness reaches beyond the table, since windows may be wider or higher.</summary>
    private const float Beyond = 480;

    private static readonly Shades Tones = "rgba(4,15,20,.56), rgba(4,15,20,.8)";

    public override float Bleed => Beyond;

    public bool Equals(LessonVeilPainter? other) => other != null && Lights.SequenceEqual(other.Lights);

    public override int GetHashCode() => Lights.Aggregate(0, HashCode.Combine);

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        canvas.SaveLayer();
        canvas.Fill(
            -Beyond,
            -Beyond,
            size.Width + 2 * Beyond,
            size.Height + 2 * Beyond,
            Tones.Around(size.Width * .44f, size.Height * .46f, 120, 820)
        );
        using var edge = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Softness);
        using var hole = new SKPaint
        {
            BlendMode = SKBlendMode.DstOut,
            IsAntialias = true,
            MaskFilter = edge,
        };
        foreach (var (box, radius) in Lights)
        {
            using var shape = new SKRoundRect(box, radius);
            // Painted twice, so that the hole is bright almost to its edge.
            canvas.DrawRoundRect(shape, hole);
            canvas.DrawRoundRect(shape, hole);
        }
        canvas.Restore();
    }
}

/// <summary>
/// Darkens the table except for the lit boxes, and lets the player click only in the open boxes. A view writes the lit boxes as
/// <c>lights="598 380 372 302, 986 380 66 298"</c>.
/// </summary>
public sealed class InvertedImageMask : Panel
{
    private const float Round = 14;

    private ImmutableArray<LessonLight> _lights = [];
    private ImmutableArray<SKRect> _open = [];

    public string lights
    {
        set => Show([.. value.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(Read)], []);
    }

    /// <param name="shining">The boxes that are lit.</param>
    /// <param name="open">The boxes in which the player can click.</param>
    public void Show(IEnumerable<LessonLight> shining, IEnumerable<SKRect> open)
    {
        _lights = [.. shining];
        _open = [.. open];
        Painter = new LessonVeilPainter(_lights);
    }

    /// <summary>Lights more boxes. Where the player can click stays the same.</summary>
    public void Add(IEnumerable<LessonLight> shining) => Show(_lights.Concat(shining), _open);

    protected override void OnCreate() => Painter ??= new LessonVeilPainter(_lights);

    protected override bool Contains(SKPoint point) => !_open.Any(box => box.Contains(point));

    private static LessonLight Read(string box) =>
        box.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(number => float.Parse(number, System.Globalization.CultureInfo.InvariantCulture))
            .ToArray()
            is [var x, var y, var width, var height]
            ? new(SKRect.Create(x, y, width, height), Round)
            : throw new FormatException($"'{box}' is no box");
}
