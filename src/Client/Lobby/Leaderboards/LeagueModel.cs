namespace Kestrune.Client.Lobby;

/// <summary>One of the older leagues of countries.</summary>
public class LeagueModel
{
    public int id { get; set; }

    public int leagueWinnersCount { get; set; }

    public double startDate { get; set; }

    public double endDate { get; set; }

    public double endDisplayDate { get; set; }

    public long prize { get; set; }
}
