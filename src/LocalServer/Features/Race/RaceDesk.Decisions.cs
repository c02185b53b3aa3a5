namespace Kestrune.LocalServer.Features;

/// <summary>Tells players when rivals have decided their race before its end.</summary>
public sealed partial class RaceDesk
{
    private readonly Lock _gate = new();

    /// <summary>An alarm for each player whose race may be decided early.</summary>
    private readonly Dictionary<long, Alarm> _decisions = [];

    public override void OnLeave(Session session) => AwaitDecision(session.PlayerId, null);

    public override void Stop()
    {
        lock (_gate)
        {
            foreach (var alarm in _decisions.Values)
                alarm.Clear();
        }
    }

    /// <summary>
    /// Sets the player's alarm for the moment at which rivals decide the race. The regular end needs none: the client knows it,
    /// and asks by itself.
    /// </summary>
    /// <param name="race">The player's race; null to clear the alarm.</param>
    private void AwaitDecision(long player, Race? race)
    {
        lock (_gate)
        {
            if (_decisions.Remove(player, out var alarm))
                alarm.Clear();
            if (race == null || race.IsOver(Now) || race.Decision == race.End)
                return;
            _decisions[player] = alarm = new(Time, _gate, Log);
            alarm.SetTo(race.Decision, () => Send(player, "R1", Describe(player)));
        }
    }
}
