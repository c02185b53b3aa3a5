using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// What a player owns, within one piece of work. Coins, gems and experience are part of his account; everything else, such
/// as the hammers of one feature that another one gives away, is counted here, and stays when a plan ends.
/// </summary>
/// <param name="work">In which all of it happens.</param>
/// <param name="player">Whose.</param>
public sealed class Belongings(Transaction work, long player)
{
    private const string Kind = "belongings";

    /// <summary>For what is a part of the same work.</summary>
    internal Transaction Work => work;

    internal long Player => player;

    /// <summary>Read at once: lists of goods are often put together when the work is done.</summary>
    private readonly int _level = Accounts.Read(work, player).Level;

    /// <summary>He was in the plan before, and is there again because the clock was changed.</summary>
    internal bool IsBack { get; init; }

    /// <summary>A booster was given, of which the player has to hear.</summary>
    internal bool HasBooster { get; private set; }

    /// <summary>What was taken in this piece of work.</summary>
    internal List<Good> Spent { get; } = [];

    /// <summary>By which coins are counted that a plan promises him. It is kept as it was when he began the plan.</summary>
    public long Measure
    {
        get => field > 0 ? field : Accounts.Read(work, player).PrizeMeasure;
        init;
    }

    public int Level => Accounts.Read(work, player).Level;

    public string Nickname => Accounts.Read(work, player).Nickname;

    /// <summary>The player's face.</summary>
    public string Avatar => Accounts.Read(work, player).Avatar;

    /// <inheritdoc cref="Feed.Reachable"/>
    public int[] Reachable(IEnumerable<int> tables) => [.. Feed.Reachable(Accounts.Read(work, player), tables)];

    public void Give(params IEnumerable<Good> goods)
    {
        foreach (var good in goods)
            if (good.Code == Good.Booster)
                Boost(good.Id, good.Quantity);
            else
                Give(AsGiven(good));
    }

    /// <summary>Gives what everybody begins a plan with, once.</summary>
    public void Welcome(params IEnumerable<Good> goods)
    {
        if (!IsBack)
            Give(goods);
    }

    /// <summary>Tells him what he gets, or could get.</summary>
    public CompositeParam List(params IEnumerable<Good> goods) => Good.List(Good.Sum(goods.Select(AsGiven)));

    /// <summary>What it is for him: coins by his measure, and nothing that he can't use yet.</summary>
    public Good AsGiven(Good good) => good.For(Measure).UsableAt(_level);

    /// <param name="id">Of packs, which aren't all alike.</param>
    public long Count(string code, int id) => Count(Good.KeyOf(code, id));

    public long Count(string code) =>
        code switch
        {
            Good.Coins => Accounts.Read(work, player).Coins,
            Good.Gems => Accounts.Read(work, player).Gems,
            _ => Read().GetValueOrDefault(code),
        };

    /// <summary>Makes him own so much of something, whatever he had.</summary>
    public void Set(string code, long quantity) => Add(code, Math.Max(0, quantity) - Count(code));

    /// <inheritdoc cref="Take(string, long)"/>
    public bool Take(string code, long quantity, int id) => Take(Good.KeyOf(code, id), quantity);

    /// <summary>False, and nothing taken, when the player has less.</summary>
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
        if (good.Code != Good.Marker)
            Add(good.Key, good.Quantity);
    }

    private void Boost(int feature, long seconds)
    {
        Boosters.Start(work, player, feature, seconds, work.Time.GetUtcNow());
        HasBooster = true;
    }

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
                Accounts.Change(work, player, account => account.Experience += quantity);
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
