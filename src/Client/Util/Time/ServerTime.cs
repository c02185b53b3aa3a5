namespace Kestrune.Client.Util;

/// <summary>The time of a server whose clock shows another time than this machine's.</summary>
public sealed class ServerTime
{
    /// <summary>The greatest difference in seconds that isn't corrected, since a second more or less harms nothing.</summary>
    private const double Tolerance = 0.5;

    /// <summary>The year 2100 in Unix milliseconds. A later time is none.</summary>
    private const long Latest = 4_102_444_800_000;

    /// <summary>How far the server's clock is ahead of this machine's; negative if it is behind.</summary>
    private readonly TimeSpan _ahead;

    private ServerTime(TimeSpan ahead) => _ahead = ahead;

    public DateTimeOffset Utc => Scene.Current.Clock.UtcNow + _ahead;

    /// <summary>
    /// Lets <see cref="Now"/> follow the server's clock, or again this machine's if both show the same. Called at each login, before
    /// any date of the server is read, and then every second, since both clocks may be corrected.
    /// </summary>
    /// <param name="told">The server's time in Unix milliseconds; empty from an older server, which doesn't tell it.</param>
    /// <param name="journey">The seconds between the request and the answer, which was written at some moment between them.</param>
    public static void Follow(string told, double journey)
    {
        var own = Scene.Current.Clock.UtcNow;
        var now =
            long.TryParse(told, out var time) && time is > 0 and < Latest
                ? DateTimeOffset.FromUnixTimeMilliseconds(time).AddSeconds(journey / 2)
                : own;
        if (!IsRight(Now.Utc))
            Scene.Current.SetSingle(IsRight(own) ? null : new ServerTime(now - own));

        bool IsRight(DateTimeOffset moment) => Math.Abs((moment - now).TotalSeconds) <= journey / 2 + Tolerance;
    }
}
