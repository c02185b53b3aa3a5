/*
 * Tests SnakesRules and SnakesBoard without a desk, on the plan that is loaded from the content.
 * Most tests set a tile and the next dice on a SnakesProgress, call Roll and compare the stops and
 * prizes it returns for each die. The last test plays thousands of whole plans with random dice to
 * keep lengths and prizes within bounds. Roll changes the progress it is given, so the order of
 * calls within a test matters.
 */
namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests where dice lead on the boards of snakes and ladders, and what whole plans pay.</summary>
public sealed class SnakesRulesTests
{
    private static readonly SnakesPlan Plan = SnakesPlan.Load();
    private static readonly DateTimeOffset Now = new(2026, 1, 1, 0, 0, 0, TimeSpan.Zero);

    /// <summary>
    /// xUnit creates the class anew for each case, so every case starts with the same sequence of
    /// random numbers.
    /// </summary>
    private readonly SnakesRules _rules = new(Plan, new Random(7));

    [Fact]
    public void Every_length_that_clients_can_lay_out_is_played()
    {
        var lengths = Enumerable.Range(0, 7).Select(tier => Plan.BoardAt(tier).Length);
        Assert.Equal([25, 39, 39, 53, 67, 11, 39], lengths);
    }

    [Theory]
    [InlineData("- - - -")]
    [InlineData("- - - - - - - - -", "- - - - -")]
    [InlineData("snake>0 snake>1 - - - - - - -")]
    [InlineData("ladder>10 - - - - - - - -")]
    public void A_board_that_nobody_can_walk_is_refused(params string[] sections) =>
        Assert.Throws<FormatException>(() => SnakesBoard.OfSections(sections));

    [Theory]
    // Where the token stands, the dice, where it stops, and what it wins, on the board of the second tier.
    [InlineData(0, "5", "5", "G1")]
    [InlineData(0, "2", "2 23", "")]
    [InlineData(16, "3", "19 3", "K1")]
    [InlineData(37, "6", "38", "")]
    [InlineData(20, "1", "21", "")]
    [InlineData(12, "5", "17", "BF1")]
    // The meter is full, which rolls four dice. Those that are left at the finish or in the exclusive stage do nothing.
    [InlineData(29, "1 1 1 1", "30|31|32 21|22 30", "|||", 10)]
    [InlineData(33, "1 6 1 1", "34|38||", "G1|||", 10)]
    [InlineData(15, "1 1 1 1", "16|17||", "|BF1||", 10)]
    public void Dice_lead_to_tiles_and_some_of_these_lead_on(
        int from,
        string dice,
        string stops,
        string won,
        int mania = 0
    )
    {
        // Tier counts from 0, so 1 is the second tier, whose 39 tiles end at 38. From 37 a six
        // therefore stops at 38 instead of going on to 43.
        var progress = new SnakesProgress
        {
            Tier = 1,
            Tile = from,
            Mania = mania,
            NextDice = [.. dice.Split(' ').Select(int.Parse)],
        };
        var rolled = _rules.Roll(progress, Now);
        // A bar separates the dice and a space the stops of one die. "30|31|32 21|22 30" reads:
        // 30, 31, then 32 and down to 21, then 22 and up to 30; a die that does nothing leaves an
        // empty part.
        Assert.Equal(stops, string.Join('|', rolled.Select(die => string.Join(' ', die.Stops))));
        Assert.Equal(
            won,
            string.Join('|', rolled.Select(die => string.Concat(die.Won.Select(good => $"{good.Code}{good.Quantity}"))))
        );
        Assert.Equal(0, progress.Mania);
    }

    [Fact]
    public void Prizes_count_twice_for_a_while()
    {
        var progress = new SnakesProgress { Tier = 1 };
        // Landing on tile 26 starts the doubling, and the shared progress carries it into the next
        // two calls. The last doubled second is DoubleSeconds - 1; at DoubleSeconds itself the
        // prize is single again.
        Land(25, 0);
        Assert.Equal([new(Good.Gems, 2)], Land(4, Plan.DoubleSeconds - 1));
        Assert.Equal([new(Good.Gems, 1)], Land(4, Plan.DoubleSeconds));

        Good[] Land(int from, int seconds)
        {
            (progress.Tile, progress.NextDice) = (from, [1]);
            return _rules.Roll(progress, Now.AddSeconds(seconds))[0].Won;
        }
    }

    [Fact]
    public void A_tier_opens_few_boxes_and_the_exclusive_stage_once()
    {
        var progress = new SnakesProgress { Tier = 1 };
        // Tile 12 pays on two visits in a tier and tile 17 on one. GoTo starts the tier afresh,
        // after which both pay again.
        Assert.Equal([true, true, false], Enumerable.Range(0, 3).Select(_ => WinsOn(12)));
        Assert.Equal([true, false], Enumerable.Range(0, 2).Select(_ => WinsOn(17)));
        SnakesRules.GoTo(progress, 1);
        Assert.True(WinsOn(12) && WinsOn(17));

        bool WinsOn(int tile)
        {
            (progress.Tile, progress.NextDice, progress.IsInside) = (tile - 1, [1], false);
            return _rules.Roll(progress, Now)[0].Won.Length > 0;
        }
    }

    /// <summary>The player leaves each exclusive stage at once, without its prizes, and buys nothing.</summary>
    [Fact]
    public void Every_plan_can_be_finished_and_none_pays_more_than_it_means_to()
    {
        const int Plans = 5_000;
        var (rolls, won) = (0L, new Dictionary<string, long>());
        for (var plan = 0; plan < Plans; plan++)
        {
            var progress = new SnakesProgress();
            // Keeps the count before this plan, since rolls runs on over all plans and the range
            // below is for one alone.
            var (time, first) = (Now, rolls);
            List<Good> prizes = [];
            while (!progress.IsPaid)
            {
                // This has to be asked before Roll, which empties a full meter. Such a turn costs
                // no roll and is not counted.
                rolls += _rules.IsManiaDue(progress) ? 0 : 1;
                // Six seconds pass with each turn, so a doubling runs out during play as it would
                // for a player.
                foreach (var good in _rules.Roll(progress, time = time.AddSeconds(6)).SelectMany(die => die.Won))
                    won[good.Code] = won.GetValueOrDefault(good.Code) + good.Quantity;
                progress.IsInside = false;
                // Both methods return null while nothing is due. Collecting after each turn gives
                // the prizes in the order of the tiers with the plan's own prize last, which the
                // comparison below expects.
                prizes.AddRange(_rules.CollectTier(progress) ?? []);
                prizes.AddRange(_rules.CollectPlan(progress) ?? []);
            }
            Assert.Equal([.. Plan.Tiers.SelectMany(tier => tier.Prize), .. Plan.Prize], prizes);
            Assert.InRange(rolls - first, 14, 300);
        }
        // Whole-number division drops the fraction, so an average of 90.9 rolls would still pass.
        Assert.InRange(rolls / Plans, 60, 90);
        // At most a third of the rolls comes back, and tiles pay no coins.
        Assert.InRange(won["SD"], 1, rolls / 3);
        Assert.DoesNotContain(won.Keys, code => code is Good.Coins or Good.Measures);
        Assert.InRange(won["G"] / Plans, 1, 20);
    }
}
