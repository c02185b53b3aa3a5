namespace Kestrune.Client.Lobby;

/// <summary>Finds the announced race, the running one, and the last one while its results are shown.</summary>
public static class RaceExtensions
{
    public static RaceModel? GetRunningRace(this LobbyModel lobby) => FindRace(r => r.startDate, r => r.endDate);

    /// <summary>The running race, or the last one while its results are shown; null when there is neither.</summary>
    public static RaceModel? GetActiveRace(this LobbyModel lobby) => FindRace(r => r.startDate, r => r.endDisplayDate);

    public static RaceModel? GetPreviewRace(this LobbyModel lobby) =>
        FindRace(r => r.previewStartDate, r => r.startDate);

    private static RaceModel? FindRace(Func<RaceModel, long> from, Func<RaceModel, long> to)
    {
        var now = Now.Seconds;
        return Bg.M.races.races.Values.FirstOrDefault(race => from(race) < now && now < to(race));
    }
}
