using System.Security.Cryptography;
using System.Text;

namespace Kestrune.LocalServer;

/// <summary>The players' accounts. What a call returned is safe on disk.</summary>
public sealed class Accounts(Store store, TimeProvider time, double experience = 0)
{
    private const string Kind = "account";
    private const long FirstId = 1001;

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

    public Account Get(long id) => store.Do(work => Read(work, id));

    public Account Change(long id, Action<Account> change) => store.Do(work => Change(work, id, change));

    /// <summary>Changes an account within a larger piece of work.</summary>
    public static Account Change(Transaction work, long id, Action<Account> change)
    {
        var account = Read(work, id);
        change(account);
        if (account.Coins < 0 || account.Gems < 0)
            throw new InvalidOperationException($"Player {id} can't pay that.");
        work.Write(Kind, id, account);
        return account;
    }

    /// <summary>Makes all changes together, once for each name: false, and nothing done, when it was settled before.</summary>
    public bool Settle(string name, params (long Player, Action<Account> Change)[] changes) =>
        store.Do(work => Settle(work, name, changes));

    public static bool Settle(Transaction work, string name, params (long Player, Action<Account> Change)[] changes)
    {
        if (!work.AddKey($"settled {name}", 0))
            return false;
        foreach (var (player, change) in changes)
            Change(work, player, change);
        return true;
    }

    /// <summary>The player of a device; a new device gets a new one.</summary>
    public Account SignIn(string device, long startingCoins) =>
        store.Do(work =>
        {
            var key = $"device {Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(device)))}";
            if (work.FindKey(key) is { } known)
                return Read(work, known);

            var account = Create(work.NextId(Kind, FirstId), startingCoins);
            work.AddKey(key, account.Id);
            work.Write(Kind, account.Id, account);
            return account;
        });

    private Account Create(long id, long coins) =>
        new()
        {
            Id = id,
            // Short enough for the plate beside the board.
            Nickname = $"Guest{id - FirstId + 1}",
            Avatar = Avatars[(int)(id % Avatars.Count)],
            Coins = coins,
            Experience = experience,
            Registered = time.GetUtcNow(),
        };

    public static bool Exists(Transaction work, long id) => work.Read<Account>(Kind, id) is not null;

    public static List<Account> ReadAll(Transaction work) => work.ReadAll<Account>(Kind);

    public static Account Read(Transaction work, long id) =>
        work.Read<Account>(Kind, id) ?? throw new KeyNotFoundException($"There is no player {id}.");
}
