/*
 * Tests the rules of the picker's boxes on PickerBoxes and PickerProgress alone, and the bar of
 * doubles through a PickerDesk with a store on disk. Progress holds the boxes, the gems and what
 * is won; PickerBoxes changes it when a box is opened or a prize collected. A tier must be won by
 * finding its cup before it can be collected, and collecting it lays the boxes of the next.
 */
using Kestrune.LocalServer;
using Microsoft.Extensions.Time.Testing;

namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests what the picker's boxes lead to: tiers, prizes, jackpots and hammers.</summary>
public sealed class PickerBoxesTests
{
    private static readonly PickerPlan Plan = PickerPlan.Load();

    [Fact]
    public void The_cup_of_each_tier_leads_on_and_the_last_one_to_the_great_prize_once()
    {
        var boxes = new PickerBoxes(Plan, Random.Shared);
        var progress = new PickerProgress();
        progress.Lay(Plan.Tiers[0], Random.Shared);
        // Nothing can be collected before the cup is found.
        Assert.Null(boxes.CollectTier(progress));
        foreach (var tier in Plan.Tiers)
        {
            Assert.Equal(tier.Boxes, progress.Boxes.Count);
            Win(boxes, progress);
            Assert.Equal(tier.Prize, boxes.CollectTier(progress));
        }
        Assert.Equal(Plan.Prize, boxes.CollectPlan(progress));
        Assert.Null(boxes.CollectPlan(progress));

        // After the great prize boxes are laid once more, but their cup brings the lesser prize
        // Again and doesn't win the plan a second time.
        Win(boxes, progress);
        Assert.Equal(Plan.Again, boxes.CollectTier(progress));
        Assert.False(progress.IsPlanWon);
    }

    [Theory]
    // The gems at first, the hammers that are used at once, the gems afterwards, and how often the jackpot pays.
    [InlineData(0, 1, 1, 0)]
    [InlineData(2, 1, 0, 1)]
    [InlineData(1, 5, 0, 2)]
    [InlineData(2, 2, 1, 1)]
    public void Hammers_count_for_gems_and_full_jackpots_pay(int before, int hammers, int after, int times)
    {
        var jackpot = Plan.MiniJackpots[0];
        // The rows above are reckoned with 3 gems for a jackpot: 1 gem and 5 hammers make 6, which
        // pays twice and leaves 0; 2 and 2 make 4, which pays once and leaves 1.
        Assert.Equal(3, jackpot.Items);
        var progress = new PickerProgress
        {
            Boxes = [new Good(Good.Marker, 1, jackpot.Gem)],
            Gems = { [jackpot.Gem] = before },
        };
        var found = new PickerBoxes(Plan, Random.Shared).Open(progress, 0, hammers);
        Assert.Equal(after, progress.Gems[jackpot.Gem]);
        Assert.Equal(times * jackpot.Prize.Sum(good => good.Quantity), found.JackpotPrize.Sum(good => good.Quantity));
    }

    [Fact]
    public void Doubles_fill_the_bar_that_brings_hammers_and_a_new_plan_begins_anew()
    {
        var folder = Directory.CreateTempSubdirectory("kestrune").FullName;
        try
        {
            using var store = Store.Open(folder);
            var time = new FakeTimeProvider(new(2026, 1, 1, 0, 0, 0, TimeSpan.Zero));
            var player = new Accounts(store, time, experience: 500).SignIn("roller", 0).Id;
            IGameFollower desk = new PickerDesk(new(store, new Sessions(), time));
            var table = Tables.Load().Cheapest;
            for (var i = 0; i < Plan.Bar; i++)
            {
                desk.OnGame(new DiceThrown(player, 1, table, new(4, 4)));
                // A throw that is no double must add nothing, or the bar would fill early and the
                // count below would differ.
                desk.OnGame(new DiceThrown(player, 1, table, new(4, 3)));
            }
            Assert.Equal(Plan.Hammers, Hammers());

            desk.OnGame(new DiceThrown(player, 1, table, new(1, 1)));
            // One double before the plan ends and Bar - 1 after it would fill the bar together if
            // it were carried over. The unchanged number of hammers shows that it isn't.
            time.Advance(TimeSpan.FromDays(Plan.Days));
            for (var i = 1; i < Plan.Bar; i++)
                desk.OnGame(new DiceThrown(player, 2, table, new(1, 1)));
            Assert.Equal(Plan.Hammers, Hammers());

            long Hammers() => store.Do(work => new Belongings(work, player).Count("PR"));
        }
        finally
        {
            // The store is disposed when the try block is left, so its files are closed before the
            // folder is deleted.
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>
    /// Wins the tier with one hammer. The cup is looked up because the boxes are laid at random,
    /// and it must not have been opened yet.
    /// </summary>
    private static void Win(PickerBoxes boxes, PickerProgress progress)
    {
        var cup = progress.Boxes.FindIndex(box => box!.Id == PickerProgress.Jackpot);
        boxes.Open(progress, cup, 1);
        Assert.True(progress.IsTierWon);
    }
}
