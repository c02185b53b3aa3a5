namespace Kestrune.Embedding;

/// <summary>A command whose answers come through a host's connection, which tells nobody that they were handled.</summary>
/// <param name="command">Handles them.</param>
/// <param name="answered">Learns the code afterwards.</param>
public sealed class HostedAnswer(Command command, Action<string> answered) : Command
{
    public override string Code => command.Code;

    public override QueueTypes QueueType => command.QueueType;

    public override void Execute(MMessage message)
    {
        command.Execute(message);
        answered(Code);
    }
}
