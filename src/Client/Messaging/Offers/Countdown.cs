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
    )
    {
        if (iZone.ViewLimit is not { Expires: > 0 } limit || IMSController.IsIZoneExpired(iZone))
            return null;
        var timer = new Timer(1, (int)Math.Min(limit.Expires - Now.Seconds, int.MaxValue), onEnd);
        timer.onRepeat += Show;
        Show();
        return timer.Start();

        void Show() => text.text = LangTools.ToLocalTime(Dates.Convert(timer.remainingCount, mode));
    }
}
