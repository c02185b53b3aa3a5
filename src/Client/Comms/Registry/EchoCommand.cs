namespace Kestrune.Client.Comms;

/// <summary>The server's answer to the question whether it is still there.</summary>
public class EchoCommand(Action? onAnswer) : Command
{
    public EchoCommand()
        : this(null) { }

    public override string Code => "XX";

    public override QueueTypes QueueType => QueueTypes.None;

    public override void Execute(MMessage message) => onAnswer?.Invoke();
}
