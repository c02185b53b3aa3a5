namespace Kestrune.Client.Tests;

/// <summary>Checks that the player counts as away while the machine sleeps.</summary>
public sealed class BackgroundTests
{
    [Theory]
    [InlineData(0, false)]
    [InlineData(3600, true)]
    public void The_time_for_which_the_machine_slept_counts_as_away(double seconds, bool isTimeout)
    {
        var time = new ManualTime();
        using var scene = new Scene(time);
        var background = new Node("background", scene.Root).Add<BackgroundController>();
        var told = new List<bool>();
        background.OnBackFromBackground += (timeout, _) => told.Add(timeout);
        scene.Step();

        time.Slept = TimeSpan.FromSeconds(seconds);
        // Sleep is noticed only afterwards, so leaving and coming back happen at the same moment.
        scene.Pause(true);
        scene.Pause(false);
        Assert.Equal([isTimeout], told);
    }
}
