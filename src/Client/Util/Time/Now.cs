namespace Kestrune.Client.Util;

/// <summary>The current time, as the scene has it.</summary>
public static class Now
{
    /// <summary>Since 1970.</summary>
    public static TimeSpan Unix => Utc - DateTimeOffset.UnixEpoch;

    public static long Seconds => (long)Unix.TotalSeconds;

    public static long Miliseconds => (long)Unix.TotalMilliseconds;

    /// <summary>Seconds between a moment and now. A clock that was set back since lets nobody wait until it is there again.</summary>
    public static long SecondsSince(long moment) => Math.Abs(Seconds - moment);

    public static DateTimeOffset Utc => Source.GetUtcNow();

    public static DateTime Local => Source.GetLocalNow().DateTime;

    public static DateTime ToLocal(DateTimeOffset moment) =>
        TimeZoneInfo.ConvertTime(moment, Source.LocalTimeZone).DateTime;

    /// <summary>Counts also how long others may take.</summary>
    internal static TimeProvider Source => Scene.CurrentOrNull?.Clock.Source ?? TimeProvider.System;
}
