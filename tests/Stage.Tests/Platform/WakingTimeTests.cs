namespace Kestrune.Stage.Tests;

/// <summary>Tests a clock that doesn't count the time for which the machine sleeps.</summary>
public sealed class WakingTimeTests
{
    [Fact]
    public void The_programs_time_stands_still_while_the_machine_sleeps()
    {
        var (passed, awake) = (TimeSpan.FromDays(3), TimeSpan.FromDays(2));
        var time = new WakingTime(() => passed, () => awake);
        var start = time.GetTimestamp();
        Pass(seconds: 10, asleep: 0);
        // The clock that stops while the machine sleeps is coarse and lags behind.
        awake -= TimeSpan.FromMilliseconds(15);
        Assert.Equal(10, time.GetElapsedTime(start).TotalSeconds);

        Pass(seconds: 1, asleep: 3600);
        Pass(seconds: 1, asleep: 60);
        Assert.Equal(12, time.GetElapsedTime(start).TotalSeconds, 0.1);

        void Pass(double seconds, double asleep)
        {
            passed += TimeSpan.FromSeconds(seconds + asleep);
            awake += TimeSpan.FromSeconds(seconds);
            time.GetTimestamp();
        }
    }
}
