namespace Kestrune.Client.Tracking;

/// <summary>
/// Reports that a slow step has begun, and again after each interval, a limited number of times, until the next step begins or
/// the monitor is disposed.
/// </summary>
public sealed class EventMonitor(float reportInterval = 2, int reportRepeatCount = 1) : IDisposable
{
    private const float MIN_REPORT_INTERVAL = 1;
    private const int MAX_REPORT_REPEAT_COUNT = 3;

    private readonly float _interval = Math.Max(reportInterval, MIN_REPORT_INTERVAL);
    private readonly int _repeatCount = reportRepeatCount < 1 ? MAX_REPORT_REPEAT_COUNT : reportRepeatCount;
    private Timer? _timer;

    public void ReportEvent(BgTrackedEvent eventId, string eventData)
    {
        Bg.ReportEvent(eventId, eventData);
        if (_timer == null)
            _timer = new Timer(_interval, _repeatCount);
        else
            _timer.Clear();
        var timer = _timer;
        if (_repeatCount == 1)
            timer.onComplete += Report;
        else
            timer.onRepeat += Report;
        timer.Start();

        void Report() => Bg.ReportEvent(eventId, $"DELAY:{_interval * timer.currentCount} {eventData}");
    }

    public void Dispose() => Timer.Dispose(ref _timer);
}
