namespace Kestrune.Client.Debug;

/// <summary>Positions that developers can set in a running game.</summary>
public enum QABoard
{
    Start,

    /// <summary>Both sides have a checker on the bar, and three points on which it can enter.</summary>
    OnTheBar,

    /// <summary>Each side has closed six points in a row.</summary>
    Primes,

    /// <summary>The sides have passed each other, so that nobody can be hit any more.</summary>
    Race,

    /// <summary>Both sides bear off.</summary>
    BearingOff,

    /// <summary>Each side has one checker left.</summary>
    LastCheckers,
}

/// <summary>
/// The checkers in each test position: first on the 24 points as white counts them, then on both bars and in both trays.
/// </summary>
internal static class QABoards
{
    public static int[] Find(QABoard board) =>
        board switch
        {
            QABoard.OnTheBar => Both((25, 1), (4, 2), (5, 3), (6, 3), (8, 3), (13, 3)),
            QABoard.Primes => Both((24, 3), (4, 2), (5, 2), (6, 2), (7, 2), (8, 2), (9, 2)),
            QABoard.Race => Both((1, 1), (3, 2), (4, 3), (5, 3), (6, 3), (8, 2), (10, 1)),
            QABoard.BearingOff => Both((1, 2), (2, 2), (3, 2), (4, 2), (5, 2), (6, 2), (0, 3)),
            QABoard.LastCheckers => Both((3, 1), (0, 14)),
            _ => Both((24, 2), (13, 5), (8, 3), (6, 5)),
        };

    /// <summary>
    /// Makes a position in which both sides have the same checkers. Each side counts the points from its own home; 25 is its
    /// bar, 0 its tray.
    /// </summary>
    private static int[] Both(params ReadOnlySpan<(int Place, int Count)> groups)
    {
        var checkers = new int[GameModel.BEARING_IDX + 2];
        foreach (var (place, count) in groups)
        {
            var (white, black) = place switch
            {
                25 => (GameModel.BarOf(BgColor.White), GameModel.BarOf(BgColor.Black)),
                0 => (GameModel.TrayOf(BgColor.White), GameModel.TrayOf(BgColor.Black)),
                _ => (place - 1, 24 - place),
            };
            checkers[white] += count;
            checkers[black] -= count;
        }
        return checkers;
    }
}
