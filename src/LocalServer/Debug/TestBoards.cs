namespace Kestrune.LocalServer;

/// <summary>Board positions that developers ask for by number: from 100 on white is about to win, from 200 on black.</summary>
internal static class TestBoards
{
    private const int BlackWins = 200;
    private const int WhiteWins = 100;

    /// <summary>The winner's and the loser's checkers of each position, by points counted in each side's own direction.</summary>
    private static readonly Dictionary<int, ((int Place, int Count)[] Winner, (int Place, int Count)[] Loser)> Boards =
        new()
        {
            [100] = ([(1, 1), (0, 14)], [(1, 5), (2, 5), (0, 5)]),
            // In these positions the loser is about to lose a gammon, or in 102 a backgammon.
            [101] = ([(1, 1), (0, 14)], [(13, 5), (4, 5), (2, 5)]),
            [102] = ([(1, 1), (0, 14)], [(23, 5), (4, 5), (2, 5)]),
            [103] = ([(4, 2), (2, 2), (1, 2), (0, 9)], [(13, 5), (6, 5), (4, 5)]),
        };

    /// <summary>The position with this number, as white sees it.</summary>
    public static Board Find(int number)
    {
        var isBlack = number >= BlackWins;
        if (!Boards.TryGetValue(isBlack ? number - BlackWins + WhiteWins : number, out var found))
            throw new FormatException($"There is no position {number}.");
        var board = new Board { Own = Place(found.Winner), Their = Place(found.Loser) };
        return isBlack ? board.Turned() : board;
    }

    private static Checkers Place((int Place, int Count)[] groups)
    {
        var checkers = new Checkers();
        foreach (var (place, count) in groups)
            checkers[place] = (sbyte)count;
        return checkers;
    }
}
