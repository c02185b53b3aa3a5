using System.Security.Cryptography;
using System.Text;
using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>
/// The players' accounts. What a method has changed is on disk when it returns, unless it is part of a larger transaction.
/// </summary>
/// <param name="experience">The experience with which new players begin.</param>
/// <param name="purse">The least coins with which new players begin.</param>
public sealed class Accounts(Store store, TimeProvider time, double experience = 0, long purse = 0)
{
    internal const string Kind = "account";
    private const long FirstId = 1001;
    private const int LongestName = 40;

    // The beginnings of keys that lead to a player's id: from a device to its guest, from a device to the player who is signed
    // in there, and from an outside account.
    private const string Guest = "device ";
    private const string SignedIn = "signed in ";
    private const string Outside = "outside ";
    private const string LastId = "last account";

    /// <summary>The key for the id of the next account that <see cref="Judge"/> checks.</summary>
    private const string NextJudged = "next judged account";

    /// <summary>How long after its last login an account that was never played with can be deleted.</summary>
    private static readonly TimeSpan UnplayedAccountLasts = TimeSpan.FromDays(30);

    /// <summary>The pictures that a player can choose from.</summary>
    public static readonly IReadOnlyList<string> Avatars =
    [
        "a3.png",
        "a4.png",
        "a5.png",
        "a7.png",
        "a8.png",
        "a9.png",
        "a10.png",
        "a11.png",
        "a12.png",
    ];

    /// <summary>The pictures for new players and for made-up rivals: all but the teacher's.</summary>
    public static readonly IReadOnlyList<string> UsualAvatars =
    [
        .. Avatars.Where(avatar => avatar != Persona.Teacher.Avatar),
    ];

    public Account Get(long id) => store.Do(work => Read(work, id));

    /// <summary>
    /// Reads an account, usually without waiting for other work; its last change may reach the disk a moment later. Callers share
    /// the object, which they mustn't change.
    /// </summary>
    public Account Peek(long id) => store.Peek<Account>(Kind, id) ?? throw Missing(id);

    /// <summary>The player's account; null when it doesn't exist any more.</summary>
    public Account? Find(long id) => store.Do(work => work.Read<Account>(Kind, id));

    public bool Exists(long id) => store.Peek<Account>(Kind, id) is not null;

    public Account Change(long id, Action<Account> change) => store.Do(work => Change(work, id, change));

    /// <summary>
    /// Changes an account within a transaction, and throws if the player would then have less than 0 coins or gems. If tables
    /// then give the player more or less for side features, a <see cref="FeedChanged"/> is announced.
    /// </summary>
    public static Account Change(Transaction work, long id, Action<Account> change)
    {
        var account = Read(work, id);
        var feed = Feed.Of(account);
        change(account);
        if (account.Coins < 0 || account.Gems < 0)
            throw new InvalidOperationException($"Player {id} can't pay that.");
        work.Write(Kind, id, account);
        if (Feed.Of(account) != feed)
            work.Announce(new FeedChanged(id));
        return account;
    }

    /// <summary>
    /// Changes several accounts together, but returns false and changes nothing if a change with this name was made before.
    /// </summary>
    public static bool Settle(Transaction work, string name, params (long Player, Action<Account> Change)[] changes)
    {
        if (!work.AddKey($"settled {name}", 0))
            return false;
        foreach (var (player, change) in changes)
            Change(work, player, change);
        return true;
    }

    /// <summary>Finds the player who plays on a device; a new device gets a new guest.</summary>
    /// <param name="isSignedIn">
    /// Whether to find the player who has signed in with a provider on this device. If false, that player is signed out
    /// here, except at the first login after a guest's sign-in: the client may not know of the sign-in yet.
    /// </param>
    public Account SignIn(string device, long startingCoins, bool isSignedIn = false) =>
        store.Do(work =>
        {
            if (!Adopt(work, device) && !isSignedIn)
                work.RemoveKey(SignedIn + Hash(device));
            else if (work.FindKey(SignedIn + Hash(device)) is { } player)
                return Find(work, player, startingCoins);
            return Find(work, FindGuest(work, device, startingCoins), startingCoins);
        });

    /// <summary>
    /// Signs a player in with an account from an outside provider. The first time, the device's guest becomes the player of the
    /// outside account; from then on that account leads to this player on every device, and other devices keep their own guests
    /// for when the player signs out.
    /// </summary>
    /// <param name="bonus">The coins for the first time, before they grow with the player's measure.</param>
    internal (Account Account, bool IsFirst) Connect(string device, Identity identity, long startingCoins, int bonus) =>
        store.Do(work =>
        {
            var id = Hash($"{identity.Issuer}\n{identity.Subject}");
            var known = work.FindKey(Outside + id);
            if (known != work.FindKey(Guest + Hash(device)))
                Adopt(work, device);
            var player = known ?? FindGuest(work, device, startingCoins);
            Find(work, player, startingCoins);
            var account = Change(
                work,
                player,
                account =>
                {
                    account.Outside = new(id[..20], NameOf(identity));
                    account.Coins += known == null ? BonusPlan.For(account, bonus) : 0;
                }
            );
            if (known == null)
                work.SetKey(Outside + id, player);
            work.SetKey(SignedIn + Hash(device), player);
            return (account, known == null);
        });

    /// <summary>Whether there is already an account for this device.</summary>
    internal bool Knows(string device) =>
        store.Do(work =>
            work.FindKey(Guest + Hash(device)) is not null || work.FindKey(SignedIn + Hash(device)) is not null
        );

    public void Delete(long id) => store.Do(work => Deletion.Run(work, id));

    /// <summary>Removes all keys that lead to a deleted player, and sees to it that nobody else gets the player's id.</summary>
    internal static void Close(Transaction work, long id)
    {
        work.SetKey(LastId, NextId(work) - 1);
        foreach (var way in new[] { Guest, SignedIn, Outside })
            work.RemoveKeys(way, id);
    }

    /// <summary>
    /// Lets a device forget its guest if that guest has signed in. This doesn't happen at the sign-in itself: a client that
    /// got no reply to it must still find the same player.
    /// </summary>
    /// <returns>Whether this is the first login since the guest signed in, so that the player can't have signed out.</returns>
    private static bool Adopt(Transaction work, string device)
    {
        if (work.FindKey(Guest + Hash(device)) is not { } guest || work.FindKey(SignedIn + Hash(device)) != guest)
            return false;
        work.RemoveKey(Guest + Hash(device));
        return true;
    }

    private static string NameOf(Identity identity) =>
        string.Concat(SafeText.Clean(identity.Name).Trim().EnumerateRunes().Take(LongestName));

    /// <summary>
    /// Finds a player's account. If it can't be read, a new one takes its place, and the player keeps everything else.
    /// </summary>
    private Account Find(Transaction work, long id, long startingCoins)
    {
        if (!Exists(work, id))
            work.Write(Kind, id, Create(id, startingCoins, isReplacement: true));
        return Read(work, id);
    }

    private long FindGuest(Transaction work, string device, long startingCoins)
    {
        if (work.FindKey(Guest + Hash(device)) is { } known)
            return known;
        for (var i = 0; i < 3 && Judge(work); i++) { }
        var account = Create(NextId(work), startingCoins);
        work.SetKey(Guest + Hash(device), account.Id);
        work.Write(Kind, account.Id, account);
        return account.Id;
    }

    /// <summary>
    /// Checks the oldest account that wasn't checked before, and deletes it if it has no games, gems, payments or outside
    /// account. The check waits while such an account may still be played with.
    /// </summary>
    /// <returns>False when there is no account to check, or the check still waits.</returns>
    private bool Judge(Transaction work)
    {
        var id = work.FindKey(NextJudged) ?? FirstId;
        var account = work.Read<Account>(Kind, id);
        var isUnplayed = account is { Games.Played: 0, Outside: null, Gems: 0 } && !Payments.HasPaid(work, id);
        if (id >= NextId(work) || isUnplayed && time.GetUtcNow() - LastSeen(account!) < UnplayedAccountLasts)
            return false;
        if (isUnplayed)
            Deletion.Run(work, id);
        work.SetKey(NextJudged, id + 1);
        return true;
    }

    private static DateTimeOffset LastSeen(Account account) =>
        account.LastLogin > account.Registered ? account.LastLogin : account.Registered;

    private static long NextId(Transaction work) =>
        Math.Max(work.NextId(Kind, FirstId), (work.FindKey(LastId) ?? 0) + 1);

    internal static string Hash(string text) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text)));

    private Account Create(long id, long coins, bool isReplacement = false) =>
        new()
        {
            Id = id,
            // The name is short enough for the plate beside the board.
            Nickname = $"Guest{id - FirstId + 1}",
            Avatar = UsualAvatars[(int)(id % UsualAvatars.Count)],
            Coins = Math.Max(coins, purse),
            Experience = experience,
            // Otherwise the measure of a player who begins on a higher level would be that of the first level.
            Games = new() { HighestBet = experience > 0 ? (int)Levels.Stake(Levels.At(experience)) : 0 },
            Registered = time.GetUtcNow(),
            IsReplacement = isReplacement,
        };

    public static bool Exists(Transaction work, long id) => work.Read<Account>(Kind, id) is not null;

    /// <summary>The coins that a player can spend: all but those that may still be lost in the present game.</summary>
    public static long Free(Transaction work, long id)
    {
        var account = Read(work, id);
        return account.Stake is { } stake && work.Exists(SavedMatch.Kind, stake.Game)
            ? Math.Max(0, account.Coins - stake.Coins)
            : account.Coins;
    }

    public static List<Account> ReadAll(Transaction work) => work.ReadAll<Account>(Kind);

    /// <summary>
    /// The player's level, or 0 for a deleted player. It is usually read without waiting for other work, since features ask for
    /// it with every throw.
    /// </summary>
    public static int LevelOf(Store store, long id) => store.Peek<Account>(Kind, id)?.Level ?? 0;

    /// <summary>The level by which features count in a player's games, as described at <see cref="Account.LevelInLobby"/>.</summary>
    public static int LevelInGames(Store store, long id) =>
        store.Peek<Account>(Kind, id)?.LevelInLobby ?? LevelOf(store, id);

    /// <summary>How much tables give a player for side features in a game, as described at <see cref="Feed.In"/>.</summary>
    public static Feed FeedOf(Store store, GameNews news) =>
        Feed.In(news.Game, store.Peek<Account>(Kind, news.Player)!);

    public static Account Read(Transaction work, long id) => work.Read<Account>(Kind, id) ?? throw Missing(id);

    private static KeyNotFoundException Missing(long id) => new($"There is no player {id}.");
}
