/*
 * Turns the events of one match into news for the followers. Rolls are told at once, while moved
 * checkers are gathered in a list that an undo shortens and the end of the turn sends as one piece
 * of news. The end of the match sends what is left of that list before the results. Seats without
 * a person cause no news.
 */
namespace Kestrune.LocalServer.Play;

/// <summary>Tells the followers of all games what the persons of one match do.</summary>
internal sealed class Reporter(Match match, IReadOnlyList<IGameFollower> followers, Action<string> log)
{
    private readonly List<PlayedStep> _steps = [];

    public void Join(Side side) => Tell(side, player => new GameJoined(player, match.Id, match.Table));

    public void Hear(GameEvent happened)
    {
        switch (happened)
        {
            case DiceRolled rolled:
                Tell(rolled.Side, player => new DiceThrown(player, match.Id, match.Table, rolled.Roll));
                break;
            case CheckerMoved moved:
                _steps.Add(new(PointOf(moved.Side, moved.From), PointOf(moved.Side, moved.To), moved.Hit));
                break;
            case StepUndone:
                // Takes back the latest step, so a move must have been heard since the list was
                // last emptied; otherwise this throws.
                _steps.RemoveAt(_steps.Count - 1);
                break;
            case TurnEnded:
                EndTurn(happened.Side);
                break;
        }
    }

    public void End(GameResult result, Settled winner, Settled loser)
    {
        // Steps that still wait go out before the result; after a TurnEnded the list is empty and
        // nothing is told twice.
        EndTurn(match.Game.Mover);
        Tell(result.Winner, player => Finished(player, true, winner));
        Tell(result.Winner.Other(), player => Finished(player, false, loser));

        GameFinished Finished(long player, bool hasWon, Settled settled) =>
            new(player, match.Id, match.Table, hasWon, settled.Won, result);
    }

    private void EndTurn(Side side)
    {
        // The steps are copied, since the list is emptied right afterwards while followers may
        // keep the news.
        if (_steps.Count > 0)
            Tell(side, player => new TurnPlayed(player, match.Id, match.Table, [.. _steps]));
        _steps.Clear();
    }

    private static int? PointOf(Side side, int place) =>
        place is Checkers.Off or Checkers.Bar ? null : side.Point(place);

    /// <summary>A feature that fails doesn't stop the game.</summary>
    private void Tell(Side side, Func<long, GameNews> news)
    {
        var seat = match.Seat(side);
        if (!seat.IsPerson)
            return;
        foreach (var follower in followers)
        {
            try
            {
                follower.OnGame(news(seat.Card.Id));
            }
            catch (Exception error)
            {
                log($"{follower.GetType().Name}: {error}");
            }
        }
    }
}
