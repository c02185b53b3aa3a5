namespace Kestrune.LocalServer;

/// <summary>Who a player's friends are, and how he came by them.</summary>
public sealed class FriendBook
{
    /// <summary>What he gives to others: whoever enters it becomes his friend.</summary>
    public string Code { get; set; } = "";

    /// <summary>The friends by their numbers.</summary>
    public Dictionary<long, Duels> Friends { get; init; } = [];

    /// <summary>Who has brought him, and is paid for it as he gets on; 0 for nobody.</summary>
    public long Host { get; set; }

    /// <summary>What his host has got for him so far.</summary>
    public int PaidToHost { get; set; }

    /// <summary>How many newcomers he was paid for.</summary>
    public int Brought { get; set; }

    /// <summary>Those of them that he hasn't heard of yet.</summary>
    public List<long> Untold { get; set; } = [];

    /// <summary>What these have brought him; nothing in books that are older, when that was the same for everybody.</summary>
    public int UntoldCoins { get; set; }
}

/// <summary>How the games went that a player had with one friend by invitation.</summary>
public sealed class Duels
{
    public int Won { get; set; }
    public int Lost { get; set; }

    /// <summary>What he has won from him on the whole, below 0 when he has lost it.</summary>
    public long Coins { get; set; }
}
