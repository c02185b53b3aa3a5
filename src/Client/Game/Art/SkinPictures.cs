using SkiaSharp;

namespace Kestrune.Client.Game.Art;

/// <summary>Makes the pictures of dice and boards that players can own.</summary>
public static class SkinPictures
{
    private static readonly SKSize Pair = new(268, 214);

    /// <summary>The picture of a pair of dice; null for dice that the client doesn't know.</summary>
    public static Sprite? Dice(int id) =>
        Die.HasSkin(id) ? new PaintedSprite(new DicePairPainter(Die.OfSkin(id)), Pair) : null;

    /// <summary>A picture of several boards, for the choice to play on the board of each table.</summary>
    public static Sprite AnyBoard() => new PaintedSprite(new BoardsPainter(), BoardGeometry.Frame.Size);

    /// <summary>The picture of a board; null for one that the client doesn't know.</summary>
    public static Sprite? Board(int id) =>
        BoardLook.Has(id)
            ? new PaintedSprite(new BoardPainter(BoardLook.Of(id).Board), BoardGeometry.Frame.Size)
            : null;
}

/// <summary>Two dice that lie side by side.</summary>
public sealed record DicePairPainter(Die Die) : Painter
{
    public override void Paint(SKCanvas canvas, SKSize size)
    {
        var side = size.Height * .42f;
        Lay(new(Die, 6) { Turn = -11 }, .17f, .27f);
        Lay(new(Die, 5) { Turn = 14 }, .505f, .31f);

        void Lay(DiePainter die, float x, float y) =>
            die.Paint(canvas, SKRect.Create(size.Width * x, size.Height * y, side, side));
    }
}

/// <summary>Three boards that lie on one another.</summary>
public sealed record BoardsPainter : Painter
{
    private static readonly Board[] Boards = [Board.Istanbul, Board.Athens, Board.Lisbon];

    public override void Paint(SKCanvas canvas, SKSize size)
    {
        const float part = .74f;
        for (var i = 0; i < Boards.Length; i++)
        {
            var left = size.Width * (1 - part) * i / 2;
            var top = size.Height * (1 - part) * i / 2;
            new BoardPainter(Boards[i]).Paint(canvas, SKRect.Create(left, top, size.Width * part, size.Height * part));
        }
    }
}
