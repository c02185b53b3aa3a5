using SkiaSharp;

namespace Kestrune.Client.Features.Puzzle;

/// <summary>
/// A wooden piece of a picture puzzle. It fills a cell of the grid, and its knobs reach into the neighbouring cells.
/// </summary>
public sealed record JigsawPainter : Painter
{
    /// <summary>The shades of wood of the pieces, so that neighbours can be told apart.</summary>
    private static readonly Shades[] Woods =
    [
        "#c98a55, #a5642f, #7a4420",
        "#b97746, #92531f, #683714",
        "#d6a06b, #b5773f, #8a5427",
        "#bf8350, #9b5c2c, #713f1c",
    ];

    public int Columns { get; init; } = 1;

    public int Rows { get; init; } = 1;

    /// <summary>The number of the piece, row by row from 0.</summary>
    public int Index { get; init; }

    /// <summary>Whether only the outline of the piece is painted, so that the picture below is seen.</summary>
    public bool IsSeam { get; init; }

    public ControlState State { get; init; }

    public override float Bleed => 80;

    public override Painter In(ControlState state) => this with { State = state & ControlState.Over };

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        using var outline = Outline(size);
        if (IsSeam)
        {
            canvas.Stroke(outline, 2.4f, "rgba(20,8,4,.34)");
            canvas.Save();
            canvas.Translate(0, 1.2f);
            canvas.Stroke(outline, 1, "rgba(255,246,224,.4)");
            canvas.Restore();
            return;
        }
        canvas.Shadow(outline, 4, 9, Css.Black(.6f));
        canvas.Save();
        canvas.ClipPath(outline, antialias: true);
        var (row, column) = Math.DivRem(Index, Columns);
        new WoodPainter
        {
            Tones = Woods[(column + 2 * row + row / 2) % Woods.Length],
            Seed = 71 + Index,
            Figures = Index % 3 == 1 ? 1 : 0,
        }.Paint(canvas, SKRect.Inflate(SKRect.Create(size), Knob(size), Knob(size)));
        if (State == ControlState.Over)
            canvas.Fill(outline, "rgba(255,226,170,.2)");
        // Round edges, lit from above.
        Shades edge = "rgba(255,234,196,.85), rgba(255,226,180,.2) 45%, rgba(40,14,2,.35) 60%, rgba(30,8,0,.75)";
        canvas.Stroke(outline, 6, edge.Down(-Knob(size), size.Height + Knob(size)));
        canvas.Restore();
        canvas.Stroke(outline, 1.2f, "rgba(38,14,4,.8)");
    }

    private static float Knob(SKSize size) => MathF.Min(size.Width, size.Height) * .3f;

    private SKPath Outline(SKSize size)
    {
        var (row, column) = Math.DivRem(Index, Columns);
        var (w, h) = (size.Width, size.Height);
        using var path = new SKPathBuilder();
        path.MoveTo(0, 0);
        Side(new(0, 0), new(w, 0), row == 0 ? 0 : -Turn(row - 1, column, 1));
        Side(new(w, 0), new(w, h), column == Columns - 1 ? 0 : Turn(row, column, 0));
        Side(new(w, h), new(0, h), row == Rows - 1 ? 0 : Turn(row, column, 1));
        Side(new(0, h), new(0, 0), column == 0 ? 0 : -Turn(row, column - 1, 0));
        path.Close();
        return path.Detach();

        void Side(SKPoint from, SKPoint to, int knob)
        {
            if (knob == 0)
            {
                path.LineTo(to);
                return;
            }
            var length = (to - from).Length;
            var along = new SKPoint((to.X - from.X) / length, (to.Y - from.Y) / length);
            // A knob points out of the piece, since the outline runs clockwise.
            var (outX, outY) = (along.Y * knob, -along.X * knob);
            var unit = MathF.Min(w, h) * .92f;
            Curve((-.3f, -.03f), (-.06f, -.03f), (-.1f, .06f));
            Curve((-.12f, .11f), (-.17f, .13f), (-.17f, .19f));
            Curve((-.17f, .27f), (-.09f, .31f), (0, .31f));
            Curve((.09f, .31f), (.17f, .27f), (.17f, .19f));
            Curve((.17f, .13f), (.12f, .11f), (.1f, .06f));
            path.CubicTo(At((.06f, -.03f)), At((.3f, -.03f)), to);

            void Curve((float, float) first, (float, float) second, (float, float) end) =>
                path.CubicTo(At(first), At(second), At(end));

            SKPoint At((float Along, float Out) place)
            {
                var (a, o) = (length / 2 + place.Along * unit, place.Out * unit);
                return new(from.X + along.X * a + outX * o, from.Y + along.Y * a + outY * o);
            }
        }
    }

    /// <summary>Which of two neighbouring pieces has the knob: 1 for the left or upper one, -1 for the other.</summary>
    private static int Turn(int row, int column, int side) =>
        (row * 5 + column * 3 + side * 2 + row * column) % 4 < 2 ? 1 : -1;
}

/// <summary>Paints the closed pieces over a picture that is shown small.</summary>
public sealed record PuzzleCoverPainter : Painter
{
    public int Columns { get; init; } = 1;

    /// <summary>A letter for each piece, row by row: "x" for a closed one.</summary>
    public string Pieces { get; init; } = "";

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var rows = Pieces.Length / Columns;
        var cell = new SKSize(size.Width / Columns, size.Height / rows);
        canvas.ClipRect(SKRect.Create(size));
        for (var i = 0; i < Pieces.Length; i++)
        {
            var (row, column) = Math.DivRem(i, Columns);
            new JigsawPainter
            {
                Columns = Columns,
                Rows = rows,
                Index = i,
                IsSeam = Pieces[i] != 'x',
            }.Paint(canvas, SKRect.Create(column * cell.Width, row * cell.Height, cell.Width, cell.Height));
        }
    }
}

/// <summary>Registers the picture puzzle's painters under the names that styles use.</summary>
public static class PuzzlePainters
{
    public static void Register()
    {
        Painters.Register("jigsaw", new JigsawPainter());
        Painters.Register("brass-plate", new BrassPlatePainter());
    }
}

/// <summary>A brass plate for the name of a picture, screwed to its frame.</summary>
public sealed record BrassPlatePainter : Painter
{
    public override float Bleed => 12;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var plate = Shape.Box(size, 9);
        canvas.Shadow(plate, 3, 7, Css.Black(.6f));
        Shades brass = "#fff0b8, #eec566 30%, #d9a441 60%, #a9711f";
        canvas.Fill(plate, brass.Down(0, size.Height));
        canvas.InnerShadow(plate, 1.5f, 0, "rgba(255,252,230,.9)");
        canvas.InnerShadow(plate, -2, 0, "rgba(92,50,6,.6)");
        canvas.Stroke(plate.Grown(-5), 1, "rgba(92,50,6,.45)");
        foreach (var x in (float[])[14, size.Width - 14])
        {
            canvas.Fill(Shape.Circle(x, size.Height / 2, 4), "#8a5414");
            canvas.Fill(Shape.Circle(x, size.Height / 2 - .6f, 3.2f), "#f7dc92");
            canvas.Line(new(x - 2, size.Height / 2 - 2.2f), new(x + 2, size.Height / 2 + 1), 1.1f, "#7c4a0c");
        }
    }
}
