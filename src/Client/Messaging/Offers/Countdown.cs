namespace Kestrune.Client.Messaging;

/// <summary>Counts down the time for which a message is still valid.</summary>
public static class Countdown
{
    /// <returns>The running timer; null when the message has no end or has ended.</returns>
    public static Timer? Start(IMSInteractionZone iZone, TextField text, Action onEnd) =>
        Start(iZone, seconds => text.text = Dates.Convert(seconds, Dates.TimerTextMode.DDHHMMSS_Short), onEnd);

    /// <summary>Counts down to the end of a message.</summary>
    /// <param name="show">Called at once and then each second, with the remaining seconds.</param>
    /// <param name="onEnd">Called when the countdown has ended.</param>
    /// <returns>The running timer; null when the message has no end or has ended.</returns>
    public static Timer? Start(IMSInteractionZone iZone, Action<int> show, Action onEnd)
    {
        if (iZone.ViewLimit is not { Expires: > 0 } limit || IMSController.IsIZoneExpired(iZone))
            return null;
        var countdown = new FeatureTimer();
        countdown.onPlanTimerUpdate.Add(show);
        countdown.onPlanTimerEnd.Add(onEnd);
        countdown.StartTimer(limit.Expires);
        return countdown.timer;
    }
}
