namespace Kestrune.Client.Lobby;

/// <summary>Players race toward a number of points.</summary>
public class RaceModel
{
    public int id { get; set; }

    public int segmentId { get; set; }

    public string? name { get; set; }

    public long startDate { get; set; }

    public long endDate { get; set; }

    public long previewStartDate { get; set; }

    public long endDisplayDate { get; set; }

    public long prize { get; set; }

    public List<(int, int, int)> prizeDistribution { get; set; } = [];

    public List<(int, int, int)> cupsDistribution { get; set; } = [];

    public List<(int, int, int)> pointsDistribution { get; set; } = [];

    public bool isUserAssignedToRace { get; set; }

    public int raceTypeId => cupsDistribution[0].Item3 / 3 - 1;
}
