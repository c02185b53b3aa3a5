using Kestrune.LocalServer.Features;

namespace Kestrune.LocalServer;

/// <summary>The answers to a search for a game, numbered as clients know them.</summary>
internal enum SearchStatus
{
    Searching = 0,
    TooFewCoins = 1,
    TableClosed = 2,
    StillPlaying = 3,
}

/// <summary>Finds opponents: another player at the same table, or one of the server's own when nobody comes.</summary>
internal sealed class Matchmaker(
    Matches matches,
    Accounts accounts,
    Tables tables,
    Sessions sessions,
    TutorialDesk tutorial
)
{
    private readonly Dictionary<long, Waiting> _waiting = [];

    /// <summary>The lock under which players are checked and seated, so that nobody sits at two tables.</summary>
    public Lock Gate { get; } = new();

    /// <summary>Searches for an opponent for a player. The request is answered first, since the game may begin at once.</summary>
    public void Search(Session session, int tableId)
    {
        var player = session.PlayerId;
        lock (Gate)
        {
            if (session.IsClosed)
                return;
            Remove(player);
            var table = tables.Find(tableId);
            var status = Judge(player, table, isFree: table is not null && matches.HasVoucher(player, table));
            var (game, tournament) = (matches.FindRunning(player)?.Id ?? 0, matches.FindTournament(player));
            session.Send("L2", (int)status, 0, 0, game, tournament);
            if (status == SearchStatus.Searching)
                Seat(session, table!);
        }
    }

    /// <summary>
    /// Seats two friends who have agreed on a table. False when one of them can't play there now, or the disk is full.
    /// </summary>
    /// <param name="isForFun">Whether they play without coins.</param>
    /// <param name="tell">Tells both friends that the invitation is accepted, before they hear of the game.</param>
    public bool SeatFriends(Session one, Session other, Table table, bool isForFun, Action tell)
    {
        lock (Gate)
        {
            Session[] both = [one, other];
            if (
                both.Any(friend =>
                    friend.IsClosed
                    || !friend.IsLoggedIn
                    || Judge(friend.PlayerId, table, isFree: isForFun) != SearchStatus.Searching
                )
            )
                return false;
            try
            {
                // If the disk is full, no game begins, and nobody hears of one.
                Afterwards.Wait(() =>
                {
                    tell();
                    matches.Start(table, Person(one), Person(other), areFriends: true, isForFun: isForFun);
                    return true;
                });
            }
            catch (IOException error)
            {
                matches.Log($"No game can begin: {error.Message}");
                return false;
            }
            foreach (var friend in both)
                Remove(friend.PlayerId);
            return true;
        }
    }

    /// <summary>Ends the search for a game that this connection has begun; false when there is none.</summary>
    public bool Cancel(Session session)
    {
        lock (Gate)
            return _waiting.TryGetValue(session.PlayerId, out var waiting)
                && waiting.Session == session
                && Remove(session.PlayerId);
    }

    /// <summary>Ends a player's search for a game, whichever connection has begun it.</summary>
    public void Forget(long player)
    {
        lock (Gate)
            Remove(player);
    }

    public void Stop()
    {
        lock (Gate)
        {
            foreach (var player in _waiting.Keys.ToList())
                Remove(player);
        }
    }

    /// <summary>Takes away a player's chance of a rematch, and returns whether they can begin another game.</summary>
    /// <returns>False when the player is in a game or a tournament.</returns>
    public bool Free(long player)
    {
        // Otherwise a player whose game ends right after Forget would count as free, and could still get a rematch.
        var hasPlayed = matches.FindRunning(player) is not null;
        matches.Find(player)?.Forget(player);
        return !hasPlayed && matches.FindRunning(player) is null && matches.FindTournament(player) == 0;
    }

    /// <summary>Whether a player can begin a game at a table now, or why not.</summary>
    /// <param name="isFree">Whether the player can begin the game without having its stake in coins.</param>
    private SearchStatus Judge(long player, Table? table, bool isFree)
    {
        var account = accounts.Peek(player);
        return !Free(player) ? SearchStatus.StillPlaying
            : table is null
            || account.Level < table.LevelAt(matches.Time.GetUtcNow())
            || table.LockFor(sessions.Count) != LockMode.Open
                ? SearchStatus.TableClosed
            : !isFree && account.Coins < table.Bet ? SearchStatus.TooFewCoins
            : SearchStatus.Searching;
    }

    private void Seat(Session session, Table table)
    {
        if (tutorial.FindRoom(table) is { } room)
        {
            var pupil = Person(session);
            matches.Start(room, pupil, matches.FindOpponent(pupil.Card, table, room.Teacher));
            return;
        }
        foreach (
            var other in _waiting.Values.Where(other =>
                other.Table == table
                && !HaveParted(session.PlayerId, other.Session.PlayerId)
                && matches.MayPlayFor(table.Bet, session.PlayerId, other.Session.PlayerId)
            )
        )
        {
            matches.Start(table, Person(other.Session), Person(session));
            // The other player is only taken off the waiting list now, and so goes on waiting if the disk was full.
            Remove(other.Session.PlayerId);
            return;
        }
        var alarm = new Alarm(matches.Time, Gate, matches.Log);
        _waiting.Add(session.PlayerId, new(session, table, alarm));
        alarm.Set(
            matches.Pace.Search.Pick(Random.Shared),
            () =>
            {
                Remove(session.PlayerId);
                try
                {
                    Meet(session, table);
                }
                catch (IOException error)
                {
                    matches.Log($"No game can begin: {error.Message}");
                    session.Send(ServerError.Internal, "L2");
                }
            }
        );
    }

    /// <summary>
    /// Whether one of two players has just declined a rematch with the other, so that they shouldn't meet again at once.
    /// </summary>
    private bool HaveParted(long one, long other) =>
        matches.Find(one) is { IsRematchRefused: true } last && last == matches.Find(other);

    /// <summary>Begins a game with one of the server's own opponents, since nobody else has come.</summary>
    private void Meet(Session session, Table table)
    {
        var person = Person(session);
        matches.Start(
            table,
            person,
            matches.FindOpponent(person.Card, table),
            isFirstWhite: tutorial.HasOnlyLearned(session.PlayerId)
        );
    }

    private Seat Person(Session session)
    {
        var account = accounts.Peek(session.PlayerId);
        return new()
        {
            Card = PlayerCard.Of(account),
            Dice = account.Dice,
            Session = session,
        };
    }

    private bool Remove(long player)
    {
        if (!_waiting.Remove(player, out var waiting))
            return false;
        waiting.Alarm.Clear();
        return true;
    }

    private sealed record Waiting(Session Session, Table Table, Alarm Alarm);
}
