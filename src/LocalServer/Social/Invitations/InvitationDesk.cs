using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>
/// Passes on the invitations with which friends ask each other for a game, and starts the game when one is accepted. A player has
/// at most one open invitation, sent or received.
/// </summary>
internal sealed class InvitationDesk(
    Friends friends,
    Accounts accounts,
    Tables tables,
    Sessions sessions,
    Matches matches,
    Matchmaker matchmaker
) : Capability
{
    private const int Fine = 0;
    private const int Ignored = 1;
    private const int Unavailable = 2;
    private const int Over = 3;
    private const int CantPlay = 4;

    /// <summary>The most tables that a player can choose from for an invitation.</summary>
    private const int MostTables = 4;

    /// <summary>How many invitations a player can send in a minute.</summary>
    private const int MostInvitations = 6;

    /// <summary>
    /// How many invitations in a row to the same friend can come to nothing. The friend then gets no further one from that player
    /// until the next day, since nobody can end a friendship.
    /// </summary>
    private const int MostInVain = 3;

    private static readonly TimeSpan AnswerTime = TimeSpan.FromSeconds(60);

    /// <summary>How long an invitation waits for a friend who isn't online.</summary>
    private static readonly TimeSpan AnswerTimeOffline = TimeSpan.FromMinutes(5);

    /// <summary>How often an invitation that was put off looks whether the friend's game is over.</summary>
    private static readonly TimeSpan GameCheck = TimeSpan.FromSeconds(1);

    /// <summary>
    /// The least time in which a player can decline. Clients do it sooner, without showing the invitation, while their player looks
    /// at a tournament or invites somebody.
    /// </summary>
    private static readonly TimeSpan ShortestAnswer = TimeSpan.FromSeconds(1);

    private readonly Lock _gate = new();

    /// <summary>The open invitations by player id. Each is listed under both of its players.</summary>
    private readonly Dictionary<long, Invitation> _open = [];

    /// <summary>For each player, the id of the friend whom they have last chosen to invite.</summary>
    private readonly Dictionary<long, long> _chosen = [];

    /// <summary>
    /// How many invitations in a row have come to nothing on <see cref="_day"/>, by the ids of the player who has sent them and of
    /// the invited friend.
    /// </summary>
    private readonly Dictionary<(long From, long To), int> _inVain = [];

    private DateOnly _day;

    private readonly Allowances<long> _sent = new(matches.Time, MostInvitations, TimeSpan.FromMinutes(1));

    /// <summary>The steps of an invitation, numbered as clients know them.</summary>
    private enum Deed
    {
        AskTables = 0,
        Invite = 1,
        PutOff = 2,
        Accept = 3,
        Decline = 4,
        Cancel = 5,
        Expire = 6,
    }

    public override void Register(CommandTable commands) => commands.Add("LK", Answer);

    /// <summary>
    /// Cancels the invitation that the player has sent, since a client that was started anew doesn't wait for the answer.
    /// </summary>
    public override void OnEnter(Session session) => CancelOf(session.PlayerId);

    /// <summary>
    /// After a player's login, tells the player of the invitation that is still open, if there is one, and the friend who has sent
    /// it that the player has come.
    /// </summary>
    public override void OnLogin(Session session) =>
        Afterwards.Do(() =>
        {
            lock (_gate)
            {
                if (_open.GetValueOrDefault(session.PlayerId) is not { } invitation)
                    return;
                // A player who comes in the last seconds could otherwise hardly read the invitation.
                if (!invitation.IsPutOff && invitation.Until < matches.Time.GetUtcNow() + AnswerTime)
                    Wait(invitation);
                TellBoth(invitation, invitation.IsPutOff ? Deed.PutOff : Deed.Invite);
            }
        });

    /// <summary>
    /// Cancels the invitation that the player has sent. One that the player has received waits for them, and the friend who has
    /// sent it learns that they have gone.
    /// </summary>
    public override void OnLeave(Session session)
    {
        CancelOf(session.PlayerId);
        lock (_gate)
            if (_open.GetValueOrDefault(session.PlayerId) is { IsPutOff: false } invitation)
            {
                Wait(invitation);
                TellBoth(invitation, Deed.Invite);
            }
    }

    public override void Stop()
    {
        lock (_gate)
        {
            foreach (var invitation in _open.Values)
                invitation.Alarm.Clear();
            _open.Clear();
        }
    }

    /// <summary>Invites a player to a table in the name of another, for testing.</summary>
    internal void Invite(long one, long other, int tableId)
    {
        lock (_gate)
            if (!_open.ContainsKey(other) && tables.Find(tableId) is { } table)
                Open(accounts.Get(one), accounts.Get(other), table);
    }

    private void Answer(Session session, MMessage request)
    {
        var deed = (Deed)request.GetInt(0);
        lock (_gate)
        {
            var status = deed switch
            {
                Deed.AskTables => OfferTables(session, request.GetComp(1)),
                Deed.Invite => Invite(session, request.GetComp(1)),
                Deed.PutOff => Receive(session, PutOff),
                Deed.Accept => Receive(session, Accept),
                Deed.Decline => Receive(session, invitation => End(invitation, Deed.Decline), otherwise: Ignored),
                Deed.Cancel => Cancel(session),
                _ => Ignored,
            };
            if (status != Fine)
                session.Send("LK", status, (int)deed);
        }
    }

    private int OfferTables(Session session, CompositeParam whom)
    {
        var friend = whom.GetLong(0);
        if (FindInvitation(friend, session.PlayerId) is { } theirs)
        {
            Tell(session, theirs, Deed.Invite);
            return Fine;
        }
        if (
            !friends.AreFriends(session.PlayerId, friend)
            || IsTaken(friend, session.PlayerId)
            || accounts.Find(friend) is not { } other
        )
            return Unavailable;
        _chosen[session.PlayerId] = friend;
        var one = accounts.Get(session.PlayerId);
        var choice = Choose(one, other).ToList();
        session.Send(
            "LK",
            Fine,
            (int)Deed.AskTables,
            one.Id,
            Describe(one),
            Describe(other),
            choice.Select(table => table.Id),
            choice.Exists(table => IsForFun(one, other, table)),
            matches.HaveMetTooOften(one.Id, other.Id)
        );
        return Fine;
    }

    private int Invite(Session session, CompositeParam where)
    {
        var player = session.PlayerId;
        if (
            !_chosen.TryGetValue(player, out var friend)
            || !friends.AreFriends(player, friend)
            || accounts.Find(friend) is not { } other
        )
            return Unavailable;
        var one = accounts.Get(player);
        if (AllowedTables(one, other).FirstOrDefault(table => table.Id == where.GetInt(0)) is not { } table)
            return CantPlay;
        var isPaid = one.Coins >= table.Bet || IsForFun(one, other, table);
        if (!isPaid || matches.FindRunning(player) is not null)
            return CantPlay;
        if (FindInvitation(friend, player) is { } theirs)
        {
            // Both want to play. If they have chosen different tables, the first choice is shown to the second player.
            if (theirs.Table == table)
                return Accept(theirs);
            Tell(session, theirs, Deed.Invite);
            return Fine;
        }
        if (IsTaken(friend, player) || _open.ContainsKey(player) || !_sent.Take(player))
            return Unavailable;

        Open(one, other, table);
        return Fine;
    }

    /// <summary>The open invitation from one player to another; null if there is none, or if it was put off.</summary>
    private Invitation? FindInvitation(long from, long to) =>
        _open.GetValueOrDefault(to) is { IsPutOff: false } invitation && invitation.From.Id == from ? invitation : null;

    private void Open(Account one, Account other, Table table)
    {
        var invitation = new Invitation(
            one,
            other,
            table,
            IsForFun(one, other, table),
            matches.HaveMetTooOften(one.Id, other.Id),
            new(matches.Time, _gate, matches.Log)
        )
        {
            Sent = matches.Time.GetTimestamp(),
        };
        // Whoever invites a friend is glad of that friend's invitations, too.
        _inVain.Remove((other.Id, one.Id));
        _open[one.Id] = _open[other.Id] = invitation;
        Wait(invitation);
        TellBoth(invitation, Deed.Invite);
    }

    /// <summary>Handles an answer that only the invited friend can give.</summary>
    /// <param name="otherwise">The status when the player wasn't invited.</param>
    private int Receive(Session session, Func<Invitation, int> answer, int otherwise = Over) =>
        _open.GetValueOrDefault(session.PlayerId) is { } invitation && invitation.To.Id == session.PlayerId
            ? answer(invitation)
            : otherwise;

    /// <summary>
    /// Puts the invitation off until the friend's game is over. If that game has just ended, the two friends play at once.
    /// </summary>
    private int PutOff(Invitation invitation)
    {
        if (matches.FindRunning(invitation.To.Id) is null)
            return Accept(invitation);
        invitation.IsPutOff = true;
        WaitForGame(invitation);
        TellBoth(invitation, Deed.PutOff);
        return Fine;
    }

    private int Accept(Invitation invitation)
    {
        var (one, other) = (sessions.Find(invitation.From.Id), sessions.Find(invitation.To.Id));
        if (one is null || other is null)
        {
            Remove(invitation);
            return Over;
        }
        var isPlayed = matchmaker.SeatFriends(
            one,
            other,
            invitation.Table,
            invitation.IsForFun,
            () =>
            {
                Remove(invitation);
                _inVain.Remove((invitation.From.Id, invitation.To.Id));
                TellBoth(invitation, Deed.Accept);
            }
        );
        if (isPlayed)
            return Fine;
        Remove(invitation);
        Tell(one, invitation, Deed.Decline);
        return Over;
    }

    private int Cancel(Session session)
    {
        _chosen.Remove(session.PlayerId);
        return _open.GetValueOrDefault(session.PlayerId) is { } invitation && invitation.From.Id == session.PlayerId
            ? End(invitation, Deed.Cancel)
            : Ignored;
    }

    private void CancelOf(long player)
    {
        lock (_gate)
        {
            _chosen.Remove(player);
            if (_open.GetValueOrDefault(player) is not { } invitation || invitation.From.Id != player)
                return;
            // A broken line says nothing about the friend, so the invitation doesn't count as one in vain.
            Remove(invitation);
            TellBoth(invitation, Deed.Cancel);
        }
    }

    private int End(Invitation invitation, Deed how)
    {
        var isUnseen =
            sessions.Find(invitation.To.Id) is null
            || how == Deed.Decline && matches.Time.GetElapsedTime(invitation.Sent) < ShortestAnswer;
        // A friend who has put the invitation off wants to play.
        if (!isUnseen && !invitation.IsPutOff)
            _inVain[(invitation.From.Id, invitation.To.Id)] = CountInVain(invitation.From.Id, invitation.To.Id) + 1;
        Remove(invitation);
        TellBoth(invitation, how);
        return Fine;
    }

    /// <summary>Lets an invitation expire when it isn't answered in time.</summary>
    private void Wait(Invitation invitation)
    {
        var patience = sessions.Find(invitation.To.Id) is not null ? AnswerTime : AnswerTimeOffline;
        invitation.Until = matches.Time.GetUtcNow() + patience;
        invitation.Alarm.Set(patience, () => End(invitation, Deed.Expire));
    }

    /// <summary>
    /// Keeps an invitation open until the friend's game is over. The friend is asked again then, and the inviter sees how
    /// long the answer can take.
    /// </summary>
    private void WaitForGame(Invitation invitation) =>
        invitation.Alarm.Set(
            GameCheck,
            () =>
            {
                if (matches.FindRunning(invitation.To.Id) is not null)
                {
                    WaitForGame(invitation);
                    return;
                }
                invitation.IsPutOff = false;
                Wait(invitation);
                if (sessions.Find(invitation.From.Id) is { } inviter)
                    Tell(inviter, invitation, Deed.Invite);
            }
        );

    private void Remove(Invitation invitation)
    {
        invitation.Alarm.Clear();
        _open.Remove(invitation.From.Id);
        _open.Remove(invitation.To.Id);
    }

    /// <summary>
    /// Whether a player can't invite a friend now, because of another open invitation, a tournament, or too many invitations that
    /// have come to nothing.
    /// </summary>
    private bool IsTaken(long friend, long player) =>
        _open.ContainsKey(friend) || matches.FindTournament(friend) != 0 || CountInVain(player, friend) >= MostInVain;

    /// <summary>How many of today's invitations from one player to another have come to nothing, since one was accepted.</summary>
    private int CountInVain(long from, long to)
    {
        var today = DateOnly.FromDateTime(matches.Time.GetUtcNow().UtcDateTime);
        if (_day != today)
            _inVain.Clear();
        _day = today;
        return _inVain.GetValueOrDefault((from, to));
    }

    /// <summary>
    /// Whether two players play at a table without coins, since they can't win its stake from each other any more today.
    /// </summary>
    private bool IsForFun(Account one, Account other, Table table) => !matches.MayPlayFor(table.Bet, one.Id, other.Id);

    private IEnumerable<Table> AllowedTables(Account one, Account other) =>
        tables
            .Rooms.SelectMany(room => room.Tables)
            .Where(table => table.LevelAt(matches.Time.GetUtcNow()) <= Math.Min(one.Level, other.Level))
            .Where(table => table.LockFor(sessions.Count) == LockMode.Open)
            // Neither the choice nor the invitation says that a table has rules of its own.
            .Where(table => table.Rules == "");

    /// <summary>
    /// The tables that a player can choose from for an invitation. Both players can afford the stakes, and can still win them
    /// from each other today. If there is no such table, only the cheapest one is offered.
    /// </summary>
    private IEnumerable<Table> Choose(Account one, Account other)
    {
        var allowed = AllowedTables(one, other).OrderBy(table => table.Bet).ToList();
        var paid = allowed.FindAll(table =>
            table.Bet <= Math.Min(one.Coins, other.Coins) && !IsForFun(one, other, table)
        );
        var last = paid.Count - 1;
        return last < MostTables
            ? paid.Count > 0
                ? paid
                : allowed.Take(1)
            : Enumerable.Range(0, MostTables).Select(place => paid[place * last / (MostTables - 1)]);
    }

    private void TellBoth(Invitation invitation, Deed deed)
    {
        foreach (var player in new[] { invitation.From.Id, invitation.To.Id })
            if (sessions.Find(player) is { } session)
                Tell(session, invitation, deed);
    }

    private void Tell(Session session, Invitation invitation, Deed deed) =>
        session.Send(
            "LK",
            Fine,
            (int)deed,
            invitation.From.Id,
            Describe(invitation.From),
            Describe(invitation.To),
            deed switch
            {
                Deed.Invite => QuillmarMessages.Group(
                    invitation.Table.Id,
                    invitation.Until.ToUnixTimeSeconds(),
                    sessions.Find(invitation.To.Id) is not null
                ),
                Deed.PutOff => QuillmarMessages.Group(
                    invitation.Table.Id,
                    matches.FindRunning(invitation.To.Id)?.Id ?? 0
                ),
                _ => new CompositeParam(),
            },
            invitation.IsForFun,
            invitation.IsForStakeAlone
        );

    private static CompositeParam Describe(Account player) =>
        QuillmarMessages.Group(player.Id, $"{player.Id}", player.Nickname, player.Avatar);
}
