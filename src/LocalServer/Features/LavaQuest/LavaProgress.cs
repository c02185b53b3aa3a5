using System.Text.Json.Serialization;

namespace Kestrune.LocalServer.Features;

/// <summary>How far a player has come in the lava quest.</summary>
public sealed record LavaProgress : PlanProgress
{
    /// <summary>The id of the plan in which the player set out.</summary>
    [JsonPropertyName("plan")]
    public int SetOutIn { get; set; }

    /// <summary>
    /// The rivals who set out with the player; null while the player has no quest. Their points are the last stage that each of
    /// them reaches.
    /// </summary>
    public List<Rival>? Group { get; set; }

    /// <summary>How many games the player has won in the quest.</summary>
    public int Stage { get; set; }

    /// <summary>The stage at which the player saw the group last; after a fall, the stage of the fall.</summary>
    public int Seen { get; set; }

    /// <summary>The id of a lost game after which a revival can still be bought; null when there is none.</summary>
    public long? Lost { get; set; }

    /// <summary>Whether the player has fallen into the lava, and the client hasn't shown the whole fall yet.</summary>
    public bool HasFallen { get; set; }

    public bool HasArrived { get; set; }

    /// <summary>Whether the player has collected the share of the prize.</summary>
    public bool IsPaid { get; set; }

    /// <summary>Whether the player is on the way to the island, and no lost game waits for a revival.</summary>
    [JsonIgnore]
    public bool IsUnderWay => Group != null && Lost == null && !HasFallen && !HasArrived;

    /// <summary>The letter by which clients know the state of the quest.</summary>
    [JsonIgnore]
    public string State =>
        Group == null ? "P"
        : IsPaid ? States.Awarded
        : HasArrived ? States.Complete
        : HasFallen ? "F"
        : States.InProgress;
}
