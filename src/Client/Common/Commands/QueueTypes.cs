namespace Kestrune.Client.Common;

/// <summary>The queue in which a command waits. This client has the same for all commands.</summary>
public enum QueueTypes
{
    None = 0,
    Game = 1,
    Other = 2,
}
