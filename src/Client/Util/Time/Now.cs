namespace Kestrune.Client.Util;

/// <summary>The present time by the server's clock, or by the scene's own until a server has told its time.</summary>
public static class Now
{
    /// <summary>The time since 1970.</summary>
    public static TimeSpan Unix => Utc - DateTimeOffset.UnixEpoch;

    public static long Seconds => (long)Unix.TotalSeconds;

    public static long Miliseconds => (long)Unix.TotalMilliseconds;

    /// <summary>
    /// The seconds between now and a moment, given in Unix seconds. The result is never negative, even if the clock was set
    /// back.
    /// </summary>
    public static long SecondsSince(long moment) => Math.Abs(Seconds - moment);

    public static DateTimeOffset Utc => Scene.CurrentOrNull?.Single<ServerTime>()?.Utc ?? Source.GetUtcNow();

    /// <summary>The date and time that this machine shows, whatever the server's clock says.</summary>
    public static DateTime Local => Source.GetLocalNow().DateTime;

    public static DateTime ToLocal(DateTimeOffset moment) =>
        TimeZoneInfo.ConvertTime(moment, Source.LocalTimeZone).DateTime;

    /// <summary>The clock of this machine: the scene's or, without a scene, the system's.</summary>
    internal static TimeProvider Source => Scene.CurrentOrNull?.Clock.Source ?? TimeProvider.System;
}
