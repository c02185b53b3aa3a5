using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>Ends a game: lets players give it up, settles it, and leaves time for a rematch.</summary>
internal sealed partial class Match
{
    /// <summary>The time until the next attempt to store a result that couldn't be stored.</summary>
    private static readonly TimeSpan Retry = TimeSpan.FromSeconds(5);

    private Rematch? _rematch;
    private GameResult? _unsettled;

    /// <summary>Whether the game is over and its result is stored.</summary>
    public bool IsSettled => IsOver && _unsettled is null;

    /// <summary>Gives the game up for a player.</summary>
    /// <param name="isWholeMatch">Whether the player gives up the whole match, and not only this game.</param>
    public bool Resign(long player, bool isWholeMatch = false)
    {
        lock (_gate)
        {
            var side = SideOf(player);
            if (IsOver)
                return false;
            IsForfeited = isWholeMatch;
            Game.Leave(side);
            Wait();
            return true;
        }
    }

    /// <summary>
    /// Whether a player who gives up now would still lose as high as they were told, such as by a gammon. True also when they
    /// were told nothing, or the game is over.
    /// </summary>
    /// <param name="height">
    /// The height of the loss that the player was told, as <see cref="GameMessages.Height"/> writes it.
    /// </param>
    public bool Costs(long player, string? height)
    {
        lock (_gate)
            return IsOver
                || string.IsNullOrEmpty(height)
                || height == GameMessages.Height(Game.ResultOfLeaving(SideOf(player)).Win);
    }

    /// <param name="isRefusal">
    /// Whether the player has just given up at another cost, and so has to be asked again.
    /// </param>
    public void TellCostOfLeaving(Session session, bool isRefusal = false)
    {
        lock (_gate)
        {
            var side = SideOf(session.PlayerId);
            var result = Game.ResultOfLeaving(side);
            var coins = Math.Max(0, Game.Rules.Coins(result) - Seat(side).Voucher);
            var forPoints = Game.Rules.CoinsForPoint * Game.Rules.PaidPoints(result);
            session.Send("GA", Id, coins, GameMessages.Height(result.Win), forPoints, coins - forPoints, isRefusal);
        }
    }

    public void NegotiateRematch(Session session, RematchAction action)
    {
        lock (_gate)
        {
            Seat(SideOf(session.PlayerId)).Session = session;
            if (_rematch is null)
                session.Send("L6", FirstId, Rematch.OpponentLeft, (int)action, session.PlayerId, 0);
            else
                _rematch.Act(SideOf(session.PlayerId), action);
        }
    }

    /// <summary>Called when the player sees the result of the game.</summary>
    public void OnResultSeen(long player)
    {
        lock (_gate)
            _rematch?.OnResultSeen(SideOf(player));
    }

    /// <summary>Settles the game, which is over. If the result can't be stored, that is tried again later.</summary>
    private void End(GameResult result)
    {
        var loser = Seat(result.Winner.Other());
        if (result.Ending == Ending.OutOfTime && loser.IsPerson && loser.Session is null)
            result = result with { Ending = Ending.ConnectionLost };
        try
        {
            _reporter.Try(() => Settle(result, loser));
            _unsettled = null;
        }
        catch (IOException error)
        {
            _matches.Log($"Game {Id} can't be settled yet: {error.Message}");
            if (_unsettled is null)
                TellBoth(ServerError.Internal);
            _unsettled = result;
        }
    }

    private void Settle(GameResult result, Seat loser)
    {
        if (_host is not null)
        {
            Action tellRest = () => { };
            _host.End(
                this,
                result,
                (won, lost) => tellRest = Afterwards.Gather(() => _reporter.End(result, won, lost))
            );
            _matches.Remove(this);
            tellRest();
            return;
        }
        _matches.Settle(this, result, (won, lost) => Tell(result, loser, won, lost));
        _rematch = new(_matches, this, new(_matches.Time, _gate, _matches.Log));
        _rematch.Begin();
    }

    private void Tell(GameResult result, Seat loser, Settled won, Settled lost)
    {
        var winner = Seat(result.Winner);
        // The features that the game counted for may have ended with it.
        var (seenByWinner, seenByLoser) = (See(result.Winner), See(result.Winner.Other()));
        GameMessages.TellLevel(winner, won);
        GameMessages.TellLevel(loser, lost);
        foreach (var (seat, after) in new[] { (winner, won), (loser, lost) })
            Afterwards.Do(() => seat.Card = seat.Card with { Coins = after.Coins });
        var ofWinner = _reporter.Ask(result.Winner, result, won);
        var ofLoser = _reporter.Ask(result.Winner.Other(), result, lost);
        foreach (var watcher in _watchers)
            watcher.Send("G5", End([]));
        Tell(winner, seenByWinner, won, ofWinner);
        Tell(loser, seenByLoser, lost, ofLoser);
        _reporter.End(result, won, lost);

        MMessage See(Side side) =>
            QuillmarMessages.Create("G1", GameMessages.RejoinOver(this, side, _reporter.AskAims(side)));

        object[] End(List<ResultPart> own) => GameMessages.End(this, result, (won, ofWinner), (lost, ofLoser), own);

        void Tell(Seat seat, MMessage game, Settled after, List<ResultPart> own)
        {
            var end = QuillmarMessages.Create("G5", End(own));
            if (seat.IsPerson)
                _matches.KeepResult(
                    seat,
                    seat == winner ? loser : winner,
                    Id,
                    after.LevelBonus > 0
                        ? [game, QuillmarMessages.Create("LB", GameMessages.LevelUp(after)), end]
                        : [game, end]
                );
            seat.Session?.Send(end);
        }
    }
}
