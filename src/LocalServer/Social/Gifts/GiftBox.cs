namespace Kestrune.LocalServer;

/// <summary>The gifts that wait for a player, how many came today, and whom he has given one today.</summary>
public sealed class GiftBox
{
    public List<Gift> Waiting { get; init; } = [];
    public HashSet<long> Given { get; set; } = [];
    public int Received { get; set; }
    public DateOnly Day { get; set; }
}

/// <summary>Coins from a friend; the number is unlike that of any other gift.</summary>
public sealed record Gift(long Number, long From);
