/*
 * Checks the offset of a progress bar's fill, which hides the missing part by sliding the fill out
 * of view. The tests build a bar of 306 by 36 on a headless stage, set values, and let time pass
 * with Run before they read the offset or a promise.
 */
namespace Kestrune.Client.Tests;

/// <summary>How a progress bar shows its value, and moves to a new one.</summary>
public sealed class ProgressBarTests : IDisposable
{
    private readonly Headless _stage = new();
    private readonly List<string> _log = [];

    public ProgressBarTests()
    {
        QuillmarLogger.OnLog += (text, _) => _log.Add(text);
    }

    public void Dispose() => _stage.Dispose();

    /// <summary>
    /// The fill has 300 of the bar's 306 to move along, and 30 of 36 when vertical. At 0.25 the
    /// missing 0.75 gives -225; reversed, it is 0.25 of 300, so -75.
    /// </summary>
    [Theory]
    [InlineData(false, false, false, 0.25f, -225)]
    [InlineData(true, false, false, 0.5f, 150)]
    [InlineData(false, true, false, 0.25f, -75)]
    [InlineData(false, false, false, 1, 0)]
    [InlineData(false, false, true, 0.5f, -15)]
    public void The_fill_stands_aside_by_what_is_missing(
        bool rightToLeft,
        bool reversed,
        bool vertical,
        float value,
        float expected
    )
    {
        var bar = Create();
        (bar.rightToLeft, bar.reverseProgress, bar.vertical) = (rightToLeft, reversed, vertical);

        Assert.Equal(expected, bar.CalculateDest(value), 0.01);
    }

    [Fact]
    public void Values_beyond_the_ends_are_logged_and_shown_as_the_ends()
    {
        var bar = Create();
        bar.SetValue(1.5f);

        Assert.Equal(0, bar.progressBar.Offset.X);
        Assert.Contains("progress value is out of bounds 0 - 1 :1.5", _log);
    }

    [Fact]
    public void An_animation_starts_where_it_is_told_and_only_the_last_one_is_told_complete()
    {
        var bar = Create();
        var first = bar.SetValuePromise(1, 1);
        _stage.Run(0.2);
        // Starting from 0 puts the fill at -300 before any time has run. The replaced promise
        // stays pending even after its own second is over.
        var second = bar.SetValuePromise(0.5f, 1, from: 0);
        var begun = bar.progressBar.Offset.X;
        _stage.Run(1.1);

        Assert.Equal((-300f, -150f), (begun, bar.progressBar.Offset.X));
        Assert.Equal((PromiseState.Pending, PromiseState.Resolved), (first.State, second.State));
    }

    private ProgressBar Create() => _stage.Show<ProgressBar>("<progress size='306 36' />");
}
