namespace Kestrune.LocalServer.Features;

/// <summary>How far a player has come in one plan of the village.</summary>
public sealed record CraftingProgress : PlanProgress
{
    /// <summary>The village that the player builds, counted from 0.</summary>
    public int Village { get; set; }

    public List<Building> Buildings { get; set; } = [];

    /// <summary>Whether the prizes of all villages were collected, and the plan's prize waits for the player.</summary>
    public bool IsWon { get; set; }

    /// <summary>Whether the plan's prize has been collected before.</summary>
    public bool IsPaid { get; set; }

    /// <summary>An attack or a raid from the machine that the player hasn't carried out yet; null for none.</summary>
    [OutlastsPlan]
    public Turn? Owed { get; set; }

    /// <summary>The id of the neighbour whom the player is about to attack; 0 for none.</summary>
    public int Target { get; set; }

    public List<Neighbour> Neighbours { get; set; } = [];

    /// <summary>The neighbours' latest visits to the player's village, the newest first.</summary>
    public List<Visit> News { get; set; } = [];

    /// <summary>When the next neighbour comes, in Unix milliseconds; 0 until the first visit is planned.</summary>
    public long NextVisit { get; set; }

    /// <summary>Whether neighbours stay away from the player's village. Only developers set this.</summary>
    public bool IsLeftAlone { get; set; }

    /// <summary>The id of the latest game whose turns have counted for spins.</summary>
    [OutlastsPlan]
    public long Game { get; set; }

    /// <summary>
    /// How many of the player's turns have counted for spins in the present game. A win counts for all that were missing.
    /// </summary>
    [OutlastsPlan]
    public int GameTurns { get; set; }

    /// <summary>A building of the player's village.</summary>
    public sealed record Building
    {
        public int Level { get; set; }

        /// <summary>The highest level that the building has had; a lower one now means damage.</summary>
        public int Reached { get; set; }

        /// <summary>The id of the neighbour who has damaged the building last; 0 for none.</summary>
        public int DamagedBy { get; set; }

        public bool IsDamaged => Level < Reached;
    }

    /// <summary>An attack or a raid that the machine has brought.</summary>
    /// <param name="IsRaid">Whether the machine has brought a raid, and not an attack.</param>
    /// <param name="Bet">The spins that were staked, by which the prize is multiplied.</param>
    public sealed record Turn(bool IsRaid, int Bet);

    /// <summary>Somebody else with a village, whom the player can attack and raid.</summary>
    public sealed record Neighbour(Rival Person)
    {
        public int Village { get; set; }

        public int[] Levels { get; set; } = [];

        /// <summary>Whether the neighbour has attacked or raided the player, who hasn't attacked back yet.</summary>
        public bool HasCome { get; set; }
    }

    /// <summary>A neighbour's attack or raid on the player's village.</summary>
    /// <param name="Time">The moment in Unix milliseconds.</param>
    /// <param name="Stolen">The tokens that a raid took; null for an attack.</param>
    /// <param name="Building">The place of the building that was attacked.</param>
    /// <param name="Level">The level that the building has after the attack.</param>
    /// <param name="Price">The tokens for the repair or, when a shield held, for the next level.</param>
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
