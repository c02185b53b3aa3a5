namespace Kestrune.LocalServer;

/// <summary>Tells the followers of games what the people in one game do.</summary>
internal sealed class Reporter(Match match, IReadOnlyList<IGameFollower> followers, Store store, Action<string> log)
{
    private readonly List<PlayedStep> _steps = StepsOf(match.Game);
    private bool _isEnding;

    public void Join(Side side) => Tell(side, player => Joined(player, side));

    public void Hear(GameEvent happened)
    {
        switch (happened)
        {
            case DiceRolled rolled:
                Tell(rolled.Side, player => new DiceThrown(player, match.Id, match.Table, rolled.Roll));
                break;
            case CheckerMoved moved:
                _steps.Add(Read(moved));
                break;
            case StepUndone:
                _steps.RemoveAt(_steps.Count - 1);
                break;
            case TurnEnded:
                EndTurn(happened.Side);
                break;
        }
    }

    /// <summary>Collects what the game counts for, such as a quest, for the player of one side.</summary>
    public List<StartPart> AskAims(Side side)
    {
        var aims = new List<StartPart>();
        ForEach(side, (follower, player) => aims.AddRange(follower.OnStart(Joined(player, side))));
        return aims;
    }

    /// <summary>Collects what the game has brought the player of one side beyond coins.</summary>
    public List<ResultPart> Ask(Side side, GameResult result, Settled settled)
    {
        EndTurn(match.Game.Mover);
        var parts = new List<ResultPart>();
        ForEach(side, (follower, player) => parts.AddRange(follower.OnResult(Finished(player, side, result, settled))));
        return parts;
    }

    public void End(GameResult result, Settled winner, Settled loser)
    {
        EndTurn(match.Game.Mover);
        Tell(result.Winner, player => Finished(player, result.Winner, result, winner));
        Tell(result.Winner.Other(), player => Finished(player, result.Winner.Other(), result, loser));
    }

    /// <summary>
    /// Runs the end of a game. If the disk fails, the steps of the last turn are kept, so that followers hear of them when the
    /// end is tried again.
    /// </summary>
    public void Try(Action end)
    {
        var steps = _steps.ToList();
        _isEnding = true;
        try
        {
            end();
        }
        catch (IOException)
        {
            _steps.Clear();
            _steps.AddRange(steps);
            throw;
        }
        finally
        {
            _isEnding = false;
        }
    }

    private GameJoined Joined(long player, Side side) => new(player, match.Id, match.Table) { Side = side };

    private GameFinished Finished(long player, Side side, GameResult result, Settled settled) =>
        new(player, match.Id, match.Table, side == result.Winner, settled.Won, result)
        {
            Turns = match.Game.Turns,
            IsAgain = match.IsLeftAgain,
        };

    private void EndTurn(Side side)
    {
        if (_steps.Count > 0)
            Tell(side, player => new TurnPlayed(player, match.Id, match.Table, [.. _steps]));
        _steps.Clear();
    }

    /// <summary>
    /// The steps that the mover has already played in this turn, as when a stored game goes on in the middle of it.
    /// </summary>
    private static List<PlayedStep> StepsOf(Game game)
    {
        var steps = new List<PlayedStep>();
        var turn = game.Turn.Start;
        foreach (var step in game.Turn.Steps)
        {
            var (from, to, hit) = (step[0], step[1], turn.Board.HasBlot(step[1]));
            turn = turn.Step(from, to)!;
            steps.Add(Read(new(game.Mover, from, to, hit, turn.Board.Own[from])));
        }
        return steps;
    }

    private static PlayedStep Read(CheckerMoved moved) =>
        new(PointOf(moved.Side, moved.From), PointOf(moved.Side, moved.To), moved.Hit, moved.Left);

    private static int? PointOf(Side side, int place) =>
        place is Checkers.Off or Checkers.Bar ? null : side.Point(place);

    private void Tell(Side side, Func<long, GameNews> news) =>
        ForEach(side, (follower, player) => follower.OnGame(news(player)));

    /// <summary>Calls all followers within one transaction, so that the game waits for the disk only once.</summary>
    private void ForEach(Side side, Action<IGameFollower, long> tell)
    {
        var seat = match.Seat(side);
        if (!seat.IsPerson || match.IsForStakeAlone)
            return;
        Try(
            this,
            () =>
                store.Do(_ =>
                {
                    foreach (var follower in followers)
                        Try(follower, () => tell(follower, seat.Card.Id));
                })
        );
    }

    /// <summary>
    /// Runs a follower and logs its error, so that the game goes on. Only a failure of the disk at the end of a game is thrown,
    /// so that the end is tried again.
    /// </summary>
    private void Try(object who, Action act)
    {
        try
        {
            act();
        }
        catch (Exception error) when (!_isEnding || error is not IOException)
        {
            log($"{who.GetType().Name}: {error}");
        }
    }
}
