namespace Kestrune.LocalServer.Features;

/// <summary>Rivals may decide a race long before its end, while the player does something else: he hears of it at once.</summary>
public sealed partial class RaceDesk
{
    private readonly Lock _gate = new();

    /// <summary>By players.</summary>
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

    /// <summary>The end itself needs no word: the player's clock shows it, and he asks by himself.</summary>
    private void AwaitDecision(long player, Race? race)
    {
        lock (_gate)
        {
            if (_decisions.Remove(player, out var alarm))
                alarm.Clear();
            if (race == null || race.IsOver(Now) || race.Decision == race.End)
                return;
            _decisions[player] = alarm = new(Time, _gate, Log);
            alarm.Set(race.Decision - Now, () => Send(player, "R1", Describe(player)));
        }
    }
}
