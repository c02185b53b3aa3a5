using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>Keeps the connections that follow a game: those of its players, and of watchers.</summary>
internal sealed partial class Match
{
    private const int Away = 0;
    private const int Back = 1;

    /// <summary>Stands in place of a chat text when the players are told of a watcher.</summary>
    private const int WatcherNotice = 1000;

    private readonly List<Seat> _watchers = [];

    /// <summary>
    /// Sends the whole game to a player who comes back, and from then on everything that happens in it. False when the game is
    /// over, or the connection has ended again.
    /// </summary>
    public bool Rejoin(Session session)
    {
        lock (_gate)
        {
            Game.CheckTime();
            if (IsOver || session.IsClosed)
                return false;
            var side = SideOf(session.PlayerId);
            var seat = Seat(side);
            seat.Session = session;
            seat.StartNumbers();
            session.Send(
                "G1",
                [
                    .. GameMessages.Rejoin(this, side, _reporter.AskAims(side)),
                    _play.Advise(side),
                    Game.CanDouble(side),
                    _play.StepsOf(side),
                    HaveMetTooOften,
                ]
            );
            TellIfUntimed(seat);
            if (Game.Offered is { } offer)
                seat.Send("G4", _play.Double(seat, offer));
            // A player who only asked for the state of the game was never away.
            if (seat.IsMissed)
                Seat(side.Other()).Send("G8", Id, (int)side, Back);
            seat.IsMissed = false;
            // The player couldn't be told of an opponent who has left meanwhile.
            if (Seat(side.Other()) is { IsPerson: true, Session: null })
                Miss(side.Other());
            _reporter.Join(side);
            return true;
        }
    }

    /// <summary>
    /// Sends the whole game to a watcher, and from then on everything that happens in it. Both players are told who watches.
    /// </summary>
    public void Watch(Session session)
    {
        lock (_gate)
        {
            var isNew = _watchers.RemoveAll(one => one.Card.Id == session.PlayerId) == 0;
            var watcher = new Seat { Card = _matches.Card(session.PlayerId), Session = session };
            _watchers.Add(watcher);
            session.Send("G9", GameMessages.Watch(this));
            if (isNew)
                TellOfWatcher(watcher, hasCome: true);
        }
    }

    /// <summary>Sends a watcher no more news of the game, and tells the players that the watcher has gone.</summary>
    public void Unwatch(long player)
    {
        lock (_gate)
            if (_watchers.Find(one => one.Card.Id == player) is { } watcher)
            {
                _watchers.Remove(watcher);
                TellOfWatcher(watcher, hasCome: false);
            }
    }

    private void TellOfWatcher(Seat watcher, bool hasCome)
    {
        // The players of a finished game may be in the next one already.
        if (IsOver)
            return;
        var notice = QuillmarMessages.Group(_watchers.Count, hasCome, watcher.Card.Name);
        foreach (var seat in Seats)
            seat.Send("G7", Id, (int)Side.White, WatcherNotice, notice);
    }

    /// <summary>
    /// Forgets a player's old connection when the player has connected anew. The new connection is told nothing of the game until
    /// it asks. If the game is over, there can be no rematch any more, since it would begin without the player.
    /// </summary>
    public void Welcome(Session session)
    {
        lock (_gate)
        {
            var side = SideOf(session.PlayerId);
            if (Seat(side).Session == session)
                return;
            Seat(side).Session = null;
            _rematch?.Leave(side);
        }
    }

    /// <summary>
    /// Notes that a player is no longer online, and tells the opponent. If the game is over, there can be no rematch any more.
    /// </summary>
    public void Leave(Session session)
    {
        lock (_gate)
        {
            var side = SideOf(session.PlayerId);
            if (Seat(side).Session is { } follower && follower != session)
                return;
            Seat(side).Session = null;
            if (IsOver)
            {
                _rematch?.Leave(side);
                return;
            }
            Miss(side);
        }
    }

    /// <summary>Tells the opponent that a player is away.</summary>
    private void Miss(Side side)
    {
        Seat(side).IsMissed = true;
        Seat(side.Other()).Send("G8", Id, (int)side, Away);
    }

    /// <summary>
    /// Takes a player out of this game if it is over, since they turn to another one. The opponent then no longer waits for a
    /// rematch.
    /// </summary>
    public void Forget(long player)
    {
        lock (_gate)
        {
            if (!IsOver)
                return;
            var side = SideOf(player);
            Seat(side).Session = null;
            _rematch?.Leave(side);
        }
    }

    public void TellBoth(string code, params object?[] values)
    {
        foreach (var seat in Listeners)
            seat.Send(code, values);
    }

    public void TellWatchers(string code, params object?[] values)
    {
        foreach (var watcher in _watchers)
            watcher.Send(code, values);
    }

    private IEnumerable<Seat> Listeners => Seats.Concat(_watchers);
}
