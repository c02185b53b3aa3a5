/*
 * Checks the text that the date helpers make from time spans and seconds, and the clock behind
 * them. The tables feed one input at a time through a formatter and compare the whole string, so
 * spaces and leading zeros count. The tests that depend on the current time first create a
 * Headless stage or a Room, then move or follow clocks and read Now or DateUtils. Their expected
 * values rest on the start time of that stage.
 */
using Kestrune.LocalServer;
using Room = Kestrune.Client.Tests.Game.Room;

namespace Kestrune.Client.Tests;

/// <summary>How dates, durations and countdowns are written.</summary>
public sealed class DateTests
{
    /// <summary>
    /// Rows hold a formatter, a text for TimeSpan.Parse and the result; a bare number such as "45"
    /// is read as days. The letter formats count 30 days to a month and 365 to a year, so 45 days
    /// give "1m 15d", while 380 days leave 15, too few for a month, and give "1y". Rounding
    /// differs: TimespanToHoursDate turns 3 days and 1 hour into "4 Days", but TimespanToDays needs
    /// 12 hours to go from 4 to 5.
    /// </summary>
    public static TheoryData<Func<TimeSpan, string>, string, string> Texts =>
        new()
        {
            { DateUtils.TimespanToDate, "23:59:59", "23:59:59" },
            { DateUtils.TimespanToDate, "1.00:00:00", "1Day 00:00:00" },
            { DateUtils.TimespanToDate, "2.03:00:00", "2Days 03:00:00" },
            { DateUtils.TimespanToDate_Short, "2.03:00:00", "2D 03:00:00" },
            { DateUtils.TimespanTo48HoursDate, "2.00:00:00", "48:00:00" },
            { DateUtils.TimespanTo48HoursDate, "2.00:00:01", "2 Days" },
            { t => DateUtils.TimespanToHoursDate(t, 3), "3.01:00:00", "4 Days" },
            { DateUtils.TimespanToDetailedLetters, "1.00:30:00", "1d" },
            { DateUtils.TimespanToDetailedLetters, "1.05:00:00", "1d 05h" },
            { DateUtils.TimespanToDetailedLetters, "45", "1m 15d" },
            { DateUtils.TimespanToDetailedLetters, "60", "2m" },
            { DateUtils.TimespanToDetailedLetters, "380", "1y" },
            { DateUtils.TimespanToDetailedLetters, "400", "1y 01m" },
            { DateUtils.MinutesTimespanToDetailedLetter, "00:05:09", "05:09" },
            { DateUtils.MinutesTimespanToDetailedLetter, "1.00:05:00", "1d" },
            { DateUtils.ToElepasedTime, "00:59:00", "59M" },
            { DateUtils.ToElepasedTime, "03:00:00", "3H" },
            { DateUtils.ToElepasedTime, "61", "2M" },
            { t => t.FormatFull(), "1", "24 Hours" },
            { t => t.FormatFull(), "2.05:00:00", "2 Days" },
            { t => t.FormatFull(), "00:01:00", " 1 Minute" },
            { t => t.FormatFull(), "00:00:30", "< 1 Minute" },
            { t => t.FormatAbbreviated(), "2.05:00:00", "2d 05h" },
            { t => t.FormatAbbreviated(), "03:20:00", "03h" },
            { t => t.FormatAbbreviated(), "00:01:00", "01m" },
            { t => t.FormatWithoutDays(), "1.02:00:00", "02:00:00" },
            { t => FormatUtilsExtension.TimespanToDays(t, 3), "2.05:00:00", "53:00:00" },
            { t => FormatUtilsExtension.TimespanToDays(t, 3), "4.11:00:00", "4 Days" },
            { t => FormatUtilsExtension.TimespanToDays(t, 3), "4.12:00:00", "5 Days" },
        };

    /// <summary>
    /// Delegates can't be serialised for test discovery, so the rows are enumerated only when the
    /// test runs.
    /// </summary>
    [Theory]
    [MemberData(nameof(Texts), DisableDiscoveryEnumeration = true)]
    public void Times_left_are_written_in_each_format(Func<TimeSpan, string> format, string time, string expected) =>
        Assert.Equal(expected, format(TimeSpan.Parse(time)));

    /// <summary>
    /// The clock lets hours pass 24, so 90,000 seconds are "25:00:00", while the second form drops
    /// the odd hour and says "1 Day". The third rounds to one unit: 50,000 seconds are 13.9 hours
    /// and become "14h".
    /// </summary>
    [Theory]
    [InlineData(0, "00:00:00", "00:00:00", "0m")]
    [InlineData(89, "00:01:29", "00:01:29", "2m")]
    [InlineData(149, "00:02:29", "00:02:29", "2m")]
    [InlineData(3599, "00:59:59", "00:59:59", "1h")]
    [InlineData(50_000, "13:53:20", "13:53:20", "14h")]
    [InlineData(90_000, "25:00:00", "1 Day", "1d")]
    [InlineData(172_800, "48:00:00", "2 Days", "2d")]
    public void Seconds_are_written_as_a_clock_as_days_or_as_one_unit(
        long seconds,
        string clock,
        string clockOrDays,
        string duration
    )
    {
        Assert.Equal(clock, DateUtils.ConvertSecondsToDate(seconds));
        Assert.Equal(clockOrDays, DateUtils.ConvertSecondsToDateOrDays(seconds));
        Assert.Equal(duration, DateUtils.FormatDuration(seconds));
    }

    /// <summary>Remaining times arrive up to two seconds too long, so an end just after a full minute is moved back to it.</summary>
    [Theory]
    [InlineData(3600, 0)]
    [InlineData(3602, 0)]
    [InlineData(3603, 3)]
    [InlineData(1, 1)]
    public void What_lasts_long_ends_on_the_minute(long secondsLeft, long second)
    {
        using var stage = new Headless();
        // The remainders hold because the stage's clock starts on a full minute. 3602 would end 2
        // seconds past one and is moved back to 0, 3603 keeps its 3, and a time as short as 1
        // second is left alone.
        Assert.Equal(second, DateUtils.EndIn(secondsLeft) % 60);
    }

    /// <summary>
    /// MMSS drops whole hours, so 3725 seconds (1:02:05) give "02:05". The 72 hour mode still shows
    /// a clock at exactly 259,200 seconds; one second more switches to days, rounded up to 4.
    /// </summary>
    [Theory]
    [InlineData(59.9996f, Dates.TimerTextMode.HHMMSS, "00:01:00")]
    [InlineData(108_000, Dates.TimerTextMode.HHMMSS, "30:00:00")]
    [InlineData(3725, Dates.TimerTextMode.MMSS, "02:05")]
    [InlineData(12.5f, Dates.TimerTextMode.S, "12.5")]
    [InlineData(86_400, Dates.TimerTextMode.DDHHMMSS, "1Day 00:00:00")]
    [InlineData(86_400, Dates.TimerTextMode.DDHHMMSS_Short, "1D 00:00:00")]
    [InlineData(259_200, Dates.TimerTextMode.DDHHMMSS_72Hours, "72:00:00")]
    [InlineData(259_201, Dates.TimerTextMode.DDHHMMSS_72Hours, "4 Days")]
    [InlineData(90_000, Dates.TimerTextMode.DDHHMMSS_DetailedLetters, "1d 01h")]
    public void Timers_are_written_in_each_mode(float seconds, Dates.TimerTextMode mode, string expected) =>
        Assert.Equal(expected, Dates.Convert(seconds, mode));

    /// <summary>This machine's clock shows 1,000 seconds.</summary>
    [Theory]
    [InlineData("1300000", 0, 1_300)]
    [InlineData("1300000", 20, 1_310)]
    [InlineData("998000", 8, 1_000)]
    [InlineData("", 0, 1_000)]
    [InlineData("-5", 0, 1_000)]
    [InlineData("9223372036854775807", 0, 1_000)]
    public void The_time_is_that_of_a_server_whose_clock_differs(string told, double journey, long expected)
    {
        using var stage = new Headless(time: new ManualTime(DateTimeOffset.FromUnixTimeSeconds(1_000)));
        // A first answer puts the time at 500, so the rows with unusable text prove that it falls
        // back to the machine's 1,000 instead of keeping the earlier server time.
        ServerTime.Follow("500000", 0);
        // Half the journey is added to what was told: 1,300 with a journey of 20 gives 1,310. 998
        // with a journey of 8 gives 1,002, just 2 seconds from the machine's clock, and the
        // machine's 1,000 is used.
        ServerTime.Follow(told, journey);
        Assert.Equal(expected, Now.Seconds);
    }

    /// <summary>The player's clock or the server's is set while the player is logged in.</summary>
    [Theory]
    [InlineData(false, 2)]
    [InlineData(false, -2)]
    [InlineData(true, 2)]
    [InlineData(true, -2)]
    public void The_time_stays_that_of_the_server_when_a_clock_is_corrected(bool isServers, int hours)
    {
        using var room = new Room(Pace.Instant);
        var (countdown, isOver) = (new FeatureTimer(), false);
        countdown.onPlanTimerEnd.Add(() => isOver = true);
        countdown.StartTimerByDuration(3600);
        var timer = new Timer(1, 3600).Start();
        // Either the server's clock or the first player's is shifted, in both directions, after
        // the two timers have started.
        var clock = isServers ? (ManualTime)room.Time : room.First.Client.Stage.Time;
        clock.Slept += TimeSpan.FromHours(hours);
        room.Live(8);
        Assert.Equal(0, (Now.Utc - room.Time.GetUtcNow()).TotalSeconds, 1.0);
        // Only a server clock set two hours ahead passes the one hour end. A shift of the player's
        // own clock must not end the countdown.
        Assert.Equal(isServers && hours > 0, isOver);
        Assert.Equal(!isOver, timer.isRunning);
    }

    [Fact]
    public void The_time_is_that_of_the_scene_and_counts_a_label_down()
    {
        using var stage = new Headless(time: new ManualTime(DateTimeOffset.FromUnixTimeSeconds(1_000)));
        var shown = new List<string>();
        Assert.Equal((1_000, 1_000_000), (Now.Seconds, DateUtils.JavaTimestamp()));
        // The result is the given time minus now, 900 - 1,000, so a moment in the past is
        // negative.
        Assert.Equal(-100, DateUtils.TotalSeconds(900));
        FrameHooks.StartRoutine(DateUtils.RunTimer(TimeSpan.FromSeconds(2), shown.Add, "in ", () => shown.Add("over")));
        // Four seconds outlast the two second countdown, so the final callback is sure to have
        // run.
        stage.Run(4);
        Assert.Equal(["in 00:00:02", "in 00:00:00", "over"], shown);
    }
}
