/*
 * Checks the bingo desk by the player's balance: what draws take, what games add, and that prizes
 * are paid once. Tests start from Open, whose login hands out the welcome balls, and then change
 * goods and progress directly through Do. Requests go out by code, and the newest message in
 * _heard is the answer that is read.
 */
using Kestrune.Gallery;
using Kestrune.Wire;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests what the bingo costs and pays.</summary>
public sealed class BingoDeskTests
{
    private static readonly BingoPlan Plan = BingoPlan.Load();

    private readonly FakeTimeProvider _time = new(new(2026, 1, 5, 12, 0, 0, TimeSpan.Zero));
    private readonly List<MMessage> _heard = [];

    [Fact]
    public void A_claim_sent_a_hundred_times_pays_once()
    {
        var desk = Open();
        desk.Desk.Do(
            desk.Player,
            (_, progress) =>
            {
                // One card short of the goal, with card 1 fully marked. H4 collects that card and
                // so reaches Plan.Required, which H5 needs, hence the order of the two below.
                progress.Collected = Plan.Required - 1;
                progress.Cards[1].Marked.UnionWith(Enumerable.Range(0, 25));
            }
        );
        var before = Coins();
        Assert.Equal(1, Enumerable.Range(0, 100).Count(_ => Ask("H4", 1) == 0));
        Assert.Equal(1, Enumerable.Range(0, 100).Count(_ => Ask("H5") == 0));
        Assert.Equal(before + desk.CoinsIn(Plan.Cards[1].Prize) + desk.CoinsIn(Plan.Prize), Coins());
        Ask("H2");
        Assert.Equal("R", _heard[^1].GetString(1));

        long Coins() => desk.Desk.Do(desk.Player, (goods, _) => goods.Count(Good.Coins));

        int Ask(string code, params object[] values)
        {
            desk.Ask(code, values);
            return _heard[^1].GetInt(0);
        }
    }

    [Fact]
    public void What_waits_when_a_plan_ends_is_paid_with_the_next_login()
    {
        var desk = Open();
        var before = desk.Desk.Do(
            desk.Player,
            (goods, progress) =>
            {
                progress.Collected = Plan.Required - 1;
                progress.Cards[1].Marked.UnionWith(Enumerable.Range(0, 25));
                return goods.Count(Good.Coins);
            }
        );
        // The plan runs out with the card and the plan's prize both unclaimed. The first login
        // pays them and starts again at 0 collected cards, and the second must add nothing.
        _time.Advance(TimeSpan.FromDays(Plan.Days));
        desk.LogIn();
        desk.LogIn();
        Assert.Equal(
            (before + desk.CoinsIn(Plan.Cards[1].Prize) + desk.CoinsIn(Plan.Prize), 0),
            desk.Desk.Do(desk.Player, (goods, progress) => (goods.Count(Good.Coins), progress.Collected))
        );
    }

    [Fact]
    public void Draws_cost_balls_and_are_refused_without_them()
    {
        var desk = Open();
        // Counts down the balls that should remain after each draw of Plan.Many, and stops when
        // the next draw could no longer be paid in full.
        for (var left = Plan.Welcome - Plan.Many; left >= 0; left -= Plan.Many)
        {
            desk.Ask("H3", 1);
            Assert.Equal(left, _heard[^1].GetInt(1));
            Assert.Equal(Plan.Many, _heard[^1].GetComp(2).Count);
            // Crates may have brought balls, which are taken away here.
            desk.Desk.Do(desk.Player, (goods, _) => goods.Take("BI", goods.Count("BI") - left));
        }
        desk.Ask("H3", 0);
        Assert.NotEqual(0, _heard[^1].GetInt(0));
    }

    [Fact]
    public void Games_bring_balls_and_won_ones_more()
    {
        var desk = Open();
        var table = Tables.Load().Cheapest;
        desk.Finish(table, hasWon: true);
        desk.Finish(table, hasWon: false);
        Assert.Equal("H1", _heard[^1].Code);
        // Index 0 fits the cheapest table, on which both games are played.
        Assert.Equal(Plan.Welcome + Plan.Won[0] + Plan.Lost[0], _heard[^1].GetInt(8));
    }

    private DeskStand<BingoDesk> Open()
    {
        var desk = new DeskStand<BingoDesk>(host => new BingoDesk(host), _time, _heard.Add);
        desk.LogIn();
        return desk;
    }
}
