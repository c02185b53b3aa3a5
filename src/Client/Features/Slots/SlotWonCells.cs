using SkiaSharp;

namespace Kestrune.Client.Features.Slots;

/// <summary>Darkens the slot machine's symbols that haven't won, and frames those that have, from left to right.</summary>
public sealed class SlotWonCells : Component
{
    private const int Rows = 3;
    private const float DuskTime = 0.2f;
    private const float RimGap = 0.12f;

    /// <summary>The distance between two reels.</summary>
    private const float Gap = 4;

    private static readonly Painter Dusk = new SunkPainter
    {
        Face = Css.Color("rgba(48,12,20,.52)"),
        Radius = 0,
        Depth = 0,
    };

    /// <param name="cells">The symbols that have won, each by the indexes of its reel and its row.</param>
    /// <param name="reels">The number of reels.</param>
    /// <returns>Roughly the seconds until all winning symbols are framed.</returns>
    public float Show(IReadOnlyCollection<(int Reel, int Row)> cells, int reels)
    {
        Hide();
        var (step, height) = ((Node.Width + Gap) / reels, Node.Height / Rows);
        var all = Enumerable.Range(0, reels * Rows).Select(i => (Reel: i / Rows, Row: i % Rows));
        // Sorted, so that the light of the winning symbols falls on the others.
        foreach (
            var (hasWon, (reel, row)) in all.Select(cell => (cells.Contains(cell), cell)).OrderBy(cell => cell.Item1)
        )
        {
            var cell = new Node("cell", Node) { Alpha = 0, Hittable = false };
            cell.At(reel * step, row * height, step - Gap, height);
            cell.Add<Panel>().Painter = hasWon ? new WonCellPainter() : Dusk;
            cell.Tween().Fade(1, DuskTime).After(hasWon ? DuskTime + reel * RimGap : 0);
        }
        return DuskTime + reels * RimGap;
    }

    public void Hide() => Node.DestroyChildren();
}

/// <summary>A golden, glowing rim around a symbol that has won.</summary>
public sealed record WonCellPainter : Painter
{
    private const float Size = 100;
    private const float Corner = 20;

    private static readonly Shades Gold = "#fff3c4, #ffcf57 50%, #d9902a";
    private static readonly Shades Light = "rgba(255,214,110,.85), rgba(255,200,90,0)";

    public override float Bleed => 24;

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var (x, y) = (size.Width / 2, size.Height / 2);
        var rim = Shape.Box(x - Size / 2, y - Size / 2, Size, Size, Corner);
        canvas.Save();
        canvas.ClipRoundRect(rim, SKClipOperation.Difference, antialias: true);
        canvas.Fill(0, 0, size.Width, size.Height, "rgba(48,12,20,.52)");
        canvas.Fill(Shape.Circle(x, y, 80), Light.Around(x, y, 40, 80));
        canvas.Restore();
        canvas.Stroke(rim, 8, "#5a2f06");
        canvas.Stroke(rim, 5, Gold.Down(y - Size / 2, y + Size / 2));
    }
}
