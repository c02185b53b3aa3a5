using System.Text.Json.Serialization;

namespace Kestrune.LocalServer;

/// <summary>The statistics of a player's games, without lessons. The profile shows most of them.</summary>
public sealed class GameRecord
{
    public int Played { get; set; }
    public int Won { get; set; }
    public int Streak { get; set; }
    public int DoublesOffered { get; set; }
    public int DoublesAccepted { get; set; }
    public int HighestDouble { get; set; }
    public int HighestBet { get; set; }
    public long BiggestWin { get; set; }

    /// <summary>The ids of the tables at which the player has played.</summary>
    public HashSet<int> Tables { get; set; } = [];

    [JsonIgnore]
    public int WinPercent => Percent(Won, Played);

    [JsonIgnore]
    public int AcceptedPercent => Percent(DoublesAccepted, DoublesOffered);

    private static int Percent(int part, int whole) => whole == 0 ? 0 : (int)Math.Round(100.0 * part / whole);
}
