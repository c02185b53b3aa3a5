/*
 * Plays the chest game in two ways. Most tests send numbered actions to a MiniGameDesk on a fake
 * clock, read the latest answer in _heard, and plant the contents of the next chest in the
 * player's run, so that chance has no say. The last two kinds of check leave the desk out and play
 * thousands of seeded MiniGameRun games, to keep the odds and the average gain of the plans within
 * bounds.
 */
using Kestrune.Gallery;
using Kestrune.LocalServer;
using Kestrune.Wire;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests the mini-game, in which the player opens chests, and a skull in one ends the run.</summary>
public sealed class MiniGameDeskTests
{
    private const int Lobby = 1;
    /// <summary>
    /// These numbers go out as the action of an N3 message, so they have to match those that the
    /// desk understands.
    /// </summary>
    private const int PayStars = 0;
    private const int PayGems = 1;
    private const int OpenChest = 2;
    private const int Revive = 3;
    private const int Collect = 4;
    private const int Quit = 5;

    private static readonly MiniGamePlans Plans = MiniGamePlans.Load();
    private static readonly MiniGamePlan Plan = Plans.Plans.Single(plan => plan.Type == Lobby);

    private readonly FakeTimeProvider _time = new(new(2026, 1, 5, 12, 0, 0, TimeSpan.Zero));
    private readonly List<MMessage> _heard = [];
    private readonly DeskStand<MiniGameDesk> _desk;

    public MiniGameDeskTests() => _desk = new(host => new MiniGameDesk(host), _time, _heard.Add);

    [Fact]
    public void Games_pay_the_way_in_and_stopping_pays_once()
    {
        Assert.Equal((3, "P"), (Act(PayStars), State()));
        // Rounds up to whole games: if the way in cost 10 stars and a win brought 3, four games
        // would be played.
        for (var stars = 0; stars < Plan.Stars; stars += Plans.Won)
            _desk.Play(
                new GameFinished(
                    _desk.Player,
                    1,
                    Tables.Load().Cheapest,
                    true,
                    100,
                    new(Side.White, Win.Regular, Ending.PlayedOut, Cube: 1)
                )
            );
        Assert.Equal((0, "I"), (Act(PayStars), State()));
        Assert.Equal(4, Act(Collect));
        Hide(new Good(Good.Coins, 80));
        Assert.Equal((0, "I"), (Act(OpenChest), State()));
        var before = Count(Good.Coins);
        // Of a hundred attempts exactly one may succeed, so asking again never pays twice.
        Assert.Equal(1, Enumerable.Range(0, 100).Count(_ => Act(Collect) == 0));
        Assert.Equal(before + 80, Count(Good.Coins));
        Assert.Equal("L", State());
        _time.Advance(TimeSpan.FromMinutes(Plan.RestMinutes));
        Assert.Equal("P", State());
    }

    [Fact]
    public void A_skull_costs_gems_or_all_but_what_was_safe()
    {
        // The gems cover the way in and one revival exactly, so the second revival below is
        // refused for want of gems.
        Give(new(Good.Gems, Plan.Gems + Plan.Revivals[0]));
        Act(PayGems);
        while (Run(run => run.Stage) < Plan.Safe[0] - 1)
        {
            Hide(new Good(Good.Coins, 10));
            Act(OpenChest);
        }
        // Only the chests of ten coins count as safe; the 1,000 found next are lost with the
        // skull. If Safe[0] were 5, four chests would leave 40 coins.
        var kept = 10 * (Plan.Safe[0] - 1);
        Hide(new Good(Good.Coins, 1000));
        Act(OpenChest);
        Hide(new Good(Good.Marker, 1, 40));
        // The parts of a tuple are evaluated from left to right: the skull is opened, the state is
        // read, and only then is another chest tried, which is refused until the player revives or
        // quits.
        Assert.Equal((0, "D", 4), (Act(OpenChest), State(), Act(OpenChest)));
        Assert.Equal((0, "I", 0L), (Act(Revive), State(), Count(Good.Gems)));
        Hide(new Good(Good.Marker, 1, 40));
        Act(OpenChest);
        Assert.Equal((3, 0, "C"), (Act(Revive), Act(Quit), State()));
        var before = Count(Good.Coins);
        Act(Collect);
        Assert.Equal(before + kept, Count(Good.Coins));
    }

    [Fact]
    public void Nobody_leaves_his_first_run_with_empty_hands()
    {
        Give(new(Good.Gems, 2 * Plan.Gems));
        Act(PayGems);
        // The chest has to be read before it is opened, as opening it uses up what Next holds.
        var found = Run(run => run.Next.Single());
        Assert.Contains(Plan.First!, chest => chest[0].Key == found.Key && chest[0].Quantity == found.Quantity);
        Act(OpenChest);
        Hide(new Good(Good.Marker, 1, 40));
        // The skull comes after the first chest, and yet there has to be something to collect.
        // This is where a first run differs from a later one.
        Assert.Equal((0, 0, "C", 0), (Act(OpenChest), Act(Quit), State(), Act(Collect)));
        Act(PayGems);
        Assert.DoesNotContain(Plan.First!, chest => chest[0] == Run(run => run.Next.Single()));
    }

    [Fact]
    public void Who_pays_not_to_wait_ends_the_rest()
    {
        Give(new(Good.Gems, 2 * Plan.Gems));
        Act(PayGems);
        Act(OpenChest);
        Act(Collect);
        Assert.NotEqual(default, Run(run => run.RestsUntil));
        // Paying during the rest starts a new run at once and clears its end, without any time
        // passing on the clock.
        Act(PayGems);
        Assert.Equal(default, Run(run => run.RestsUntil));
    }

    [Fact]
    public void Special_chests_lead_on_and_the_last_one_holds_the_treasure()
    {
        Give(new(Good.Gems, Plan.Gems));
        Act(PayGems);
        Hide(new Good(Good.Marker, 2, 41));
        Act(OpenChest);
        // One chest leads to stage 3: one step for opening it and two for the marker's quantity.
        Assert.Equal(3, Run(run => run.Stage));
        Run(run =>
            run.Others = [
                [new(Good.Coins, 5)],
                [new(Good.Marker, 1, 40)],
                [new(Good.Coins, 7)],
            ]
        );
        // The marker with id 42 brings the coins of the other chests, 5 and 7, and passes over the
        // skull among them. Others and Next are set only now, since opening the chest before has
        // changed them.
        Run(run => run.Next = [new(Good.Marker, 1, 42)]);
        Act(OpenChest);
        Assert.Equal(12, Run(run => run.Prizes.Single().Quantity));
        Run(run => run.Stage = Plan.Stages.Length - 1);
        Hide(new Good(Good.Coins, 1));
        Act(OpenChest);
        Assert.Equal("C", State());
        // The single coin of the last chest joins the 12 in one prize, and the treasure follows as
        // a second one.
        Assert.Equal([13, Plan.Jackpot[0].Quantity], Run(run => run.Prizes.Select(prize => prize.Quantity)));
    }

    /// <summary>The player always plays to the end, and never pays to go on.</summary>
    [Fact]
    public void Every_plan_can_be_won_and_none_gives_too_much()
    {
        foreach (var plan in Plans.Plans)
        {
            const int runs = 2000;
            var (chance, wins, measures) = (new Random(3), 0, 0.0);
            for (var i = 0; i < runs; i++)
            {
                var run = new MiniGameRun();
                run.Begin(plan, chance, measure: 100);
                while (run.State == MiniGameRun.Running)
                    run.Open(plan, chance);
                wins += run.State == MiniGameRun.Won ? 1 : 0;
                // Quitting takes away what a skull puts at risk, so the prizes are counted only
                // afterwards.
                run.Quit(plan, default);
                measures += run.Prizes.Where(prize => prize.Code == Good.Measures).Sum(prize => prize.Quantity) / 100.0;
            }
            // Between 200 and 1,500 of the 2,000 runs have to be won, and a run may bring four
            // measures on average at most.
            Assert.InRange(wins, runs / 10, runs * 3 / 4);
            Assert.InRange(measures / runs, 0, 4);
        }
    }

    private string State()
    {
        _desk.Ask("N2", Lobby);
        return _heard[^1].GetString(3);
    }

    /// <summary>
    /// Returns the result code: 0 for success, 3 when the player can't pay, and 4 when the action
    /// doesn't fit the state.
    /// </summary>
    private int Act(int action)
    {
        _desk.Ask("N3", Lobby, action);
        return _heard[^1].GetInt(0);
    }

    /// <summary>
    /// Replaces the next chest only, so it has to be called again before each opening that a test
    /// relies on.
    /// </summary>
    private void Hide(Good good) => Run(run => run.Next = [good]);

    private void Give(Good good) =>
        _desk.Desk.Do(
            _desk.Player,
            Lobby,
            (goods, _, _) =>
            {
                goods.Give(good);
                return true;
            }
        );

    private long Count(string code) => _desk.Desk.Do(_desk.Player, Lobby, (goods, _, _) => goods.Count(code));

    /// <summary>
    /// Serves for reading and for changing, as an assignment also has a value that can be returned.
    /// </summary>
    private T Run<T>(Func<MiniGameRun, T> change) => _desk.Desk.Do(_desk.Player, Lobby, (_, _, run) => change(run));

    /// <summary>
    /// Not even a player who knew what is in the next chest would gain anything. Twenty gems are worth five stakes in
    /// the store.
    /// </summary>
    [Fact]
    public void Who_looks_first_gains_nothing_from_runs_that_he_buys()
    {
        const int runs = 4000;
        const int end = 40;
        var chance = new Random(7);
        foreach (var plan in MiniGamePlans.Load().Plans)
            for (var revivals = 0; revivals <= plan.Revivals.Length; revivals++)
            {
                // Each limit of revivals is a strategy of its own, from buying none to buying as
                // many as the plan sells.
                var gain = Enumerable.Range(0, runs).Sum(_ => GainOf(plan, revivals));
                Assert.InRange(gain / runs, -20, 0);
            }

        double GainOf(MiniGamePlan plan, int revivals)
        {
            var (run, paid) = (new MiniGameRun(), plan.Gems);
            run.Begin(plan, chance, measure: 100);
            while (run.State == MiniGameRun.Running)
            {
                var isBad = run.Next.Exists(good => good is { Code: Good.Marker, Id: end });
                // A player who sees the skull and wants no more revivals stops before opening it,
                // and so keeps what was found.
                if (isBad && run.UsedRevivals == revivals)
                    break;
                run.Open(plan, chance);
                if (!isBad)
                    continue;
                // The price has to be read before reviving, which uses up the revival that it
                // belongs to.
                paid += run.RevivalPrice(plan)!.Value;
                run.Revive(plan, chance);
            }
            // The result is in stakes, at four gems each. Winning 250 hundredths and 12 gems for
            // 20 gems paid makes 2.5 - 2 = 0.5. Sum returns a double, so no fraction is cut off.
            return Sum(Good.Measures) / 100 + (Sum(Good.Gems) - paid) / 4;

            double Sum(string code) => run.Prizes.Where(good => good.Code == code).Sum(good => good.Quantity);
        }
    }
}
