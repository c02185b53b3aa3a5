/*
 * Draws from the crafting rules with a seeded Random and compares the results with the loaded
 * plan. Single draws are counted by AssertShares, a long run of spins is divided by the villages
 * it finished, and one building is followed through a loss and a repair. Chances and prices are
 * read from the plan, but the ranges of games are written out here, so a change to the plan may
 * call for new ranges.
 */
namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests the odds of the village, and how many games each village takes.</summary>
public sealed class CraftingRulesTests
{
    private const int Spins = 100_000;

    private static readonly CraftingPlan Plan = CraftingPlan.Load();

    /// <summary>
    /// xUnit makes a new instance for each test, so the seed starts over and no test depends on the
    /// draws of another.
    /// </summary>
    private readonly CraftingRules _rules = new(Plan, new Random(7));

    [Fact]
    public void The_machine_the_doors_and_the_shields_keep_to_their_shares()
    {
        var target = new CraftingProgress.Neighbour(new(101, "Amara", "NG", ""));
        AssertShares([.. Plan.Prizes.Select(prize => prize.Chance)], _rules.Spin);
        AssertShares([.. Plan.Raid.Select(loot => loot.Chance)], _rules.Raid);
        AssertShares(
            [Plan.Attack.Shields, 1000 - Plan.Attack.Shields],
            () =>
            {
                target.Levels = [5];
                return _rules.Attack(target, 0).WasShielded ? 0 : 1;
            }
        );
    }

    /// <summary>The player builds as soon as possible and is never attacked.</summary>
    [Fact]
    public void Each_village_takes_the_spins_that_it_should()
    {
        // The games for each village: eight a day, for about two, three and four days.
        (int Least, int Most)[] games = [(13, 19), (19, 29), (26, 38)];
        var taken = new long[Plan.Villages.Length];
        var built = new int[Plan.Villages.Length];
        var spinsInGame = Plan.Games.Tables[^1] is var table ? (table.Least + table.Most) / 2.0 : 0;
        var progress = new CraftingProgress();
        _rules.Begin(progress, "");
        var (tokens, free) = (0L, 0);
        for (var spin = 0; spin < Spins; spin++)
        {
            // Won spins are used up first and not charged to the village, so taken counts just the
            // spins that games have to supply.
            if (free > 0)
                free--;
            else
                taken[progress.Village]++;
            var won = Plan.Prizes[_rules.Spin()].Good;
            tokens +=
                CraftingRules.IsRaid(won) ? Plan.Raid[_rules.Raid()].Tokens
                : CraftingRules.IsAttack(won) ? _rules.Attack(_rules.FindTarget(progress), 0).Tokens
                : won.Code == CraftingDesk.Token ? won.Quantity
                : 0;
            free += won.Code == CraftingDesk.Spin ? (int)won.Quantity : 0;
            for (var building = 0; building < progress.Buildings.Count; building++)
                while (_rules.PriceOf(progress, building) is > 0 and var price && price <= tokens)
                {
                    tokens -= price;
                    _rules.Build(progress, building);
                }
            // Read before collecting, because the progress may stand at another village
            // afterwards.
            var village = progress.Village;
            if (_rules.CollectTier(progress, "") != null)
                built[village]++;
            _rules.CollectPlan(progress, "");
        }
        // With 300 charged spins, 10 spins a game and 2 finished rounds, a village takes 300 / 10
        // / 2 = 15 games. One that was entered but never finished divides by zero, which gives
        // infinity and fails.
        for (var village = 0; village < games.Length; village++)
            Assert.InRange(taken[village] / spinsInGame / built[village], games[village].Least, games[village].Most);
    }

    [Fact]
    public void A_repair_costs_half_and_wins_nothing()
    {
        var progress = new CraftingProgress();
        _rules.Begin(progress, "");
        var building = progress.Buildings[1];
        Assert.Equal(Plan.Levels[0], _rules.Build(progress, 1));
        Assert.Equal(2 * Plan.Villages[0].Prices[1], _rules.PriceOf(progress, 1));
        // Lowering the level by hand plays the part of damage. Level 1 is then bought back at half
        // its first price.
        building.Level--;
        Assert.Equal(Plan.Villages[0].Prices[1] / 2, _rules.PriceOf(progress, 1));
        Assert.Empty(_rules.Build(progress, 1));
        Assert.Equal(1, building.Level);
    }

    private static void AssertShares(int[] expected, Func<int> draw)
    {
        Assert.Equal(1000, expected.Sum());
        var drawn = new int[expected.Length];
        for (var i = 0; i < Spins; i++)
            drawn[draw()]++;
        // The margin is 6 in 1000: a chance of 50 may be drawn 4,400 to 5,600 times in 100,000.
        for (var i = 0; i < expected.Length; i++)
            Assert.InRange(drawn[i] * 1000.0 / Spins, expected[i] - 6, expected[i] + 6);
    }
}
