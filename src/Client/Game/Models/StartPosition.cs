namespace Kestrune.Client.Game;

/// <summary>
/// The position with which a game of backgammon begins: the checkers on each point, with the sign of their colour.
/// </summary>
public static class StartPosition
{
    public static List<int> Create()
    {
        var points = new int[24];
        (points[0], points[5], points[7], points[11]) = (-2, 5, 3, -5);
        (points[12], points[16], points[18], points[23]) = (5, -3, -5, 2);
        return [.. points];
    }
}
