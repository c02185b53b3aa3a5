namespace Kestrune.Client.Tests;

/// <summary>Checks that the player counts as away while the machine sleeps.</summary>
public sealed class BackgroundTests
{
    [Theory]
    [InlineData(0, false)]
    [InlineData(7, false)]
    [InlineData(3600, true)]
    public void The_time_for_which_the_machine_slept_counts_as_away(double seconds, bool isTimeout)
    {
        var time = new ManualTime();
        using var scene = new Scene(time);
        var background = new Node("background", scene.Root).Add<BackgroundController>();
        var (told, slept) = (new List<bool>(), TimeSpan.Zero);
        background.OnBackFromBackground += (timeout, away) =>
        {
            told.Add(timeout);
            slept = away;
        };
        background.OnRestored += (timeout, _) => told.Add(timeout);
        scene.Step();
        scene.IsMinimised = true;

        time.Slept = TimeSpan.FromSeconds(seconds);
        // Sleep is noticed only afterwards, so leaving and coming back happen at the same moment.
        scene.Pause(true);
        scene.Pause(false);
        Assert.Equal([isTimeout], told);
        Assert.Equal(seconds, slept.TotalSeconds, 0.01);

        // Who restores the window afterwards hasn't been away for long once more.
        scene.IsMinimised = false;
        Assert.Equal([isTimeout, false], told);
    }
}
