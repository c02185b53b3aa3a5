namespace Kestrune.LocalServer.Tests;

public sealed class BrainTests
{
    private const string Start = "24:2 13:5 8:3 6:5 / 24:2 13:5 8:3 6:5";

    private readonly Brain _brain = new(Judgement.Default);

    [Theory]
    // Points and primes from the first throw; a runner home; a hit that wins; a blot left out of reach.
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
    // The side to roll; whether it should double, and whether the other one should take that.
    [InlineData(Start, false, true)]
    [InlineData("6:5 5:5 4:5 / 6:5 5:5 4:5", false, true)]
    [InlineData("6:4 5:4 4:4 3:3 / 6:5 5:6 4:4", true, true)]
    [InlineData("6:4 5:4 4:4 3:3 / 8:2 6:5 5:5 4:3", true, false)]
    [InlineData("2:2 / 1:2", true, true)]
    [InlineData("6:2 / 1:2", false, true)]
    [InlineData("13:3 6:6 5:6 / 6:2 5:2 4:2 3:2", false, true)]
    public void It_doubles_and_takes_for_a_reason(string board, bool doubles, bool takes)
    {
        var cube = new CubeSense(new() { MaxCube = 8 });
        var chances = _brain.Expect(Positions.Parse(board));
        var gain = cube.GainOfDoubling(chances, Cube.Centred, Side.White);
        var taking = cube.GainOfTaking(chances.Turned(), Cube.Centred, 2, Side.Black);
        Assert.Equal((doubles, takes), (gain > 0, taking > 0));
    }
}
