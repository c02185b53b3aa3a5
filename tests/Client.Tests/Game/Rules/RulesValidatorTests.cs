namespace Kestrune.Client.Tests.Game;

/// <summary>Where the client lets a checker move, enter and be borne off.</summary>
public sealed class RulesValidatorTests : IDisposable
{
    private readonly ClientStage _client = new(hasTexts: false);

    private static RulesValidator Rules => Bg.C.rules;

    public void Dispose() => _client.Dispose();

    [Theory]
    // Both first steps are blocked, so the checker can't use both dice.
    [InlineData("white 13:1 8:-2 7:-2", "6 5", 13, "", "")]
    // One free first step is enough to use both dice, unless the end is blocked.
    [InlineData("white 13:1 8:-2", "6 5", 13, "7", "2")]
    [InlineData("white 13:1 8:-2 2:-2", "6 5", 13, "7", "")]
    [InlineData("white 24:1", "4 4 4 4", 24, "20 20 20 20", "16 12 8")]
    [InlineData("white 24:1 12:-2", "4 4 4 4", 24, "20 20 20 20", "16")]
    [InlineData("black 12:-1 14:2", "3 2", 12, "15", "17")]
    [InlineData("black 20:-1", "6 3", 20, "23", "")]
    // A single checker of the opponent blocks nothing.
    [InlineData("white 13:1 12:-1", "1", 13, "12", "")]
    // The checker that is behind can't play the three, since no checker could play the five after it.
    [InlineData("white 20:1 10:1 12:-2 5:-2", "5 3", 20, "15", "")]
    [InlineData("white 20:1 10:1 12:-2 5:-2", "5 3", 10, "7", "2")]
    public void Finds_where_a_checker_may_land(string board, string dice, int from, string moves, string combined)
    {
        Positions.SetUp(board, dice);
        Rules.PrepareValidMoves(from);
        Assert.Equal(moves, string.Join(' ', Rules.moves));
        Assert.Equal(combined, string.Join(' ', Rules.complexMoves));
    }

    [Theory]
    [InlineData("white bar:1 24:-2", "1 6", "19")]
    [InlineData("white 13:1", "1 6", "")]
    [InlineData("black bar:-1 6:2", "6 6 6 6", "")]
    [InlineData("black bar:-1 6:1", "6 2", "6 2")]
    public void Finds_where_a_checker_may_enter(string board, string dice, string moves)
    {
        Positions.SetUp(board, dice);
        Rules.PrepareValidExitMoves();
        Assert.Equal(moves, string.Join(' ', Rules.moves));
    }

    [Theory]
    // If both dice would do, the one listed last is used up, as on the server.
    [InlineData("white 4:1", "6 4", 4, "6")]
    [InlineData("white 4:1", "4 6", 4, "4")]
    [InlineData("white 4:1 5:1", "6 4", 4, "6")]
    [InlineData("white 4:1 5:1", "6", 4, null)]
    [InlineData("black 20:-1", "6", 20, "")]
    [InlineData("black 20:-1 19:-1", "6 5", 20, "6")]
    [InlineData("black 20:-1 19:-1", "6", 20, null)]
    public void Bears_off_by_the_right_die(string board, string dice, int from, string? diceLeft)
    {
        Positions.SetUp(board, dice, allElseIsOff: true);
        Assert.True(Rules.playerCanBearoff);
        Rules.PrepareValidBearoffMoves(from);
        Assert.Equal(diceLeft != null, Rules.bearoffMovesAvailible);
        if (diceLeft == null)
            return;
        Rules.CommitBearoff(from, false);
        Assert.Equal(diceLeft, string.Join(' ', Bg.M.game.validDices));
        Assert.Equal(0, Bg.M.game.checkers[from - 1]);
    }

    [Fact]
    public void One_checker_outside_forbids_bearing_off()
    {
        Positions.SetUp("white 7:1 3:2", "1 2", allElseIsOff: true);
        Assert.False(Rules.playerCanBearoff);
        Positions.SetUp("white bar:1 3:2", "1 2", allElseIsOff: true);
        Assert.False(Rules.playerCanBearoff);
    }

    [Fact]
    public void A_hit_checker_is_counted_on_its_bar()
    {
        Positions.SetUp("white 13:2 7:-1", "6 5");
        RulesValidator.CheckerEvent? played = null;
        Rules.onCheckerMoved += e => played = e;
        Rules.CommitMove(13, 7, false);
        Assert.True(Rules.isHit);
        Assert.Equal((1, 1, -1), (Bg.M.game.checkers[12], Bg.M.game.checkers[6], Bg.M.game.checkers[25]));
        Assert.Equal([5], Bg.M.game.validDices);
        Assert.Equal([6], Bg.M.game.undoDices);
        Assert.Equal(new RulesValidator.CheckerEvent(false, 6), played);
    }
}
