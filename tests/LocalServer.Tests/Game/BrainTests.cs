namespace Kestrune.LocalServer.Tests;

/// <summary>Tests how the server's opponents judge moves and doubles.</summary>
public sealed class BrainTests
{
    private const string Start = "24:2 13:5 8:3 6:5 / 24:2 13:5 8:3 6:5";

    private readonly Brain _brain = new(Judgement.Default);

    [Theory]
    // The first throw makes points, or brings a runner to safety; in the last position, a hit wins.
    [InlineData(Start, 3, 1, "24:2 13:5 8:2 6:4 5:2 / 24:2 13:5 8:3 6:5")]
    [InlineData(Start, 4, 2, "24:2 13:5 8:2 6:4 4:2 / 24:2 13:5 8:3 6:5")]
    [InlineData(Start, 6, 1, "24:2 13:4 8:2 7:2 6:5 / 24:2 13:5 8:3 6:5")]
    [InlineData(Start, 6, 5, "24 13:6 8:3 6:5 / 24:2 13:5 8:3 6:5")]
    [InlineData("6:2 5:2 4:2 3:2 2:2 1:2 9 8:2 / 22 6:5 5:5 4:4", 6, 1, "8 7 6:2 5:2 4:2 3:3 2:2 1:2 / 25 6:5 5:5 4:4")]
    public void It_finds_the_move_that_every_player_knows(string board, int first, int second, string expected)
    {
        var best = _brain.Rank(Positions.Parse(board), new(first, second), looksAhead: true)[0];
        Assert.Equal(Positions.Text(Positions.Parse(expected)), Positions.Text(best.Move.After));
    }

    [Theory]
    // Two lessons begin like this: some checkers are off while others are still far from home.
    [InlineData("12:3 4 3 1 / 12:2 10:3 8:3 6:3 4:2", 6, 5)]
    [InlineData("10:2 8 7:2 5:2 3 2 / 13:2 11:2 9:3 6:3 4:2", 4, 2)]
    // These races are lost or won whatever one plays.
    [InlineData("10:2 8 7:2 5:2 3 2 / 4 2", 4, 2)]
    [InlineData("10:2 8 7:2 5:2 3 2 / 12:5 11:5 10:4", 4, 2)]
    public void In_a_race_it_brings_checkers_home_before_it_moves_those_that_are_there(
        string race,
        int first,
        int second
    )
    {
        var best = _brain.Rank(Positions.Parse(race), new(first, second), looksAhead: true)[0];
        Assert.All(best.Move.Steps.ToArray(), step => Assert.True(step.From > Checkers.Home, $"{step}"));
    }

    [Theory]
    // The board as the side to roll sees it; whether that side should double, and whether the other one should take.
    [InlineData(Start, false, true)]
    [InlineData("6:5 5:5 4:5 / 6:5 5:5 4:5", false, true)]
    [InlineData("6:4 5:4 4:4 3:3 / 6:5 5:6 4:4", true, true)]
    [InlineData("6:4 5:4 4:4 3:3 / 8:2 6:5 5:5 4:3", true, false)]
    [InlineData("13:3 6:6 5:6 / 6:2 5:2 4:2 3:2", false, true)]
    // A last roll that wins in 26, in 23, and in 4 of 36 cases.
    [InlineData("2:2 / 1:2", true, true)]
    [InlineData("4 2 / 1:2", true, true)]
    [InlineData("6:2 / 1:2", false, true)]
    public void It_doubles_and_takes_for_a_reason(string board, bool doubles, bool takes) =>
        Assert.Equal((doubles, takes), Weigh(Stakes.Coins(Rules), board, Cube.Centred));

    /// <summary>The points that both sides still need in the match, and the cube when white is to roll.</summary>
    [Theory]
    // A side that wins the match by winning this game never doubles; one that loses the match by losing it doubles at once.
    [InlineData(1, 3, 1, null, false)]
    [InlineData(2, 3, 2, Side.White, false)]
    [InlineData(3, 1, 1, null, true)]
    [InlineData(3, 3, 1, null, false)]
    public void In_a_match_it_minds_the_score(int own, int their, int cube, Side? owner, bool doubles)
    {
        var stakes = Stakes.Match(Rules, own, their);
        Assert.Equal(doubles, Weigh(stakes, Start, new(cube, owner)).Doubles);
    }

    [Fact]
    public void Where_pips_are_paid_it_goes_for_gammons()
    {
        var stakes = Stakes.Coins(Rules with { Bet = 1000, CoinsForPoint = 25 });

        // A side that is ahead can hit a checker in its home, at the risk of being hit there itself.
        var ahead = Positions.Parse("20:2 13:2 9 8:2 7:2 6:2 5:2 4:2 / 22 13:3 8:2 7:2 6:4 2:3");
        Assert.Equal(0, Best(Premiums.Full).Their[Checkers.Bar]);
        Assert.Equal(1, Best(stakes.At(cube: 1)).Their[Checkers.Bar]);

        // An attack that may win a gammon goes on without a double, which the other side would decline.
        const string attack = "23 22 20 11:2 8 7:2 6:3 5:2 2:2 / 25 24 13:2 8:3 7:3 6:5";
        Assert.Equal((true, true), Weigh(Stakes.Coins(Rules), attack, Cube.Centred));
        Assert.Equal((false, false), Weigh(stakes, attack, Cube.Centred));

        Board Best(Premiums premiums) => _brain.Rank(ahead, new(5, 4), looksAhead: false, premiums)[0].Move.After;
    }

    [Theory]
    [InlineData("4 2 / 1", 23)]
    [InlineData("5 2 / 1:2", 19)]
    [InlineData("1:4 / 6:2", 36 - 30 * 4 / 36.0)]
    [InlineData("1:4 / 1:2", 6)]
    public void It_knows_exactly_how_bearing_off_ends(string board, double of36) =>
        Assert.Equal(of36 / 36, BearOff.Table.ChanceToWin(Positions.Parse(board)), 0.0001);

    private static GameRules Rules => new() { MaxCube = 8 };

    private (bool Doubles, bool Takes) Weigh(Stakes stakes, string position, Cube cube)
    {
        var sense = new CubeSense(stakes);
        var board = Positions.Parse(position);
        var lead = board.Their.Pips - board.Own.Pips;
        var outlook = _brain.Foresee(board, stakes.At(cube.Value));
        var other = outlook.Select(prospect => prospect.Turned()).ToList();
        var offered = Rules.Raised(cube.Value);
        return (
            sense.ShouldDouble(outlook, cube, Side.White, lead: lead),
            sense.ShouldTake(other, cube, offered, Side.Black, lead: -lead)
        );
    }
}
