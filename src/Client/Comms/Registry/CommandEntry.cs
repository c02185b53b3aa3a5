namespace Kestrune.Client.Comms;

/// <summary>A code of the game server, and the name of the class that answers it.</summary>
public sealed record CommandEntry(string Code, string ClassName)
{
    /// <summary>Whether the command runs on arrival, even if others wait.</summary>
    public bool IsImmediate { get; init; }

    /// <summary>The seconds for which the command may lock the queue; null for the usual time.</summary>
    public float? LockTimeout { get; init; }

    /// <summary>Whether the command's messages are left out of the log, as there are too many.</summary>
    public bool IsSilent { get; init; }
}
