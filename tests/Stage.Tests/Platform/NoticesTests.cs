/*
 * Schedules notices on a headless stage and collects what reaches Poster in a list, first with
 * time that passes in frames and then with an hour of sleep.
 */
namespace Kestrune.Stage.Tests;

/// <summary>Tests the notices that a program schedules for later.</summary>
public sealed class NoticesTests
{
    [Fact]
    public void A_notice_appears_at_its_time_unless_it_was_cancelled()
    {
        using var stage = new Headless();
        var notices = stage.Scene.System<Notices>();
        var shown = new List<string>();
        notices.Poster = (title, text) => shown.Add($"{title}: {text}");

        notices.Schedule(5, "Kestrune Backgammon", "Your bonus is ready");
        notices.Cancel(notices.Schedule(5, "Kestrune Backgammon", "Never mind"));
        stage.Run(4.9);
        Assert.Empty(shown);
        stage.Run(0.2);
        Assert.Equal(["Kestrune Backgammon: Your bonus is ready"], shown);

        notices.Schedule(3600, "Kestrune Backgammon", "Your wheel is ready");
        notices.Schedule(1800, "Kestrune Backgammon", "Half an hour left", holds: 600);
        // After the hour the second notice is 1800 seconds late, beyond the 600 it holds, so just
        // one more is shown. Pausing and resuming lets the scene take note of the sleep.
        stage.Time.Slept += TimeSpan.FromHours(1);
        // As the window does when it notices.
        stage.Scene.Pause(true);
        stage.Scene.Pause(false);
        stage.Run(1);
        Assert.Equal(2, shown.Count);
    }
}
