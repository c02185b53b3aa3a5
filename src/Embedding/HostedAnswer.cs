namespace Kestrune.Embedding;

/// <summary>
/// Lets another command handle a reply from the host's connection, and then reports that the reply was handled.
/// </summary>
/// <param name="command">Handles the reply.</param>
/// <param name="answered">Called with the reply's code after the command has run.</param>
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
