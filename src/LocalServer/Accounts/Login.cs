using System.Security.Cryptography;
using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>Logs players in, and tells the other desks which players come or leave.</summary>
public sealed class Login(
    Store store,
    Accounts accounts,
    Tables tables,
    Sessions sessions,
    TimeProvider time,
    IReadOnlyList<Capability> others,
    Action<string> log
) : Capability
{
    public const string Code = "L1";

    // Why a player is disconnected.
    private const int ConnectedFromAnother = 0;
    private const int ServerStops = 1;

    private const int FirstGames = 20;

    /// <summary>The value level of players for whom no other was set.</summary>
    private const int UsualValue = 2;

    /// <summary>
    /// How many new players may come from one <see cref="House"/> in an hour: enough for a class at school, not for a program
    /// that creates accounts.
    /// </summary>
    private const int MostNewcomers = 30;

    // The states of an account, as clients know them.
    private const int InOrder = 1;
    private const int Replaced = 4;

    /// <summary>The version of this program, written as clients write theirs: 1.2.3 is 1002003.</summary>
    private static readonly int Version = typeof(Login).Assembly.GetName().Version is { } version
        ? (version.Major * 1000 + version.Minor) * 1000 + version.Build
        : 0;

    // Locks that keep a player's logins and departures from running at the same time. Players share them, but seldom wait for
    // each other.
    private readonly Lock[] _gates = [.. Enumerable.Range(0, 64).Select(_ => new Lock())];

    private readonly Allowances<string> _newcomers = new(time, MostNewcomers, TimeSpan.FromHours(1));

    /// <summary>
    /// The least coins with which a new player begins. The purse of a player who has less is filled up to this amount once a
    /// day.
    /// </summary>
    public long Purse => tables.Cheapest.Bet * FirstGames;

    public override void Register(CommandTable commands) => commands.Add(Code, SignIn, beforeLogin: true);

    /// <summary>Tells all players that the server is about to stop, so that they read of maintenance and not of a lost connection.</summary>
    public void AnnounceStop()
    {
        foreach (var session in sessions.All)
            session.Send("L7", ServerStops);
    }

    public void Leave(Session session)
    {
        if (!session.IsLoggedIn)
            return;
        lock (GateOf(session.PlayerId))
        {
            if (!sessions.Leave(session))
                return;
            foreach (var other in others)
                other.OnLeave(session);
        }
    }

    /// <summary>Deletes the player of a connection. A new player can then begin on it.</summary>
    /// <returns>
    /// False, and nothing is deleted, while the player is in a game or a tournament, or isn't logged in on this connection.
    /// </returns>
    public bool Delete(Session session)
    {
        // No request that the player has just sent may run while the player is being deleted.
        lock (session.Gate)
            lock (GateOf(session.PlayerId))
            {
                var player = session.PlayerId;
                if (player == 0 || IsPlaying(player) || !sessions.Leave(session))
                    return false;
                foreach (var other in others)
                    other.OnLeave(session);
                if (IsPlaying(player))
                {
                    // Somebody has just sat down with the player, who finds the game after connecting again.
                    session.Drop();
                    return false;
                }
                (session.PlayerId, session.Token) = (0, "");
                accounts.Delete(player);
                return true;
            }
    }

    private void SignIn(Session session, MMessage request)
    {
        var device = request.GetString(0);
        if (device == "")
            throw new FormatException("A login needs a device id.");
        if (session.House != "" && !accounts.Knows(device) && !_newcomers.Take(session.House))
        {
            // Unlike a refusal, this lets the client tell the player to come back later, instead of connecting anew.
            session.Send(ServerError.Internal, Code);
            return;
        }
        // The outside account that the client names isn't believed: it only says that the player signed in on this device.
        var isSignedIn = !request.IsEmpty(3);
        session.Device = device;
        while (!TryEnter(session, accounts.SignIn(device, Purse, isSignedIn).Id, request)) { }
    }

    /// <returns>False when the player was deleted before they could be logged in.</returns>
    private bool TryEnter(Session session, long id, MMessage request)
    {
        if (session.PlayerId != id)
            Leave(session);
        lock (GateOf(id))
        {
            if (!accounts.Exists(id))
                return false;
            // A connection that has ended meanwhile mustn't replace a newer one on which the player has come back.
            if (!session.IsClosed && !session.HungUp.IsCancellationRequested)
                Enter(session, id, request);
            return true;
        }
    }

    /// <summary>Whether the player is in a game or a tournament.</summary>
    public bool IsPlaying(long player) =>
        others.Any(other => other.RunningGame(player) != 0 || other.RunningTournament(player) != 0);

    private Lock GateOf(long player) => _gates[player % _gates.Length];

    private void Enter(Session session, long id, MMessage request)
    {
        if (sessions.Enter(session, id) is { } replaced)
        {
            replaced.Send("L7", ConnectedFromAnother);
            replaced.Close();
        }
        foreach (var other in others)
            other.OnEnter(session);

        var afterLinkLoss = request.TryGetString(11) is not ("" or "0");
        // Coins at stake in a game, or paid for a place in a tournament, may still come back, so the purse isn't filled up yet.
        var isPlaying = IsPlaying(id);
        session.NewCoins = 0;
        var account = store.Do(work =>
        {
            TellOthers(other => other.PayOwed(work, id));
            return Accounts.Change(
                work,
                id,
                player =>
                {
                    Welcome(player, request.TryGetString(22), afterLinkLoss);
                    if (!isPlaying)
                        session.NewCoins = Refill(player, Days.DateOf(work, id));
                }
            );
        });
        session.BonusCode = request.TryGetString(8);
        // Every later login of the same program sends the token that the last one has brought.
        var lastToken = request.TryGetString(5);
        session.Token = RandomNumberGenerator.GetHexString(32, lowercase: true);
        var state = account is { IsReplacement: true, Logins: 1 } && !afterLinkLoss ? Replaced : InOrder;
        session.Send(Code, Reply(account, state, session.Token));
        // Somebody who starts an older program can still play, but is told that there is a newer one. Nobody is told in a running
        // game, or when they log in again.
        if (
            lastToken == ""
            && !isPlaying
            && int.TryParse(request.TryGetString(2), out var version)
            && version < Version
        )
            session.Send("LF", Version, false);
        store.Do(_ => TellOthers(other => other.OnLogin(session)));
    }

    /// <summary>
    /// Calls all other desks. If one fails, its changes are undone and the player still gets in, unless the disk has failed.
    /// </summary>
    private void TellOthers(Action<Capability> tell)
    {
        foreach (var other in others)
            try
            {
                store.Do(_ => tell(other));
            }
            catch (Exception error) when (error is not IOException)
            {
                log($"{other.GetType().Name}: {error}");
            }
    }

    private void Welcome(Account account, string country, bool afterLinkLoss)
    {
        if (country.Length == 2 && country.All(char.IsAsciiLetterUpper))
            account.Country = country;
        if (!afterLinkLoss)
            account.Logins++;
        account.LastLogin = time.GetUtcNow();
        // A player who registered before the clock was set back would otherwise stay a newcomer for too long.
        if (account.Registered > account.LastLogin)
            account.Registered = account.LastLogin;
    }

    /// <summary>Fills the player's purse up to <see cref="Purse"/> once a day, so that nobody is shut out for long.</summary>
    /// <returns>The coins that were added.</returns>
    private long Refill(Account account, DateOnly today)
    {
        var missing = account.LastPurse == today ? 0 : Math.Max(0, Purse - account.Coins);
        account.LastPurse = today;
        account.Coins += missing;
        if (missing > 0)
            account.LastRefill = today;
        return missing;
    }

    private object[] Reply(Account account, int state, string token)
    {
        var level = account.Level;
        return Positions.Fill(
            new()
            {
                [0] = account.Id,
                [1] = account.Nickname,
                [2] = token,
                [3] = account.Coins,
                [4] = account.Experience,
                [5] = QuillmarMessages.Group(level, Levels.Start(level), Levels.Start(level + 1)),
                [6] = account.Country,
                // Clients ask for this game, and get the result if it is over. One that shows the result already confirms it instead.
                [7] = others
                    .Select(other => other.RunningGame(account.Id))
                    .Concat(others.Select(other => other.UnseenGame(account.Id)))
                    .FirstOrDefault(game => game != 0),
                [8] = others.Select(other => other.RunningTournament(account.Id)).FirstOrDefault(id => id != 0),
                [9] = 1, // plays for fun
                [10] = account.Logins <= 1,
                [11] = account.Games.Played,
                [12] = account.Logins,
                [13] = 0, // tutorials
                [14] = (time.GetUtcNow() - account.Registered).Days,
                [15] = Day(account.LastPurse.ToDateTime(default, DateTimeKind.Utc)), // a later day brings a new purse
                [16] = 0, // first purchase
                [17] = Day(account.LastGame),
                [18] = 0, // purchases: highest, all, last
                [19] = 0,
                [20] = 0,
                [21] = account.Avatar,
                [22] = 0, // activity
                [23] = account.Value == 0 ? UsualValue : account.Value,
                [24] = 0, // number of purchases
                [26] = account.UsualStake ?? tables.UsualStake(level, account.Coins),
                [30] = state,
                [34] = account.Gems,
                [35] = 2, // may pay in the browser
                [36] = true, // the balances are to be taken over
                // The player's outside account, after signing in.
                [37] = account.Outside is { } outside ? QuillmarMessages.Group(outside.Id, outside.Name) : "",
                [38] = time.GetUtcNow().ToUnixTimeMilliseconds(), // the present time, which clients follow
            }
        );
    }

    private static int Day(DateTimeOffset moment) => Math.Max(0, (int)(moment.ToUnixTimeSeconds() / 86_400));
}
