namespace Kestrune.Client.Common;

/// <summary>The base of the client's own commands.</summary>
public abstract class CommandBase : Command
{
    public override QueueTypes QueueType => QueueTypes.None;
}
