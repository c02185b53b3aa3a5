namespace Kestrune.Client.Common;

/// <summary>The base of most of the client's commands.</summary>
public abstract class CommandBase : Command
{
    public override QueueTypes QueueType => QueueTypes.None;
}
