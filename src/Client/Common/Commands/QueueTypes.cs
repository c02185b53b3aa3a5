namespace Kestrune.Client.Common;

/// <summary>
/// The queue in which received messages wait for their command. The game's connection has one queue for all of them.
/// </summary>
public enum QueueTypes
{
    None = 0,
    Game = 1,
    Other = 2,
}
