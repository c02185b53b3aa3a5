using System.Collections.Immutable;
using SkiaSharp;

namespace Kestrune.Client.Features.Tutorial;

/// <summary>A box that stays lit while everything around it is dark.</summary>
public readonly record struct LessonLight(SKRect Box, float Radius);

/// <summary>The darkness over the table and the rest of the window, with soft holes for what the lesson explains.</summary>
/// <param name="Lights">The lit boxes, measured from the table's corner.</param>
/// <param name="Table">Where the table lies in the window.</param>
public sealed record LessonVeilPainter(ImmutableArray<LessonLight> Lights, SKRect Table) : Painter
{
    private const float Softness = 7;

    private static readonly Shades Tones = "rgba(4,15,20,.56), rgba(4,15,20,.8)";

    public bool Equals(LessonVeilPainter? other) =>
        other != null && Table == other.Table && Lights.SequenceEqual(other.Lights);

    public override int GetHashCode() => Lights.Aggregate(Table.GetHashCode(), HashCode.Combine);

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        canvas.SaveLayer();
        canvas.Fill(
            0,
            0,
            size.Width,
            size.Height,
            Tones.Around(Table.Left + Table.Width * .44f, Table.Top + Table.Height * .46f, 120, 820)
        );
        canvas.Translate(Table.Left, Table.Top);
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
/// Darkens the table except for the lit boxes, and lets the player click only in the open boxes, and on the buttons with which to
/// leave the game and change the settings and the sound. A view writes the lit boxes as
/// <c>lights="598 380 372 302, 986 380 66 298"</c>.
/// </summary>
public sealed class InvertedImageMask : Graphic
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
        Changed();
    }

    /// <summary>Lights more boxes. Where the player can click stays the same.</summary>
    public void Add(IEnumerable<LessonLight> shining) => Show(_lights.Concat(shining), _open);

    protected override SKRect Reach => ModalBackground.WindowOf(Node);

    protected override void Draw(DrawContext context)
    {
        var window = ModalBackground.WindowOf(Node);
        var table = SKRect.Create(-window.Left, -window.Top, Node.Width, Node.Height);
        PaintCache.Shared.Draw(context, new LessonVeilPainter(_lights, table), window);
    }

    protected override bool Contains(SKPoint point) =>
        !_open.Any(box => box.Contains(point))
        && Bg.V.game?.footer.IsOpenInLessons(Node.ToWorld.MapPoint(point)) != true;

    private static LessonLight Read(string box) =>
        box.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(number => float.Parse(number, System.Globalization.CultureInfo.InvariantCulture))
            .ToArray()
            is [var x, var y, var width, var height]
            ? new(SKRect.Create(x, y, width, height), Round)
            : throw new FormatException($"'{box}' is no box");
}
