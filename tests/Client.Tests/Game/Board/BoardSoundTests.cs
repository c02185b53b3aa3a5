/*
 * Checks which sounds a moved checker makes, and when, by reading what the scene's SilentOutput
 * has recorded. Each test notes the count before its move and judges only what is added later.
 */
namespace Kestrune.Client.Tests.Game;

/// <summary>The sounds of checkers.</summary>
public sealed class BoardSoundTests
{
    [Theory]
    [InlineData("white 13:1 8:1", "CHECKER_MOVE_1")]
    [InlineData("white 13:1 8:-1", "CHECKER_BEAROFF CHECKER_MOVE_1")]
    public void A_checker_is_heard_when_it_lands_and_a_hit_has_a_sound_of_its_own(string position, string sounds)
    {
        using var table = new Table(position, "5", isSingleTap: true);
        var output = (SilentOutput)table.Client.Stage.Scene.System<Sounds>().Output;
        var before = output.Heard.Count;
        table.Tap(table.Point(13));
        Assert.Equal(before, output.Heard.Count);
        table.Client.Run(1);
        // The names are sorted before they are compared, so the order of the two sounds of a hit
        // isn't checked.
        Assert.Equal(sounds, string.Join(' ', output.Names.Skip(before).Order()));
    }

    [Theory]
    [InlineData("white 13:1", 8)]
    [InlineData("white bar:1", 20)]
    public void A_checker_that_two_taps_move_is_heard_when_it_lands(string position, int to)
    {
        using var table = new Table(position, "5");
        var output = (SilentOutput)table.Client.Stage.Scene.System<Sounds>().Output;
        var before = output.Heard.Count;
        // A goal of 20 marks the case from the bar, since a five enters there.
        table.Tap(to == 20 ? table.Board.bar.bottom.area : table.Point(13));
        table.Tap(table.Point(to).container.WorldCenter);
        Assert.NotEqual("", table.Sent.Text);
        table.Client.Run(0.2);
        // The move has been sent, but after 0.2 seconds the checker is still flying and must be
        // silent.
        Assert.Equal(before, output.Heard.Count);
        table.Client.Run(1);
        Assert.Equal(["CHECKER_MOVE_1"], output.Names.Skip(before));
    }
}
