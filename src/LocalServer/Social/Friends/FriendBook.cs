namespace Kestrune.LocalServer;

/// <summary>A player's friends, and who has invited the player.</summary>
public sealed class FriendBook
{
    /// <summary>The player's friend code: whoever enters it becomes the player's friend.</summary>
    public string Code { get; set; } = "";

    /// <summary>The friends by their ids, with the games against each.</summary>
    public Dictionary<long, Duels> Friends { get; init; } = [];

    /// <summary>The id of the player who has invited this one, and is paid for the newcomer's progress; 0 for none.</summary>
    public long Host { get; set; }

    /// <summary>The coins that the host has got for this newcomer so far.</summary>
    public int PaidToHost { get; set; }

    /// <summary>For how many newcomers the player was paid.</summary>
    public int Brought { get; set; }

    /// <summary>The newcomers for whom the player was paid without having been told yet.</summary>
    public List<long> Untold { get; set; } = [];

    /// <summary>The coins for these newcomers; 0 in books from the time when the amount was the same for everybody.</summary>
    public int UntoldCoins { get; set; }
}

/// <summary>The score of a player's games with one friend by invitation.</summary>
public sealed class Duels
{
    public int Won { get; set; }
    public int Lost { get; set; }

    /// <summary>The coins that the player has won from this friend altogether; below 0 for a loss.</summary>
    public long Coins { get; set; }
}
