using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>
/// The piggy bank: games fill it with coins, and the player gets them by breaking it. The smallest is free, and the others cost
/// money. After a broken one comes a larger one, up to the largest. Only those that cost money are replaced after some days.
/// </summary>
public sealed partial class PiggyDesk(FeatureHost host) : FeatureDesk(host, "piggy")
{
    private const string Kind = "piggy";
    private const string Owed = "piggy owed";

    private static readonly CompositeParam Nothing = new();

    private readonly PiggyPlan _plan = PiggyPlan.Load();

    /// <summary>Two packages for each tier: one for usual clients, and one for clients that know no tiers.</summary>
    public override IEnumerable<Package> Packages =>
        [
            .. _plan.Tiers.Select((_, tier) => Sell(NameOf(tier), "package", tier)),
            .. _plan.Tiers.Select((_, tier) => Sell(OldName(tier), "piggy", tier)),
        ];

    public override void PayOwed(Transaction work, long player)
    {
        if (work.Read<Good[]>(Owed, player) is not { } owed)
            return;
        new Belongings(work, player).Give(owed);
        work.Delete(Owed, player);
    }

    public override void Register(CommandTable commands)
    {
        Answer(commands, "K1", (session, _) => SendPlan(session));
        commands.Add("LU", (session, _) => SendOldForm(session));
    }

    protected override bool IsIntroducedByResult => true;

    protected override void OnGame(GameNews news)
    {
        if (news is not GameFinished game)
            return;
        // Clients are told the cap only with the plan.
        if (Store.Do(work => Grow(work, game.Player)) && Sessions.Find(game.Player) is { } session)
            SendPlan(session);
        var (piggy, added) = Store.Do(work => Fill(work, game));
        Send(game.Player, "K2", new GameAward(piggy.Id, game.Game) { Total = piggy.Coins }, added);
    }

    private static string NameOf(int tier) => $"piggy-{tier + 1}";

    private static string OldName(int tier) => $"old-piggy-{tier + 1}";

    private Package Sell(string name, string product, int tier) =>
        new(name, _plan.Tiers[tier].Price, [])
        {
            Product = product,
            IsFor = sale => IsOpenTo(sale.Work, sale.Player) && Read(sale.Work, sale.Player, sale.Plan).Tier == tier,
            Plan = sale => Read(sale.Work, sale.Player, sale.Plan).Id,
            Open = Break,
        };

    /// <summary>Returns what a player gets for breaking the piggy bank, and replaces it by the next one.</summary>
    private IEnumerable<Good> Break(Sale sale)
    {
        var (work, player, begun, bought) = sale;
        var piggy = Read(work, player, bought);
        var tier = _plan.Tiers[piggy.Tier];
        var full = 100.0 * piggy.Coins / CapOf(piggy);
        work.Write(Kind, player, Begin(work, player, piggy.Id + 1, Math.Min(piggy.Tier + 1, _plan.Tiers.Length - 1)));
        return
        [
            new Good(Good.Coins, (long)(piggy.Coins * _plan.Boost.At(begun))),
            .. tier.Goods.Where(interval => interval.From <= full).SelectMany(interval => interval.Goods),
            .. _plan.Boost.GoodsAt(begun),
        ];
    }

    /// <summary>Raises the cap with the player's measure. The piggy bank stays as full as it is, so it gets more coins, too.</summary>
    /// <returns>Whether the cap has risen.</returns>
    private bool Grow(Transaction work, long player)
    {
        var piggy = Read(work, player);
        var (cap, measure) = (CapOf(piggy), Accounts.Read(work, player).Measure);
        piggy.Measure = Math.Max(piggy.Measure, measure);
        if (CapOf(piggy) == cap)
            return false;
        piggy.Coins = (long)((Int128)piggy.Coins * CapOf(piggy) / cap);
        work.Write(Kind, player, piggy);
        return true;
    }

    private (PiggyBank Piggy, long Added) Fill(Transaction work, GameFinished game)
    {
        var piggy = Read(work, game.Player);
        var share = (game.HasWon ? _plan.Win : _plan.Loss) * _plan.Rush.At(Now);
        var before = piggy.Coins;
        Add(piggy, (long)(CapOf(piggy) * share));
        work.Write(Kind, game.Player, piggy);
        return (piggy, piggy.Coins - before);
    }

    /// <summary>
    /// The player's piggy bank. One whose time is up is replaced by another of its tier, unless it is free, and comes back with the
    /// coins of both if the clock was wrong then.
    /// </summary>
    /// <param name="bought">The number of the piggy bank that the player is buying, which stays until then; null without a sale.</param>
    private PiggyBank Read(Transaction work, long player, int? bought = null)
    {
        var piggy = work.Read<PiggyBank>(Kind, player);
        if (piggy?.Last is { } last && Now < last.End)
        {
            Add(last, piggy.Coins - StartOf(piggy));
            // If the clock is wrong only now, the time of the one that comes back would otherwise be up once it is right.
            last.End = piggy.End;
            piggy = last;
        }
        if (piggy == null || Now >= piggy.End && piggy.Id != bought && !IsFree(piggy))
        {
            piggy?.Last = null;
            piggy = Begin(work, player, (piggy?.Id ?? 0) + 1, piggy?.Tier ?? 0, piggy);
            work.Write(Kind, player, piggy);
        }
        PutIn(work, player, piggy);
        return piggy;
    }

    /// <summary>Adds the coins that the player got for the piggy bank outside of games, such as from adverts.</summary>
    private void PutIn(Transaction work, long player, PiggyBank piggy)
    {
        var goods = new Belongings(work, player);
        var coins = goods.Count(Good.PiggyCoins);
        if (coins < 1)
            return;
        goods.Take(Good.PiggyCoins, coins);
        Add(piggy, coins);
        work.Write(Kind, player, piggy);
    }

    /// <summary>
    /// Adds coins to a piggy bank, up to its cap. One that holds more, from times with a higher cap, keeps its coins.
    /// </summary>
    private void Add(PiggyBank piggy, long coins) =>
        piggy.Coins = Math.Max(piggy.Coins, Math.Min(CapOf(piggy), piggy.Coins + coins));

    /// <summary>Creates a player's next piggy bank, with the coins that it has from the start.</summary>
    /// <param name="last">The last piggy bank, if it wasn't broken.</param>
    private PiggyBank Begin(Transaction work, long player, int id, int tier, PiggyBank? last = null)
    {
        var piggy = new PiggyBank
        {
            Id = id,
            Tier = tier,
            Measure = Accounts.Read(work, player).Measure,
            End = Now.AddDays(_plan.Days),
            Last = last,
        };
        piggy.Coins = StartOf(piggy);
        return piggy;
    }

    /// <summary>
    /// The end of a piggy bank as clients know it, in Unix seconds. A piggy bank from a time when the clock was ahead lasts longer,
    /// and the end of a free one never comes.
    /// </summary>
    private long EndOf(PiggyBank piggy) =>
        EndWithin(IsFree(piggy) ? DateTimeOffset.MaxValue : piggy.End, TimeSpan.FromDays(_plan.Days))
            .ToUnixTimeSeconds();

    private bool IsFree(PiggyBank piggy) => _plan.Tiers[piggy.Tier].Price == 0;

    /// <summary>The coins that a piggy bank has from the start.</summary>
    private long StartOf(PiggyBank piggy) => (long)(CapOf(piggy) * _plan.Start);

    /// <summary>The most coins that a piggy bank can hold. The cap of a free one goes by the measure for prizes.</summary>
    private long CapOf(PiggyBank piggy) =>
        Good.CoinsOf(_plan.Tiers[piggy.Tier].Cap, IsFree(piggy) ? Account.PrizesBy(piggy.Measure) : piggy.Measure);

    protected override void SendPlan(Session session)
    {
        var now = Now;
        var (piggy, boostGoods) = Store.Do(work =>
            (Read(work, session.PlayerId), new Belongings(work, session.PlayerId).List(_plan.Boost.Goods))
        );
        var tier = _plan.Tiers[piggy.Tier];
        var (boost, rush) = (_plan.Boost.Around(now), _plan.Rush.Around(now));
        session.Send(
            "K1",
            Ok,
            piggy.Id,
            _plan.Tiers.Length,
            piggy.Tier + 1,
            piggy.Coins,
            EndOf(piggy),
            StartOf(piggy),
            CapOf(piggy),
            (double)tier.Price,
            NameOf(piggy.Tier),
            _plan.Boost.By,
            boost.Start,
            boost.End,
            _plan.Rush.By,
            rush.Start,
            rush.End,
            Nothing, // reminders
            "",
            tier.Goods.Select(interval =>
                QuillmarMessages.Group(interval.From, interval.To, Good.List(interval.Goods))
            ),
            boostGoods,
            QuillmarMessages.Group(new[] { "piggy" }, Array.Empty<string>())
        );
    }

    /// <summary>Sends the piggy bank in the form for clients that know no tiers.</summary>
    private void SendOldForm(Session session)
    {
        var (piggy, goods) = Store.Do(work =>
            IsOpenTo(work, session.PlayerId) && ReadForSale(work, session.PlayerId) is var open
                ? (open, ListGoods(open, new Belongings(work, session.PlayerId)))
                : default
        );
        if (piggy is null)
        {
            session.Send("LU", 0);
            return;
        }
        var tier = _plan.Tiers[piggy.Tier];
        var boost = _plan.Boost.Around(Now);
        session.Send(
            "LU",
            piggy.Id,
            piggy.Coins,
            EndOf(piggy),
            StartOf(piggy),
            CapOf(piggy),
            (double)tier.Price,
            OldName(piggy.Tier),
            _plan.Boost.At(Now),
            boost.Start,
            boost.End,
            QuillmarMessages.Group(QuillmarMessages.Group(80, 101)), // when to remind of it; both ends are exclusive
            "",
            goods
        );
    }

    /// <summary>
    /// Describes the goods that a piggy bank holds beside coins, for clients that know no tiers. They show only the first interval
    /// that fits, so each one has all goods that are paid from there on, and those of the day.
    /// </summary>
    private Param[] ListGoods(PiggyBank piggy, Belongings player)
    {
        var intervals = _plan.Tiers[piggy.Tier].Goods;
        return
        [
            .. from start in intervals.Select(interval => interval.From).Append(0).OrderDescending()
            let reached = intervals.Where(interval => interval.From <= start).SelectMany(interval => interval.Goods)
            select QuillmarMessages.Group(start / 100.0, 1.0, player.List([.. reached, .. _plan.Boost.GoodsAt(Now)])),
        ];
    }

    /// <summary>
    /// The player's piggy bank. Clients that know no tiers can't show free ones: these are broken here, and their content is paid
    /// at the next login.
    /// </summary>
    private PiggyBank ReadForSale(Transaction work, long player)
    {
        while (IsFree(Read(work, player)))
            work.Write(Owed, player, Break(new(work, player)).Concat(work.Read<Good[]>(Owed, player) ?? []).ToArray());
        return Read(work, player);
    }
}
