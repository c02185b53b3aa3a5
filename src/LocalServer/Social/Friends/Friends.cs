using System.Security.Cryptography;

namespace Kestrune.LocalServer;

/// <summary>The results of entering a friend code, numbered as clients know them.</summary>
public enum JoinStatus
{
    Joined = 0,
    UnknownCode = 1,
    OwnCode = 2,
    TooMany = 3,
}

/// <summary>Stores who is friends with whom, and pays players for the newcomers whom they have invited.</summary>
public sealed class Friends(Store store, BonusPlan plan, TimeProvider time)
{
    private const string Kind = "friends";
    private const int MostFriends = 100;
    private const int CodeLength = 8;

    /// <summary>The letters and digits of friend codes, without I, L, O, 0 and 1, which are easily confused.</summary>
    private const string CodeLetters = "ABCDEFGHJKMNPQRSTUVWXYZ23456789";

    /// <summary>How long a player counts as a newcomer after registering.</summary>
    private static readonly TimeSpan Newcomer = TimeSpan.FromDays(7);

    /// <summary>
    /// The level that a newcomer must reach before the inviting player is paid, so that new accounts alone bring nothing.
    /// </summary>
    private const int LevelOfPlayers = 3;

    public static bool AreFriends(Transaction work, long one, long other) => Open(work, one).Friends.ContainsKey(other);

    public bool AreFriends(long one, long other) => store.Do(work => AreFriends(work, one, other));

    public static IReadOnlyCollection<long> Of(Transaction work, long player) => Open(work, player).Friends.Keys;

    public IReadOnlyCollection<long> Of(long player) => store.Do(work => Of(work, player));

    /// <summary>Returns the player's friend code, and all friends, each with the score of the games by invitation.</summary>
    public (string Code, IReadOnlyList<(Standing Person, Duels Duels)> Friends) Read(long player)
    {
        var people = Standing.All(store);
        return store.Do(work =>
        {
            var book = Open(work, player);
            if (book.Code == "")
            {
                do book.Code = RandomNumberGenerator.GetString(CodeLetters, CodeLength);
                while (!work.AddKey(KeyOf(book.Code), player));
                work.Write(Kind, player, book);
            }
            var friends = book.Friends.Where(friend => people.ContainsKey(friend.Key));
            return (book.Code, friends.Select(friend => (people[friend.Key], friend.Value)).ToList());
        });
    }

    /// <summary>Makes a player friends with the owner of a code.</summary>
    /// <param name="player">The player who has entered the code.</param>
    /// <param name="device">The device on which the code was entered: a second account on the same device is no newcomer.</param>
    /// <returns>The result, and the id of the code's owner, or 0 if the two aren't friends.</returns>
    public (JoinStatus Status, long Friend) Join(long player, string code, string? device = null) =>
        store.Do(work =>
        {
            var friend = work.FindKey(KeyOf(code)) ?? 0;
            if (friend == 0 || !Accounts.Exists(work, friend))
                return (JoinStatus.UnknownCode, 0);
            if (friend == player)
                return (JoinStatus.OwnCode, 0);
            var (own, their) = (Open(work, player), Open(work, friend));
            if (!own.Friends.ContainsKey(friend))
            {
                if (!HasRoom(work, own) || !HasRoom(work, their))
                    return (JoinStatus.TooMany, 0L);
                MakeRoom(work, player, own);
                MakeRoom(work, friend, their);
                own.Friends.Add(friend, new());
                their.Friends.Add(player, new());
                work.Write(Kind, friend, their);
            }
            // Two newcomers who enter each other's codes have both invited somebody.
            if (IsNewcomer(work, player, device))
                own.Host = friend;
            work.Write(Kind, player, own);
            return (JoinStatus.Joined, friend);
        });

    /// <summary>Pays the inviter of a newcomer for the progress that the newcomer has made since the last payment.</summary>
    /// <returns>The id of the player who was paid, or 0.</returns>
    public long PayInviterOf(long newcomer) =>
        store.Do(work =>
        {
            var own = Open(work, newcomer);
            var guest = Accounts.Read(work, newcomer);
            if (own.Host == 0 || guest.Level < LevelOfPlayers)
                return 0;
            var host = own.Host;
            var book = Open(work, host);
            var isFirst = own.PaidToHost == 0;
            if (isFirst && book.Brought >= plan.InvitationsPaid || !Accounts.Exists(work, host))
            {
                own.Host = 0;
                work.Write(Kind, newcomer, own);
                return 0;
            }
            var worth = Math.Min(
                BonusPlan.For(guest, plan.Invitation),
                BonusPlan.For(Accounts.Read(work, host), plan.Invitation)
            );
            var coins = worth - own.PaidToHost;
            if (coins <= 0)
                return 0;
            Accounts.Change(work, host, account => account.Coins += coins);
            own.PaidToHost = worth;
            work.Write(Kind, newcomer, own);
            book.Brought += isFirst ? 1 : 0;
            book.UntoldCoins += coins;
            if (!book.Untold.Contains(newcomer))
                book.Untold.Add(newcomer);
            work.Write(Kind, host, book);
            return host;
        });

    /// <summary>Whether a player's list of friends has room, or has a friend who has never played and can be removed.</summary>
    private static bool HasRoom(Transaction work, FriendBook book) =>
        book.Friends.Count < MostFriends || FindIdle(work, book) != 0;

    /// <summary>
    /// If the player's list is full, removes a friend who has never played, since anybody can fill a list with new accounts.
    /// </summary>
    private static void MakeRoom(Transaction work, long player, FriendBook book)
    {
        if (book.Friends.Count < MostFriends)
            return;
        var idle = FindIdle(work, book);
        book.Friends.Remove(idle);
        var other = Open(work, idle);
        other.Friends.Remove(player);
        work.Write(Kind, idle, other);
    }

    /// <summary>The lowest id of a friend who has never played; 0 for none.</summary>
    private static long FindIdle(Transaction work, FriendBook book) =>
        book
            .Friends.Keys.Order()
            .FirstOrDefault(id => work.Read<Account>(Accounts.Kind, id) is not { Games.Played: > 0 });

    /// <summary>
    /// Returns the newcomers for whom the player was paid since the last call, the coins for them, and the player's account; null
    /// without such newcomers.
    /// </summary>
    public (IReadOnlyList<long> Newcomers, int Coins, Account Account)? TakeNews(long player) =>
        store.Do<(IReadOnlyList<long>, int, Account)?>(work =>
        {
            var book = Open(work, player);
            var (news, coins) = (book.Untold, book.UntoldCoins);
            if (news.Count == 0)
                return null;
            (book.Untold, book.UntoldCoins) = ([], 0);
            work.Write(Kind, player, book);
            return (news, coins, Accounts.Read(work, player));
        });

    /// <summary>The score of the games that a player and a friend have played by invitation.</summary>
    public static Duels Score(Transaction work, long player, long friend) =>
        Open(work, player).Friends.GetValueOrDefault(friend) ?? new();

    /// <summary>Adds a game to the score that two friends have against each other.</summary>
    public static void Note(Transaction work, long winner, long loser, long coins)
    {
        Change(winner, loser, duels => (duels.Won, duels.Coins) = (duels.Won + 1, duels.Coins + coins));
        Change(loser, winner, duels => (duels.Lost, duels.Coins) = (duels.Lost + 1, duels.Coins - coins));

        void Change(long player, long friend, Action<Duels> change)
        {
            var book = Open(work, player);
            if (!book.Friends.TryGetValue(friend, out var duels))
                return;
            change(duels);
            work.Write(Kind, player, book);
        }
    }

    /// <summary>Deletes a player's friends and code, and removes the player from the lists of all friends.</summary>
    public static void Forget(Transaction work, long player)
    {
        var own = Open(work, player);
        foreach (var friend in own.Friends.Keys)
        {
            var book = Open(work, friend);
            book.Friends.Remove(player);
            work.Write(Kind, friend, book);
            work.Announce(new FriendLost(friend));
        }
        work.RemoveKey(KeyOf(own.Code));
        work.Delete(Kind, player);
    }

    /// <summary>
    /// Whether the player is a newcomer for whom a friend can be paid. This is true only once for each player and device.
    /// </summary>
    private bool IsNewcomer(Transaction work, long player, string? device) =>
        time.GetUtcNow() - Accounts.Read(work, player).Registered < Newcomer
        && (device is null || Accounts.Settle(work, $"newcomer on {Accounts.Hash(device)}"))
        && Accounts.Settle(work, $"newcomer {player}");

    private static string KeyOf(string code) =>
        $"friend code {string.Concat(code.Where(char.IsAsciiLetterOrDigit)).ToUpperInvariant()}";

    private static FriendBook Open(Transaction work, long player) => work.Read<FriendBook>(Kind, player) ?? new();
}

/// <summary>Announced when a friend of the player has been deleted.</summary>
public sealed record FriendLost(long Player);
