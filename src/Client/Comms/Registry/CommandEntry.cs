namespace Kestrune.Client.Comms;

/// <summary>A code of the game server and the class that answers it.</summary>
public sealed record CommandEntry(string Code, string ClassName)
{
    /// <summary>Runs on arrival, whatever else is going on.</summary>
    public bool IsImmediate { get; init; }

    /// <summary>Seconds for which it may hold up the others, when not the usual.</summary>
    public float? LockTimeout { get; init; }

    /// <summary>Comes too often to be logged.</summary>
    public bool IsSilent { get; init; }
}
