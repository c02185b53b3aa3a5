using Kestrune.LocalServer;

namespace Kestrune.LocalServer.Features.Tests;

/// <summary>Tests the road of milestones: its steps, prizes, tables and wheel.</summary>
public sealed class MilestoneDeskTests() : DeskTests<MilestoneDesk, MilestoneProgress>(host => new MilestoneDesk(host))
{
    private static readonly MilestonePlan Plan = MilestonePlan.Load();
    private static readonly Tables Tables = Tables.Load();

    private long Coins => Count(Good.Coins);

    [Theory]
    // The steps in the first tier; then the states of its stages, the type of the quest, the present stage, the steps made on
    // that stage, and the steps that the stage takes.
    [InlineData(0, "{I,I,I,I},P,1,0,120")]
    [InlineData(119, "{I,I,I,I},P,1,119,120")]
    [InlineData(120, "{C,I,I,I},P,2,0,160")]
    [InlineData(440, "{C,C,I,I},P,3,160,200")]
    [InlineData(2000, "{C,C,C,C},P,4,240,240")]
    public void Steps_lead_from_stage_to_stage(int steps, string expected)
    {
        Change(progress => progress.Steps = steps);
        Assert.StartsWith($"CC{{0,I,I,{expected},", Ask("CC"));
    }

    [Fact]
    public void Every_prize_is_paid_once_and_the_road_is_over_with_its_last()
    {
        var all = Plan.Tiers.Sum(tier => tier.Length);
        Change(progress => progress.Steps = all);
        var coins = Coins;
        for (var tier = 1; tier <= Plan.Tiers.Length; tier++)
        {
            AssertRefused(Ask("CE"), Ask("CF"));
            var stages = Plan.Tiers[tier - 1].Stages.Length;
            for (var stage = 1; stage <= stages; stage++)
            {
                Assert.StartsWith($"CD{{0,I,{(stage < stages ? "I" : "C")},{stage},{{{{", Ask("CD", stage));
                AssertRefused(Ask("CD", stage));
            }
            AssertRefused(Ask("CD", 0), Ask("CD", -1), Ask("CD", stages + 1));
            // Steps beyond the end of a tier count for the next one.
            Assert.StartsWith(tier < Plan.Tiers.Length ? "CE{0,I,{{" : "CE{0,C,{{", Ask("CE"));
        }
        AssertRefused(Ask("CE"));
        Assert.StartsWith("CF{0,A,{{C,3000,0},{G,5,0}}", Ask("CF"));
        AssertRefused(Ask("CF"));
        Assert.StartsWith("CC{0,A,A,{A,A,A,A,A},", Ask("CC"));
        Assert.Equal("CB{0,{}}", Ask("CB"));
        Assert.Matches("^CA{0,[0-9]+,A,[0-9]+,0,3,", Ask("CA"));
        Assert.Equal("", Join(77, Tables.Cheapest));

        var promised = Plan
            .Tiers.SelectMany(tier => tier.Goods.Concat(tier.Stages.SelectMany(stage => stage.Goods)))
            .Concat(Plan.Goods);
        Assert.Equal(Stand.CoinsIn(promised), Coins - coins);
    }

    [Fact]
    public void A_game_draws_its_wheel_once_and_the_roads_own_tables_give_twice_as_much()
    {
        var first = Join(5, Tables.Cheapest);
        Assert.Matches("^CG{0,5,([0-9]+),.*,{10,40,15,60,20,30,25,100},[0-7],1,2,[01]}$", first);
        Assert.Equal(first, Join(5, Tables.Cheapest));
        Assert.Matches("^CG{0,6,.*,{10,40,15,60,20,30,25,100},[0-7],8,2,[01]}$", Join(6, Tables.Find(Plan.Tables[0])!));
    }

    /// <summary>Twice the steps at a quarter of the player's measure would be half of what the recommended table gives.</summary>
    [Theory]
    [InlineData(2_000_000, "{}")]
    [InlineData(4_000_000, "{914}")]
    public void The_road_leads_to_tables_that_bring_no_less_than_the_recommended_one(long coins, string tables)
    {
        Stand.Grow(Levels.Start(30));
        Stand.Change(account => (account.Coins, account.Games.HighestBet) = (coins, 100_000));
        Assert.EndsWith($",{tables}}}", Ask("CC"));
    }

    /// <summary>The game has shown the wheel before, and shows it no second time.</summary>
    [Fact]
    public void A_game_in_which_the_road_ends_brings_nothing_for_the_next()
    {
        Join(5, Tables.Cheapest);
        Time.Advance(TimeSpan.FromDays(Plan.Days));
        Join(5, Tables.Cheapest);
        Assert.Equal(0, Stand.Desk.Do(Stand.Player, (_, progress) => progress.Steps));
    }

    private void Change(Action<MilestoneProgress> change) =>
        Stand.Desk.Do(Stand.Player, (_, progress) => change(progress));

    private string Join(long game, Table table)
    {
        Heard.Clear();
        Stand.Play(new GameJoined(Stand.Player, game, table));
        return Heard.LastOrDefault() ?? "";
    }

    private static void AssertRefused(params string[] answers) =>
        Assert.All(answers, answer => Assert.EndsWith("{3}", answer));
}
