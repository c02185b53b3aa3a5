namespace Kestrune.LocalServer;

/// <summary>A player's friends, and who has invited the player.</summary>
public sealed class FriendBook
{
    /// <summary>The player's friend code, which others enter to become friends; empty until the player first needs it.</summary>
    public string Code { get; set; } = "";

    /// <summary>The friends by their ids, with the games against each.</summary>
    public Dictionary<long, Duels> Friends { get; init; } = [];

    /// <summary>The id of the player who has invited this one, and is paid for this one's progress; 0 for none.</summary>
    public long Host { get; set; }

    /// <summary>The coins that <see cref="Host"/> has got for this player's progress so far.</summary>
    public int PaidToHost { get; set; }

    /// <summary>For how many newcomers the player was paid.</summary>
    public int Brought { get; set; }

    /// <summary>The newcomers for whom the player was paid without having been told yet.</summary>
    public List<long> Untold { get; set; } = [];

    /// <summary>
    /// The coins for the newcomers in <see cref="Untold"/>; 0 in books from the time when the amount was the same for everybody.
    /// </summary>
    public int UntoldCoins { get; set; }
}

/// <summary>The score of the games that a player and one friend have played by invitation.</summary>
public sealed class Duels
{
    public int Won { get; set; }
    public int Lost { get; set; }

    /// <summary>The coins that the player has won from this friend altogether; below 0 for a loss.</summary>
    public long Coins { get; set; }
}
