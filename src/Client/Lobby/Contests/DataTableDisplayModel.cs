namespace Kestrune.Client.Lobby;

/// <summary>The coins that each rank in a range wins.</summary>
public class DataTableDisplayModel(int minRank, int maxRank, long coins)
{
    public int minRank { get; } = minRank;

    public int maxRank { get; } = maxRank;

    public long coins { get; } = coins;
}
