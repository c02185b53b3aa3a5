namespace Kestrune.LocalServer.Features;

/// <summary>
/// Tells players who are online at midnight which packs tables give from then on, since that depends on the weekday.
/// </summary>
public sealed partial class AlbumDesk
{
    private readonly Lock _gate = new();
    private Alarm? _midnight;

    public override void Stop()
    {
        lock (_gate)
            _midnight?.Clear();
    }

    private void AwaitMidnight()
    {
        lock (_gate)
            if (_midnight == null)
                (_midnight = new(Time, _gate, Log)).SetTo(Features.Plan.At(Now, days: 1).End, TellNewDay);
    }

    private void TellNewDay()
    {
        _midnight = null;
        foreach (var session in Sessions.All)
            if (session.IsLoggedIn && IsOpenTo(session.PlayerId, Name))
                SendTables(session.PlayerId);
    }
}
