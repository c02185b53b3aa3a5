namespace Kestrune.LocalServer.Play;

/// <summary>Judges positions and finds moves.</summary>
internal static class Brain
{
    /// <summary>The best way to play the dice of a turn that has just been rolled.</summary>
    public static Step[] Advise(Game game)
    {
        if (game.Roll is not { } roll)
            return [];
        var moves = new LegalMoves().Find(game.Turn.Start.Board, roll);
        return moves.Count == 0 ? [] : moves.MaxBy(move => Judge(move.After)).Steps.ToArray();
    }

    private static double Judge(in Board board)
    {
        var worth = board.Their.Pips - board.Own.Pips + 0.0;
        for (var point = 1; point <= 24; point++)
        {
            if (board.Own[point] == 1 && board.HasContact)
                worth -= 12 - point / 3.0;
            if (board.Own[point] > 1 && point is >= 4 and <= 8)
                worth += 6;
        }
        return worth;
    }
}
