using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// The goods that a player owns, within one transaction. Coins, gems and experience are part of the account, boosters start at
/// once, and vouchers expire; everything else, such as the hammers of one feature that another one gives away, is counted here.
/// </summary>
public sealed class Belongings(Transaction work, long player)
{
    private const string Kind = "belongings";

    /// <summary>The transaction, for other changes that belong to it.</summary>
    internal Transaction Work => work;

    internal long Player => player;

    /// <summary>The player's level, read at once since lists of goods are often put together after the transaction.</summary>
    private readonly int _level = Accounts.Read(work, player).Level;

    /// <summary>The goods that the player has used up in this transaction.</summary>
    internal List<Good> Spent { get; } = [];

    /// <summary>
    /// The measure by which prizes are turned into coins. The player's plan may have fixed one; otherwise it is the player's
    /// present measure.
    /// </summary>
    public long Measure
    {
        get => field > 0 ? field : Accounts.Read(work, player).PrizeMeasure;
        init;
    }

    public int Level => Accounts.Read(work, player).Level;

    public string Nickname => Accounts.Read(work, player).Nickname;

    public string Avatar => Accounts.Read(work, player).Avatar;

    /// <inheritdoc cref="Feed.Reachable"/>
    public int[] Reachable(IEnumerable<int> tables) => [.. Feed.Reachable(Accounts.Read(work, player), tables)];

    /// <inheritdoc cref="Feed.WorthDouble"/>
    public int[] WorthDouble(IEnumerable<int> tables) => [.. Feed.WorthDouble(Accounts.Read(work, player), tables)];

    public void Give(params IEnumerable<Good> goods)
    {
        foreach (var good in goods.Select(AsGiven).SelectMany(good => good.Content))
            if (good.Code == Good.Booster)
                Boost(good.Id, good.Quantity);
            else
                Give(good);
    }

    /// <summary>Describes goods for the client in the amounts that this player gets.</summary>
    public CompositeParam List(params IEnumerable<Good> goods) => Good.List(Good.Sum(goods.Select(AsGiven)));

    /// <summary>
    /// The good as this player gets it: coins or vouchers in place of hundredths of the measure, and gems in place of packs until
    /// the album opens.
    /// </summary>
    public Good AsGiven(Good good) => good.For(Measure).UsableAt(_level);

    /// <summary>How many goods with this code and id the player has.</summary>
    /// <param name="id">The id, for goods such as packs that aren't all alike.</param>
    public long Count(string code, int id) => Count(Good.KeyOf(code, id));

    public long Count(string code) =>
        code switch
        {
            Good.Coins => Accounts.Read(work, player).Coins,
            Good.Gems => Accounts.Read(work, player).Gems,
            _ when Good.Of(code, 0) is { Code: Good.Voucher, Id: var stake } => Vouchers.Count(work, player, stake),
            _ => Read().GetValueOrDefault(code),
        };

    /// <summary>Sets how many goods with this code the player owns.</summary>
    public void Set(string code, long quantity) => Add(code, Math.Max(0, quantity) - Count(code));

    /// <inheritdoc cref="Take(string, long)"/>
    public bool Take(string code, long quantity, int id) => Take(Good.KeyOf(code, id), quantity);

    /// <summary>
    /// Takes goods from the player. False, and nothing is taken, when the player has too few. Coins that may still be lost in the
    /// present game don't count.
    /// </summary>
    public bool Take(string code, long quantity)
    {
        if (quantity < 0 || (code == Good.Coins ? Accounts.Free(work, player) : Count(code)) < quantity)
            return false;
        Add(code, -quantity);
        if (quantity > 0)
            Spent.Add(Good.Of(code, quantity));
        return true;
    }

    private void Give(Good good)
    {
        if (good.Code == Good.Voucher)
            Vouchers.Give(work, player, good.Id, good.Quantity);
        else if (good.Code != Good.Marker)
            Add(good.Key, good.Quantity);
    }

    private void Boost(int feature, long seconds) =>
        Boosters.Start(work, player, feature, seconds, work.Time.GetUtcNow());

    private void Add(string code, long quantity)
    {
        switch (code)
        {
            case Good.Coins:
                Accounts.Change(work, player, account => account.Coins += quantity);
                break;
            case Good.Gems:
                Accounts.Change(work, player, account => account.Gems += quantity);
                break;
            case Good.Experience:
                Accounts.Change(work, player, account => account.Learn(quantity));
                break;
            default:
                var owned = Read();
                owned[code] = owned.GetValueOrDefault(code) + quantity;
                work.Write(Kind, player, owned);
                break;
        }
    }

    private Dictionary<string, long> Read() => work.Read<Dictionary<string, long>>(Kind, player) ?? [];
}
