namespace Kestrune.Client.Messaging;

/// <summary>Tells in a text how long a message still holds.</summary>
public static class Countdown
{
    /// <returns>Runs until somebody disposes of it; none when the message has no end or has ended.</returns>
    public static Timer? Start(
        IMSInteractionZone iZone,
        TextField text,
        Action onEnd,
        Dates.TimerTextMode mode = Dates.TimerTextMode.DDHHMMSS_Short
    ) => Start(iZone, seconds => text.text = Dates.Convert(seconds, mode), onEnd);

    /// <summary>For whoever writes the seconds himself.</summary>
    public static Timer? Start(IMSInteractionZone iZone, Action<int> show, Action onEnd)
    {
        if (iZone.ViewLimit is not { Expires: > 0 } limit || IMSController.IsIZoneExpired(iZone))
            return null;
        var timer = new Timer(1, (int)Math.Min(limit.Expires - Now.Seconds, int.MaxValue), onEnd);
        timer.onRepeat += () => show(timer.remainingCount);
        show(timer.remainingCount);
        return timer.Start();
    }
}
