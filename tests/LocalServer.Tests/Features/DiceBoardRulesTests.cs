namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests where rolls lead on the dice board, and what whole plans pay.</summary>
public sealed class DiceBoardRulesTests
{
    private static readonly DiceBoardPlan Plan = DiceBoardPlan.Load();
    private static readonly DateTimeOffset Now = new(2026, 1, 1, 0, 0, 0, TimeSpan.Zero);

    private readonly DiceBoardRules _rules = new(Plan, new Random(7));

    [Theory]
    // Where the player stands and what is rolled; the tile that is reached, the tile at the end, what is won there, and
    // points for the chest.
    [InlineData(0, 1, 1, 1, "MR1", 0)]
    [InlineData(4, 3, 7, 7, "G1", 0)]
    [InlineData(9, 1, 10, 10, "MR2", 0)]
    [InlineData(1, 2, 3, 3, "", 0)]
    [InlineData(2, 4, 6, 18, "", 0)]
    [InlineData(16, 2, 18, 6, "", 0)]
    [InlineData(22, 3, 25, 27, "", 0)]
    [InlineData(25, 6, 3, 3, "", 20)]
    [InlineData(25, 3, 0, 0, "", 50)]
    public void A_roll_leads_to_a_tile_and_sometimes_on(int from, int die, int reached, int end, string won, int points)
    {
        var progress = new DiceBoardProgress { Tile = from, NextDie = die };
        var rolled = _rules.Roll(progress, Now);
        Assert.Equal((die, reached, end), (rolled.Die, rolled.Reached, rolled.End));
        Assert.Equal(won, string.Join(' ', rolled.Won.Select(good => $"{good.Code}{good.Quantity}")));
        Assert.Equal((end, points), (progress.Tile, progress.Points));
    }

    [Fact]
    public void Packs_and_the_wheel_give_what_they_say()
    {
        for (var i = 0; i < 50; i++)
        {
            var pack = Assert.Single(_rules.Roll(new() { Tile = 1, NextDie = 3 }, Now).Won);
            Assert.Equal(Good.Pack, pack.Code);
            Assert.InRange(pack.Id, 1, Plan.Packs.Length);
            // The roll leads to the banana, on which the token slips to the wheel.
            var rolled = _rules.Roll(new() { Tile = 10, NextDie = 1 }, Now);
            Assert.Equal(Plan.Wheel[rolled.Wedge], rolled.Won);
        }
    }

    [Fact]
    public void Prizes_count_twice_for_a_while()
    {
        var progress = new DiceBoardProgress { Tile = 23, NextDie = 1 };
        _rules.Roll(progress, Now);
        Assert.Equal(Now.ToUnixTimeSeconds() + Plan.DoubleSeconds, progress.DoubleEnd);
        Assert.Equal(4, WinOnTile10(Now.AddSeconds(Plan.DoubleSeconds - 1)));
        Assert.Equal(2, WinOnTile10(Now.AddSeconds(Plan.DoubleSeconds)));
        Assert.Equal(0, progress.DoubleEnd);

        long WinOnTile10(DateTimeOffset time)
        {
            (progress.Tile, progress.NextDie) = (9, 1);
            return _rules.Roll(progress, time).Won[0].Quantity;
        }
    }

    [Theory]
    // The rolls in prison, the seconds since it closed, the tile on which the player ends, and the price for leaving.
    [InlineData(new[] { 6 }, 0, 27, 0)]
    [InlineData(new[] { 1 }, 0, 21, 8)]
    [InlineData(new[] { 1, 2, 3, 4 }, 0, 21, 2)]
    [InlineData(new[] { 1, 2, 3, 4, 5 }, 0, 21, 0)]
    [InlineData(new[] { 1, 2, 3, 4, 5, 2 }, 0, 23, 0)]
    [InlineData(new[] { 2 }, 300, 23, 0)]
    public void Prison_opens_for_its_number_for_nothing_in_the_end_and_by_itself(
        int[] dice,
        int seconds,
        int tile,
        int price
    )
    {
        var progress = new DiceBoardProgress { Tile = 20, NextDie = 1 };
        _rules.Roll(progress, Now);
        Assert.Equal(Plan.Prison.Price, progress.PrisonPrice);
        foreach (var die in dice)
        {
            progress.NextDie = die;
            _rules.Roll(progress, Now.AddSeconds(seconds));
        }
        Assert.Equal((tile, price, price > 0), (progress.Tile, progress.PrisonPrice, progress.PrisonEnd > 0));
    }

    /// <summary>The player takes everything that the plan gives, and buys nothing.</summary>
    [Fact]
    public void Every_plan_can_be_finished_and_none_pays_more_than_it_means_to()
    {
        const int Plans = 10_000;
        var (rolls, won) = (0L, new Dictionary<string, long>());
        for (var plan = 0; plan < Plans; plan++)
        {
            var progress = new DiceBoardProgress();
            var (time, first) = (Now, rolls);
            List<Good> prizes = [];
            while (!progress.IsPaid)
            {
                rolls++;
                foreach (var good in _rules.Roll(progress, time = time.AddSeconds(4)).Won)
                    Count(good);
                if (_rules.OpenChest(progress) is { } chest)
                    Array.ForEach(chest.Goods, Count);
                prizes.AddRange(_rules.CollectTier(progress) ?? []);
                prizes.AddRange(_rules.CollectPlan(progress) ?? []);
            }
            Assert.Equal([.. Plan.Tiers.SelectMany(tier => tier.Prize), .. Plan.Prize], prizes);
            Assert.InRange(rolls - first, 14, 300);
        }
        Assert.InRange(rolls / Plans, 80, 110);
        // At most a third of the rolls comes back, and tiles pay no coins.
        Assert.InRange(won["MR"], 1, rolls / 3);
        Assert.DoesNotContain(won.Keys, code => code is Good.Coins or Good.Measures);
        Assert.InRange(won["G"] / Plans, 1, 20);

        void Count(Good good) => won[good.Code] = won.GetValueOrDefault(good.Code) + good.Quantity;
    }
}
