namespace Kestrune.LocalServer.Features;

/// <summary>How a player stands in one plan of the village.</summary>
public sealed record CraftingProgress
{
    /// <summary>He has what everybody begins with.</summary>
    public bool IsWelcomed { get; set; }

    /// <summary>The village that he builds, counted from 0.</summary>
    public int Village { get; set; }

    public List<Building> Buildings { get; set; } = [];

    /// <summary>All villages are collected, and the plan's prize waits.</summary>
    public bool IsWon { get; set; }

    /// <summary>That was collected before.</summary>
    public bool IsPaid { get; set; }

    /// <summary>An attack or a raid that the machine has brought, and that isn't done yet.</summary>
    public Turn? Owed { get; set; }

    /// <summary>Whom he has been led to, for an attack.</summary>
    public int Target { get; set; }

    public List<Neighbour> Neighbours { get; set; } = [];

    /// <summary>What they have done to his village, the newest first.</summary>
    public List<Visit> News { get; set; } = [];

    /// <summary>When the next one of them comes, in Unix milliseconds.</summary>
    public long NextVisit { get; set; }

    /// <summary>Nobody comes. Only developers set it.</summary>
    public bool IsLeftAlone { get; set; }

    /// <summary>The game he is in, or was in last, and his turns there.</summary>
    public long Game { get; set; }

    public int GameTurns { get; set; }

    /// <summary>A building of the player's village.</summary>
    public sealed record Building
    {
        public int Level { get; set; }

        /// <summary>The highest one that it has had.</summary>
        public int Reached { get; set; }

        /// <summary>Who has damaged it.</summary>
        public int DamagedBy { get; set; }

        public bool IsDamaged => Level < Reached;
    }

    /// <param name="IsRaid">Else an attack.</param>
    public sealed record Turn(bool IsRaid, int Bet);

    /// <summary>Somebody else with a village.</summary>
    public sealed record Neighbour(Rival Person)
    {
        public int Village { get; set; }

        public int[] Levels { get; set; } = [];

        /// <summary>He has been in the player's village, who may answer.</summary>
        public bool HasCome { get; set; }
    }

    /// <summary>What a neighbour has done.</summary>
    /// <param name="Time">In Unix milliseconds.</param>
    /// <param name="Stolen">Tokens of a raid; none for an attack.</param>
    /// <param name="Building">That was hit, with its level and price after it.</param>
    public sealed record Visit(
        int Neighbour,
        long Time,
        long? Stolen = null,
        bool WasShielded = false,
        int Building = 0,
        int Level = 0,
        int Price = 0
    );
}
