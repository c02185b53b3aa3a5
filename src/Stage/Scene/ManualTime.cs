namespace Kestrune.Stage;

/// <summary>A clock that moves only when it is told to, for tests and scenes without a window.</summary>
public sealed class ManualTime : TimeProvider
{
    private readonly Lock _lock = new();
    private readonly List<Alarm> _alarms = [];
    private readonly DateTimeOffset _start;
    private TimeSpan _elapsed;

    public ManualTime(DateTimeOffset? start = null)
    {
        _start = start ?? new DateTimeOffset(2026, 1, 1, 12, 0, 0, TimeSpan.Zero);
    }

    /// <summary>How long the machine has slept. Only the time of day goes on then, and no timer is due.</summary>
    public TimeSpan Slept { get; set; }

    /// <summary>The universal time zone on every machine, so that scenes and tests don't depend on where it stands.</summary>
    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp()
    {
        lock (_lock)
            return _elapsed.Ticks;
    }

    public override DateTimeOffset GetUtcNow() => _start + TimeSpan.FromTicks(GetTimestamp()) + Slept;

    /// <summary>Moves the time forward and runs all timers that are due on the way, in order.</summary>
    public void Advance(TimeSpan by)
    {
        var end = TimeSpan.FromTicks(GetTimestamp()) + by;
        while (true)
        {
            Alarm? next;
            lock (_lock)
            {
                next = _alarms.MinBy(a => a.Due) is { } first && first.Due <= end ? first : null;
                _elapsed = next?.Due ?? end;
                next?.Reschedule();
            }
            if (next == null)
                return;
            next.Ring();
        }
    }

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var alarm = new Alarm(this, () => callback(state));
        alarm.Change(dueTime, period);
        return alarm;
    }

    private sealed class Alarm(ManualTime owner, Action ring) : ITimer
    {
        private TimeSpan _period;

        public TimeSpan Due { get; private set; }

        public void Ring() => ring();

        public void Reschedule()
        {
            if (_period > TimeSpan.Zero)
                Due += _period;
            else
                owner._alarms.Remove(this);
        }

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            lock (owner._lock)
            {
                owner._alarms.Remove(this);
                _period = period;
                Due = owner._elapsed + dueTime;
                if (dueTime >= TimeSpan.Zero)
                    owner._alarms.Add(this);
            }
            return true;
        }

        public void Dispose()
        {
            lock (owner._lock)
                owner._alarms.Remove(this);
        }

        public ValueTask DisposeAsync()
        {
            Dispose();
            return ValueTask.CompletedTask;
        }
    }
}
