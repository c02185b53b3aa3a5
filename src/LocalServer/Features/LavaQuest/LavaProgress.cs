using System.Text.Json.Serialization;

namespace Kestrune.LocalServer.Features;

/// <summary>How far a player has come over the lava.</summary>
public sealed class LavaProgress
{
    /// <summary>The plan in which he set out.</summary>
    public int Plan { get; set; }

    /// <summary>
    /// Those who set out with him; none before he has joined. Their points are the stage that each of them reaches, and leaves
    /// only for the lava.
    /// </summary>
    public List<Rival>? Group { get; set; }

    /// <summary>Games that he has won.</summary>
    public int Stage { get; set; }

    /// <summary>Where he has seen himself last.</summary>
    public int Seen { get; set; }

    /// <summary>The game that he has lost, as long as he may still buy himself back.</summary>
    public long? Lost { get; set; }

    /// <summary>He lies in the lava, and hasn't been told so yet.</summary>
    public bool HasFallen { get; set; }

    public bool HasArrived { get; set; }

    /// <summary>He has his share of the prize.</summary>
    public bool IsPaid { get; set; }

    /// <summary>His next game counts.</summary>
    [JsonIgnore]
    public bool IsUnderWay => Group != null && Lost == null && !HasFallen && !HasArrived;

    /// <summary>The letter by which clients know it.</summary>
    [JsonIgnore]
    public string State =>
        Group == null ? "P"
        : IsPaid ? States.Awarded
        : HasArrived ? States.Complete
        : HasFallen ? "F"
        : States.InProgress;
}
