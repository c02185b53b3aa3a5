namespace Kestrune.Client.Common;

/// <summary>The base of most commands that handle a message from the server.</summary>
public abstract class CommandBase : Command
{
    public override QueueTypes QueueType => QueueTypes.None;
}
