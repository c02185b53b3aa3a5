/*
 * Moves the stage's time by hand and compares it with what the scene's clock counts.
 */
namespace Kestrune.Stage.Tests;

/// <summary>
/// Tests what counts as game time: long waits for the next frame, but neither slow frames nor pauses.
/// </summary>
public sealed class ClockTests : IDisposable
{
    private readonly Headless _stage = new();

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Sleep_counts_as_game_time_but_slow_frames_and_pauses_do_not()
    {
        var clock = _stage.Scene.Clock;
        _stage.Run();
        var start = clock.Time;

        Pass(20);
        Assert.Equal(20, clock.Time - start, 0.001);
        // Time takes in the whole wait of 20 seconds, but Delta stays that of an ordinary frame,
        // so movements based on it don't leap.
        Assert.InRange(clock.Delta, 0.01, 0.1);

        // The posted work uses up 5 seconds inside a step. The second Pass gives the clock a frame
        // in which it could wrongly count them.
        _stage.Scene.Main.Post(() => _stage.Time.Advance(TimeSpan.FromSeconds(5)));
        Pass(0.01);
        Pass(0.01);
        Assert.InRange(clock.Time - start, 20, 20.1);

        _stage.Scene.Pause(true);
        _stage.Time.Advance(TimeSpan.FromSeconds(60));
        _stage.Scene.Pause(false);
        Pass(0.01);
        Assert.InRange(clock.Time - start, 20, 20.2);
    }

    private void Pass(double seconds)
    {
        _stage.Time.Advance(TimeSpan.FromSeconds(seconds));
        _stage.Scene.Step();
    }
}
