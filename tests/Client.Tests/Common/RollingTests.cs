/*
 * Checks the animated balance label and the progress bar by running the stage's frames and looking
 * at the text or width in between. Callbacks and observed texts go into the shared list _seen, so
 * its order shows what happened when. The components are built from markup, and nothing moves
 * until the stage is run.
 */
namespace Kestrune.Client.Tests;

/// <summary>Balances that roll, and bars that fill from point to point.</summary>
public sealed class RollingTests : IDisposable
{
    private const string Frame =
        "<node size='200 20'><node name='progressFill' size='0 20' /><SlidingMaskProgressBar /></node>";

    private readonly Headless _stage = new();
    private readonly List<string> _seen = [];

    public void Dispose() => _stage.Dispose();

    /// <summary>The number rises by whole steps, and the remainder is added at the end.</summary>
    [Theory]
    [InlineData("true", 100, 200, 1, "101 160 200")]
    [InlineData("true", 0, 120, 1, "1 61 120")]
    [InlineData("false", 0, 100, 0.15, "50 50 100")]
    [InlineData("false", 0, 100, 0.05, "100 100 100")]
    public void A_balance_rolls_to_its_end_and_beats_there(
        string everyFrame,
        int from,
        int to,
        double time,
        string firstLastStepAndEnd
    )
    {
        var text = CreateRoller($"every-frame='{everyFrame}'");
        var roller = text.Node.Get<BalanceRoller>()!;
        roller.OnDone = () => _seen.Add("done");
        roller.RollBalance(from, to, (float)time);
        // 75 frames are 1.25 seconds, more than the longest roll. The text is read before each
        // frame, so the first entry is what RollBalance itself wrote.
        for (var i = 0; i < 75; i++)
        {
            if (_seen.LastOrDefault() != text.Text)
                _seen.Add(text.Text);
            _stage.Run(1.0 / 60);
        }

        // A very short roll shows a single text, so the index is limited to the entries there are.
        // "done" must not have arrived yet, as it would displace the last texts.
        Assert.Equal(firstLastStepAndEnd, $"{_seen[0]} {_seen[^Math.Min(2, _seen.Count)]} {_seen[^1]}");
        _stage.Run(1.5);
        Assert.Equal(("done", 1f), (_seen[^1], text.Node.Scale.X));
    }

    [Fact]
    public void A_balance_that_is_hidden_halfway_comes_back_whole()
    {
        var text = CreateRoller("prefix='+'");
        text.Node.Get<BalanceRoller>()!.RollBalance(0, 1000, 1);
        _stage.Run(0.5);
        text.Node.Active = false;
        Assert.Equal("+1,000", text.Text);
    }

    [Fact]
    public void A_bar_does_something_at_each_point_that_it_passes()
    {
        var bar = _stage.Show<SlidingMaskProgressBar>(Frame);
        bar.Setup(200, 0, [.. new[] { 0.25f, 0.5f, 0.75f, 1 }.Select(point => (point, See(point)))]);
        bar.StartProgress(0.3f, segmentFillTime: 0.1f);
        _stage.Run(0.3);
        // The first run to 0.3 has passed the point at 0.25; clearing the list leaves only what
        // the second run passes.
        _seen.Clear();
        bar.StartProgress(0.8f, segmentFillTime: 0.1f, onDone: () => _seen.Add("done"));
        _stage.Run(0.4);

        Assert.Equal("0.5 0.75 done", string.Join(' ', _seen));
        Assert.Equal((0.8f, 160f), (bar.currentFill, bar.Node.Child("progressFill")!.Width));
        bar.Reset();
        Assert.Equal(0, bar.Node.Child("progressFill")!.Width);

        Action See(float point) => () => _seen.Add($"{point}");
    }

    [Fact]
    public void A_bar_grows_slowly_before_the_end_and_never_looks_empty()
    {
        var bar = _stage.Show<SlidingMaskProgressBar>(Frame);
        var (fill, done) = (bar.Node.Child("progressFill")!, false);
        bar.Setup(200, 0, [(0.25f, Nothing), (0.5f, Nothing), (0.75f, Nothing), (1, Nothing)], slowAtPoint: 0.9f);
        bar.StartProgress(0.02f, _ => _seen.Add("far"), segmentFillTime: 0.1f);
        _stage.Run(0.2);
        // 0.02 of 200 would be a width of 4, but the bar shows at least 10. No point lies that
        // low, so nothing was noted.
        Assert.Equal((10f, 0), (fill.Width, _seen.Count));

        bar.StartProgress(1, segmentFillTime: 1, onDone: () => done = true);
        _stage.Run(4.6);
        // Four segments of one second would be over by now, yet the bar is only at 0.9 * 200 =
        // 180: the last tenth takes longer, and the end comes between 5.3 and 6.4 seconds.
        Assert.Equal(180, fill.Width, 0.5);
        _stage.Run(0.7);
        Assert.False(done);
        _stage.Run(1.1);
        Assert.True(done);

        static void Nothing() { }
    }

    private Label CreateRoller(string settings) =>
        _stage.Show<Label>($"<text size='200 20'><BalanceRoller use-formatting-with-coin='false' {settings} /></text>");
}
