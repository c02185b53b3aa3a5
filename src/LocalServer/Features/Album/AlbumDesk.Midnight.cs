namespace Kestrune.LocalServer.Features;

/// <summary>
/// Gives players who are online at midnight the new day's pack, and tells them which packs tables give from then on, since that
/// depends on the weekday.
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
            {
                SendTables(session.PlayerId);
                session.Send("AR", Do(session.PlayerId, Prepared(DescribeInventory)));
            }
    }
}
