using Kestrune.Client.Comms.Experimantal;

namespace Kestrune.Client.Lobby;

/// <summary>A race in which players collect points with their ranks in contests, until its time is up.</summary>
[Root]
public class RaceModel
{
    public const int LastType = 2;

    [Index(0)]
    public int id { get; set; }

    [Index(1)]
    public int segmentId { get; set; }

    [Index(2)]
    public string? name { get; set; }

    [Index(3)]
    public long startDate { get; set; }

    [Index(4)]
    public long endDate { get; set; }

    [Index(5)]
    public long previewStartDate { get; set; }

    [Index(6)]
    public long endDisplayDate { get; set; }

    [Index(7)]
    public long prize { get; set; }

    [Index(8)]
    public List<(int, int, int)> prizeDistribution { get; set; } = [];

    [Index(9)]
    public List<(int, int, int)> cupsDistribution { get; set; } = [];

    [Index(10)]
    public List<(int, int, int)> pointsDistribution { get; set; } = [];

    [Index(11)]
    public bool isUserAssignedToRace { get; set; }

    /// <summary>The kind of the race, from 0 to <see cref="LastType"/>. Each kind has three cups of its own.</summary>
    public int raceTypeId => cupsDistribution[0].Item3 / 3 - 1;
}
