namespace Kestrune.LocalServer;

/// <summary>The two sides: white goes from point 24 down to 1, black from 1 up to 24.</summary>
public enum Side
{
    White,
    Black,
}

/// <summary>Gives a side's opponent, and counts points as a side does.</summary>
public static class Sides
{
    public static Side Other(this Side side) => side == Side.White ? Side.Black : Side.White;

    /// <summary>Converts a point from white's count into this side's own, or back.</summary>
    public static int Point(this Side side, int point) => side == Side.White ? point : 25 - point;
}
