namespace Kestrune.LocalServer;

/// <summary>A player's friends, and who has invited the player.</summary>
public sealed class FriendBook
{
    /// <summary>The player's friend code, which others enter to become friends; empty before the first login.</summary>
    public string Code { get; set; } = "";

    /// <summary>The player's friends by their ids, each with the score of the games by invitation.</summary>
    public Dictionary<long, Duels> Friends { get; init; } = [];

    /// <summary>The id of the player who is paid for having invited this one; 0 for none.</summary>
    public long Host { get; set; }

    /// <summary>The coins that <see cref="Host"/> has got for this player's progress so far.</summary>
    public int PaidToHost { get; set; }

    /// <summary>How many invited newcomers the player has been paid for.</summary>
    public int Brought { get; set; }

    /// <summary>The ids of the newcomers for whom the player was paid, but hasn't been told yet.</summary>
    public List<long> Untold { get; set; } = [];

    /// <summary>The coins that the player was paid for the newcomers in <see cref="Untold"/>.</summary>
    public int UntoldCoins { get; set; }
}

/// <summary>The score of the games that a player and one friend have played by invitation.</summary>
public sealed class Duels
{
    public int Won { get; set; }
    public int Lost { get; set; }

    /// <summary>The coins that the player has won from the friend in games by invitation; below 0 for a loss.</summary>
    public long Coins { get; set; }
}
