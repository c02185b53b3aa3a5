namespace Kestrune.Client.Game;

/// <summary>Converts the colours of players from and to the server's numbers, and chooses values by colour.</summary>
public static class BgColors
{
    public static BgColor FromServerValue(int value) =>
        value switch
        {
            0 => BgColor.White,
            1 => BgColor.Black,
            2 => BgColor.NoOwner,
            _ => throw Invalid(value),
        };

    public static int ToServerValue(this BgColor color) =>
        color switch
        {
            BgColor.White => 0,
            BgColor.Black => 1,
            _ => 2,
        };

    /// <summary>
    /// The owner of the checkers on a point, given their signed number: positive for white, negative for black.
    /// </summary>
    public static BgColor FromCheckerValue(int count) =>
        count switch
        {
            > 0 => BgColor.White,
            < 0 => BgColor.Black,
            _ => throw Invalid(count),
        };

    public static bool IsWhite(this BgColor color) => color == BgColor.White;

    public static bool IsBlack(this BgColor color) => color == BgColor.Black;

    public static BgColor Opposite(this BgColor color) => color.IfWhite(BgColor.Black, BgColor.White);

    /// <summary>The sign of a colour's checkers in the game's model: -1 for black, otherwise 1.</summary>
    public static int Sign(this BgColor color) => color < 0 ? -1 : 1;

    public static T IfWhite<T>(this BgColor color, T a, T b) =>
        color switch
        {
            BgColor.White => a,
            BgColor.Black => b,
            _ => throw new ArgumentException($"{color} has no first or second"),
        };

    public static T IfBlack<T>(this BgColor color, T a, T b) => color.IfWhite(b, a);

    /// <summary>
    /// Swaps two values if the colour is black. This turns the player's and the opponent's value into white's and black's, and
    /// back.
    /// </summary>
    public static (T White, T Black) OrderWhite<T>(this BgColor color, T a, T b) => color.IfWhite((a, b), (b, a));

    private static ArgumentException Invalid(int value) => new($"{value} is not a valid BgColor value");
}
