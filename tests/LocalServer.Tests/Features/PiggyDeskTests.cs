using Kestrune.Gallery;
using Kestrune.LocalServer;
using Kestrune.Wire;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests how the piggy bank is filled, what it costs and what it holds.</summary>
public sealed class PiggyDeskTests : IDisposable
{
    private const double Experience = 500;
    private static readonly PiggyPlan Plan = PiggyPlan.Load();

    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;
    private readonly FakeTimeProvider _time = new(new(2026, 1, 5, 12, 0, 0, TimeSpan.Zero)); // a Monday
    private readonly Store _store;
    private readonly PiggyDesk _desk;
    private readonly long _player;

    public PiggyDeskTests()
    {
        _store = Store.Open(_folder, _time);
        _desk = new PiggyDesk(new(_store, new Sessions(), _time));
        _player = new Accounts(_store, _time, Experience).SignIn("saver", 0).Id;
    }

    private static long Full => FullOf(0);

    private static long Start => (long)(Full * Plan.Start);

    public void Dispose()
    {
        _store.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void Games_fill_the_piggy_bank_up_to_its_cap_and_faster_in_a_rush()
    {
        Play(wins: 1, losses: 1);
        Assert.Equal(Start + (long)(Full * (Plan.Win + Plan.Loss)), Buy(0)["C"]);

        _time.Advance(TimeSpan.FromDays(5));
        Play(wins: 1);
        // The coins in the second piggy bank, which costs money, go by the player's measure, as in packages.
        var second = FullOf(1);
        Assert.Equal((long)(second * Plan.Start) + (long)(second * Plan.Win * Plan.Rush.By), Buy(1)["C"]);
    }

    [Fact]
    public void A_full_piggy_bank_holds_all_its_goods_and_the_player_gets_them()
    {
        Play(wins: 40);
        var goods = Buy(0);
        Assert.Equal(Full, goods["C"]);
        Assert.Equal(
            Plan.Tiers[0].Goods.SelectMany(i => i.Goods).Select(good => good.Code).Append("C").Order(),
            goods.Keys.Order()
        );
        Assert.Equal(Full, _store.Do(work => Accounts.Read(work, _player)).Coins);
        // The first piggy bank can't be bought again; now the second one is for sale.
        Assert.Equal(
            [false, true, false],
            _desk.Packages.Take(3).Select(package => _store.Do(work => package.IsFor!(new(work, _player))))
        );
    }

    /// <summary>The coins of a newcomer would be worth nothing to a player who gets the first piggy bank on a high level.</summary>
    [Theory]
    [InlineData(2, 4_000)]
    [InlineData(30, 300_000)]
    public void The_first_piggy_bank_is_worth_a_few_games_to_everybody(int level, long full)
    {
        var player = new Accounts(_store, _time, Levels.Start(level)).SignIn($"on level {level}", 0);
        Play(player.Id, wins: 40);
        Assert.Equal(full, Buy(0, player.Id)["C"]);
    }

    /// <summary>Packages in the store are counted by the player's present measure, too.</summary>
    [Fact]
    public void A_full_piggy_bank_grows_with_its_player()
    {
        var heard = new List<MMessage>();
        var stand = new DeskStand<PiggyDesk>(host => new PiggyDesk(host), _time, heard.Add, Levels.Start(16));
        stand.Change(account => account.Games.HighestBet = 7_500);
        Assert.True(stand.Sell(stand.Desk.Packages.First()));
        for (var i = 0; i < 40; i++)
            Win();
        stand.Grow(Levels.Start(28));
        stand.Change(account => account.Games.HighestBet = 75_000);
        heard.Clear();
        Win();
        // The client learns of the cap, and then that the game has added nothing.
        var full = Good.CoinsOf(Plan.Tiers[1].Cap, Levels.Stake(28));
        Assert.Equal(["K1", "K2"], heard.Select(message => message.Code));
        Assert.Equal((full, full), (heard[0].GetLong(4), heard[0].GetLong(7)));
        Assert.Equal((full, 0), (heard[1].GetLong(5), heard[1].GetLong(8)));

        void Win() => stand.Play(Game(stand.Player, 1, hasWon: true));
    }

    [Fact]
    public void A_free_piggy_bank_waits_until_it_is_broken_and_others_are_followed_by_the_next()
    {
        Play(wins: 10);
        _time.Advance(TimeSpan.FromDays(Plan.Days));
        Assert.Equal(Start + 10 * (long)(Full * Plan.Win), Buy(0)["C"]);
        Play(wins: 10);
        _time.Advance(TimeSpan.FromDays(Plan.Days));
        Assert.Equal((long)(FullOf(1) * Plan.Start), Buy(1)["C"]);
    }

    /// <summary>The days to which the clock is set, one after the other. The last one is right.</summary>
    [Theory]
    [InlineData(0, 14, 0, 14, 0)]
    [InlineData(0, 42, 0, 42, 0)]
    [InlineData(0, -9100, 0)]
    [InlineData(0, 21, 7, 21)]
    [InlineData(0, 21, -9100, 21)]
    public void Starts_with_a_wrong_clock_take_nothing_out_of_the_piggy_bank(params int[] days)
    {
        Buy(0);
        var (first, full) = (_time.GetUtcNow(), FullOf(1));
        foreach (var day in days)
        {
            _time.AdjustTime(first.AddDays(day));
            Play(wins: 2);
        }
        Assert.Equal((long)(full * Plan.Start) + 2 * days.Length * (long)(full * Plan.Win), Buy(1)["C"]);
    }

    [Fact]
    public void A_paid_piggy_bank_brings_what_it_held_however_late_it_is_handed_over()
    {
        Buy(0);
        Play(wins: 40);
        _time.Advance(TimeSpan.FromDays(2)); // On Wednesdays the piggy bank holds more.
        var (payments, payment) = BeginToPay();
        payments.End(payment.Token, PaymentState.Later);

        _time.Advance(TimeSpan.FromDays(Plan.Days + 1));
        var full = FullOf(1);
        var goods = payments.Deliver(_player, payment.Token)!.Package.Goods;
        Assert.Equal((long)(full * Plan.Boost.By), goods["C"]);
        Assert.Equal(1, goods["K3"]);
    }

    /// <summary>The piggy bank's time is up while the player is paying, and a game may have begun to fill the next one.</summary>
    [Theory]
    [InlineData(false, PaymentState.Paid)]
    [InlineData(true, PaymentState.Declined)]
    public void Nobody_pays_for_one_piggy_bank_and_gets_the_next(bool hasNext, PaymentState expected)
    {
        Buy(0);
        Play(wins: 40);
        _time.Advance(TimeSpan.FromDays(Plan.Days) - TimeSpan.FromMinutes(1));
        var (payments, payment) = BeginToPay();
        _time.Advance(TimeSpan.FromMinutes(2));
        if (hasNext)
            Play(wins: 1);
        Assert.Equal(expected, payments.End(payment.Token, PaymentState.Paid)!.State);
        var full = FullOf(1);
        Assert.Equal(hasNext ? null : full, payments.Deliver(_player, payment.Token)?.Package.Goods["C"]);
    }

    /// <summary>After the largest piggy bank comes another of its size, which the player could take for the one that is paid.</summary>
    [Fact]
    public void Whoever_pays_later_has_the_next_piggy_bank_at_once()
    {
        var measure = Levels.Stake(Levels.At(Experience));
        var full = Good.CoinsOf(Plan.Tiers[^1].Cap, measure);
        var piggy = new PiggyBank
        {
            Tier = Plan.Tiers.Length - 1,
            Measure = measure,
            Coins = full,
            End = _time.GetUtcNow().AddDays(1),
        };
        _store.Do(work => work.Write("piggy", _player, piggy));
        var (payments, late) = BeginToPay(Plan.Tiers.Length);
        payments.End(late.Token, PaymentState.Later);
        var next = BeginToPay(Plan.Tiers.Length).Payment;
        payments.End(next.Token, PaymentState.Paid);
        _time.Advance(TimeSpan.FromMinutes(1));
        Assert.Equal((long)(full * Plan.Start), Deliver(next));
        Assert.Equal(full, Deliver(late));

        long Deliver(Payment payment) => payments.Deliver(_player, payment.Token)!.Package.Goods["C"];
    }

    [Theory]
    // On Wednesdays stickers are added, in whose place players get gems until the album opens.
    [InlineData(7, "G", 3)]
    [InlineData(8, "K3", 1)]
    public void Players_are_told_of_the_goods_that_they_get(int level, string good, int quantity)
    {
        _time.Advance(TimeSpan.FromDays(2));
        var player = new Accounts(_store, _time, Levels.Start(level)).SignIn($"on level {level}", 0).Id;
        var told = Buy(0, player);
        Assert.Equal([Good.Coins, good], told.Keys);
        Assert.Equal(quantity, told[good]);
        Assert.Equal(quantity, _store.Do(work => new Belongings(work, player).Count(good)));
    }

    [Fact]
    public void Games_take_nothing_out_of_a_piggy_bank_that_was_filled_when_its_cap_was_higher()
    {
        var piggy = new PiggyBank
        {
            Id = 1,
            Coins = 2 * Full,
            End = _time.GetUtcNow().AddDays(1),
        };
        _store.Do(work => work.Write("piggy", _player, piggy));
        Play(wins: 1);
        Assert.Equal(2 * Full, Buy(0)["C"]);
    }

    [Fact]
    public void A_client_that_knows_no_free_piggy_bank_gets_what_is_in_it()
    {
        var heard = new List<MMessage>();
        var stand = new DeskStand<PiggyDesk>(host => new PiggyDesk(host), _time, heard.Add);
        for (var i = 0; i < 2; i++)
        {
            stand.Ask("LU");
            Assert.Equal((double)Plan.Tiers[1].Price, heard[^1].GetDouble(5));
            Assert.Equal(i * Start, stand.Coins);
            stand.LogIn();
        }
        // On Wednesdays a pack is added, however little is in the piggy bank.
        _time.Advance(TimeSpan.FromDays(2));
        stand.Ask("LU");
        var least = heard[^1].GetComp(12).Params.Cast<CompositeParam>().Last();
        Assert.Equal("K", least.GetComp(2).Params.Cast<CompositeParam>().Single().GetString(0));
    }

    /// <summary>Lets the player begin to pay for a piggy bank.</summary>
    private (Payments Payments, Payment Payment) BeginToPay(int tier = 2)
    {
        var plan = MessagePlan.Load() with { Others = [.. _desk.Packages] };
        var payments = new Payments(_store, plan, _time);
        return (payments, payments.Begin(_player, plan.FindPackage($"piggy-{tier}")!)!);
    }

    private void Play(int wins, int losses = 0) => Play(_player, wins, losses);

    private void Play(long player, int wins, int losses = 0)
    {
        for (var i = 0; i < wins + losses; i++)
            ((IGameFollower)_desk).OnGame(Game(player, i, hasWon: i < wins));
    }

    private static GameFinished Game(long player, long id, bool hasWon) =>
        new(player, id, Tables.Load().Cheapest, hasWon, 0, new(Side.White, Win.Regular, Ending.PlayedOut, Cube: 1));

    private static long FullOf(int tier) => Good.CoinsOf(Plan.Tiers[tier].Cap, Levels.Stake(Levels.At(Experience)));

    private Dictionary<string, long> Buy(int tier, long? player = null) =>
        _store.Do(work => _desk.Packages.ElementAt(tier).GiveTo(work, player ?? _player));
}
