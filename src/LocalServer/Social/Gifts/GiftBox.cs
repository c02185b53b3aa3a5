namespace Kestrune.LocalServer;

/// <summary>The gifts that wait for a player, how many came today, and to whom the player has given one today.</summary>
public sealed class GiftBox
{
    public List<Gift> Waiting { get; init; } = [];
    public HashSet<long> Given { get; set; } = [];
    public int Received { get; set; }
    public DateOnly Day { get; set; }
}

/// <summary>A gift of coins from a friend, which hasn't been collected yet.</summary>
/// <param name="Number">The gift's number, which no other gift has.</param>
/// <param name="From">The id of the friend who has sent the gift.</param>
public sealed record Gift(long Number, long From);
