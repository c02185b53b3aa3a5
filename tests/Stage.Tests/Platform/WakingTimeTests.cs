namespace Kestrune.Stage.Tests;

/// <summary>Tests a clock that doesn't count the time for which the program can't run.</summary>
public sealed class WakingTimeTests
{
    [Fact]
    public void The_programs_time_stands_still_while_the_machine_sleeps()
    {
        var passed = TimeSpan.FromDays(3);
        var time = new WakingTime(() => passed);
        var start = time.GetTimestamp();
        foreach (var seconds in new[] { 1, 1, 2, 3600, 1, 60, 1 })
        {
            passed += TimeSpan.FromSeconds(seconds);
            time.GetTimestamp();
        }
        Assert.Equal(6, time.GetElapsedTime(start).TotalSeconds);
    }
}
