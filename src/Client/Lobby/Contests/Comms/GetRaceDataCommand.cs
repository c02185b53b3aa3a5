using Kestrune.Client.Comms.Experimantal;

namespace Kestrune.Client.Lobby;

/// <summary>
/// Received with the races in which ranks in contests count. No server sends it now, so the client doesn't listen for it.
/// </summary>
public sealed class GetRaceDataCommand : CommandBase
{
    public override string Code => "LQ";

    public override void Execute(MMessage message)
    {
        Bg.C.commander.Lock();
        var races = MessageDeserializer.Deserialize<Reply>(message).raceSegments;
        foreach (var race in races ?? [])
            Bg.M.races.races[race.id] = race;
        Bg.Report($"GetRaceDataCommand:{races?.Count}");
        Bg.C.commander.Unlock();
    }

    /// <summary>The content of the message with the list of races.</summary>
    [Root]
    public sealed class Reply
    {
        [Index(0)]
        public List<RaceModel>? raceSegments { get; set; }
    }
}
