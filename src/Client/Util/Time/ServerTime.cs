namespace Kestrune.Client.Util;

/// <summary>
/// The time of a server whose clock shows another time than this machine's. It goes on with the real time since the login, so
/// it doesn't jump when the machine's clock is corrected.
/// </summary>
public sealed class ServerTime
{
    /// <summary>The greatest difference in seconds that isn't corrected, since a second more or less harms nothing.</summary>
    private const double Tolerance = 0.5;

    /// <summary>The year 2100 in Unix milliseconds. A later time is none.</summary>
    private const long Latest = 4_102_444_800_000;

    private readonly Clock _clock = Scene.Current.Clock;
    private readonly DateTimeOffset _begin;
    private readonly double _since;
    private readonly double _lead;

    private ServerTime(DateTimeOffset now) => (_begin, _since, _lead) = (now, _clock.RealTime, _clock.Lead);

    public DateTimeOffset Utc => _begin.AddSeconds(_clock.RealTime - _since + _clock.SleptSince(_lead));

    /// <summary>
    /// Lets <see cref="Now"/> follow the server's clock, or again this machine's if both show the same. Called at each login, before
    /// any date of the server is read.
    /// </summary>
    /// <param name="told">The server's time in Unix milliseconds; 0 from a server that doesn't tell it.</param>
    /// <param name="journey">The seconds between the request and the answer, which was written at some moment between them.</param>
    public static void Follow(long told, double journey)
    {
        var own = Scene.Current.Clock.UtcNow;
        var now = told is > 0 and < Latest
            ? DateTimeOffset.FromUnixTimeMilliseconds(told).AddSeconds(journey / 2)
            : own;
        if (!IsRight(Now.Utc))
            Scene.Current.SetSingle(IsRight(own) ? null : new ServerTime(now));

        bool IsRight(DateTimeOffset time) => Math.Abs((time - now).TotalSeconds) <= journey / 2 + Tolerance;
    }
}
