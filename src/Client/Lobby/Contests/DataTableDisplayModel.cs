namespace Kestrune.Client.Lobby;

/// <summary>What the ranks from one to another win.</summary>
public class DataTableDisplayModel(int minRank, int maxRank, long coins)
{
    public int minRank { get; } = minRank;

    public int maxRank { get; } = maxRank;

    public long coins { get; } = coins;
}
