namespace Kestrune.Client.Lobby;

/// <summary>Finds the race that is announced, runs, or whose results are still shown.</summary>
public static class RaceExtensions
{
    public static RaceModel? GetRunningRace(this LobbyModel lobby) => FindRace(r => r.startDate, r => r.endDate);

    /// <summary>The race that runs, or whose results are still shown.</summary>
    public static RaceModel? GetActiveRace(this LobbyModel lobby) => FindRace(r => r.startDate, r => r.endDisplayDate);

    public static RaceModel? GetPreviewRace(this LobbyModel lobby) =>
        FindRace(r => r.previewStartDate, r => r.startDate);

    private static RaceModel? FindRace(Func<RaceModel, long> from, Func<RaceModel, long> to)
    {
        var now = Now.Seconds;
        return Bg.M.races.races.Values.FirstOrDefault(race => from(race) < now && now < to(race));
    }
}
