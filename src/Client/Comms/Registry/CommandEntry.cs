namespace Kestrune.Client.Comms;

/// <summary>A message code of the game server, with the name of the command class that handles it.</summary>
public sealed record CommandEntry(string Code, string ClassName)
{
    /// <summary>Whether the command runs on arrival, even if other messages wait.</summary>
    public bool IsImmediate { get; init; }

    /// <summary>The seconds for which the command may lock the message queue; null for the default.</summary>
    public float? LockTimeout { get; init; }

    /// <summary>Whether the command's messages are left out of the log, because they come too often.</summary>
    public bool IsSilent { get; init; }
}
