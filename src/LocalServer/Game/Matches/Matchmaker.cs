using Kestrune.LocalServer.Features;

namespace Kestrune.LocalServer;

/// <summary>How a search for a game begins, numbered as on the wire.</summary>
internal enum SearchStatus
{
    Searching = 0,
    TooFewCoins = 1,
    TableClosed = 2,
    StillPlaying = 3,
}

/// <summary>Brings two people together, or a person and one of the server's own opponents when nobody else comes.</summary>
internal sealed class Matchmaker(
    Matches matches,
    Accounts accounts,
    Tables tables,
    Sessions sessions,
    TutorialDesk tutorial
)
{
    private readonly Dictionary<long, Waiting> _waiting = [];

    /// <summary>Whoever sits down is judged and seated under it, so that nobody sits in two places.</summary>
    public Lock Gate { get; } = new();

    /// <summary>Answers a search first, since a game may follow at once.</summary>
    public void Search(Session session, int tableId)
    {
        var player = session.PlayerId;
        lock (Gate)
        {
            if (session.IsClosed)
                return;
            Remove(player);
            var table = tables.Find(tableId);
            var status = Judge(player, table);
            var (game, tournament) = (matches.FindRunning(player)?.Id ?? 0, matches.FindTournament(player));
            session.Send("L2", (int)status, 0, 0, game, tournament);
            if (status == SearchStatus.Searching)
                Seat(session, table!);
        }
    }

    /// <summary>Seats two friends who have agreed on a table, unless one of them can't play there now.</summary>
    /// <param name="tell">Is called before anybody hears of the game.</param>
    public bool SeatFriends(Session one, Session other, Table table, Action tell)
    {
        lock (Gate)
        {
            Session[] both = [one, other];
            if (
                both.Any(friend =>
                    friend.IsClosed || !friend.IsLoggedIn || Judge(friend.PlayerId, table) != SearchStatus.Searching
                )
            )
                return false;
            try
            {
                // On a full disk no game begins, and nobody hears of one.
                Afterwards.Wait(() =>
                {
                    tell();
                    matches.Start(table, Person(one), Person(other), areFriends: true);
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

    /// <summary>False when there is nothing to cancel any more.</summary>
    public bool Cancel(Session session)
    {
        lock (Gate)
            return _waiting.TryGetValue(session.PlayerId, out var waiting)
                && waiting.Session == session
                && Remove(session.PlayerId);
    }

    /// <summary>A player who logs in anew has no search any more.</summary>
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

    /// <summary>Ends a player's hope for a rematch, after which nothing can begin for him while the lock is held.</summary>
    /// <returns>False when he is playing.</returns>
    public bool Free(long player)
    {
        // A game that ends only now may still be played again.
        var hasPlayed = matches.FindRunning(player) is not null;
        matches.Find(player)?.Forget(player);
        return !hasPlayed && matches.FindRunning(player) is null && matches.FindTournament(player) == 0;
    }

    /// <summary>Whether a player may look for a game at a table now.</summary>
    private SearchStatus Judge(long player, Table? table)
    {
        var account = accounts.Peek(player);
        return !Free(player) ? SearchStatus.StillPlaying
            : table is null || account.Level < table.Level || table.LockFor(sessions.Count) != LockMode.Open
                ? SearchStatus.TableClosed
            : account.Coins < table.Bet ? SearchStatus.TooFewCoins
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
            // Not before: when the disk is full he waits on.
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

    /// <summary>Who has just refused to play on with somebody doesn't find him again at once.</summary>
    private bool HaveParted(long one, long other) =>
        matches.Find(one) is { IsRematchRefused: true } last && last == matches.Find(other);

    /// <summary>Nobody else has come, so one of the server's own opponents does.</summary>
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
