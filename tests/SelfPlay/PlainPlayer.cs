using Kestrune.LocalServer;

namespace Kestrune.SelfPlay;

/// <summary>
/// Plays by a few plain rules, as people do: hits, makes points, avoids blots that can be hit, and hurries home.
/// Never doubles, and declines a double only when far behind.
/// </summary>
/// <param name="slips">The share of moves, from 0 to 1, that are chosen at random.</param>
internal sealed class PlainPlayer(Game game, Side side, double slips, Random random) : IPlayer
{
    /// <summary>The share of random moves of a player who has just learned the rules.</summary>
    public const double Novice = 0.3;

    private readonly LegalMoves _moves = new();

    public void Act()
    {
        if (game.Phase == Phase.ToRoll)
            game.RollDice(side);
        else if (game.Phase == Phase.ToAnswer)
            game.AnswerDouble(side, IsFarBehind(game.Seen(side)) ? DoubleAnswer.Decline : DoubleAnswer.Accept);
        else if (game.Turn.Dice.IsEmpty)
            game.EndTurn(side);
        else
            foreach (var step in Choose(game.Turn.Board, game.Roll!.Value).Steps)
                game.Move(side, step.From, step.To);
    }

    private static bool IsFarBehind(in Board board) => board.Own.Pips > board.Their.Pips * 1.15 + 4;

    private Move Choose(in Board board, Roll roll)
    {
        var moves = _moves.Find(board, roll);
        return random.NextDouble() < slips ? moves[random.Next(moves.Count)] : moves.MaxBy(move => Judge(move.After));
    }

    private static double Judge(in Board board)
    {
        var worth = 10 * board.Own[Checkers.Off] - 0.1 * board.Own.Pips + 12 * board.Their[Checkers.Bar];
        if (!board.HasContact)
            return worth;
        for (var point = 1; point <= 24; point++)
        {
            if (board.Own[point] > 1)
                worth +=
                    point <= Checkers.Home ? 4
                    : point <= 8 ? 3
                    : 1.5;
            else if (board.Own[point] == 1)
                worth -= IsInReach(board.Their, 25 - point) ? 2 + (25 - point) * 0.15 : 0.5;
        }
        return worth;
    }

    private static bool IsInReach(in Checkers hitter, int blot)
    {
        for (var place = blot + 1; place <= Math.Min(blot + 6, Checkers.Bar); place++)
        {
            if (hitter[place] > 0)
                return true;
        }
        return false;
    }
}
