namespace Kestrune.Client.Common;

/// <summary>A command made from a function, for features that run in another program than the game.</summary>
public class QuillmarSocketsCommand(ExecuteDelegate? executeDelegate, QueueTypes queueType, string code)
    : FeatureCommandBase
{
    public override string Code => this.code;

    public override string code { get; } = code;

    public override QueueTypes QueueType => queueType;

    public override void Execute(MMessage message) => executeDelegate?.Invoke(message);
}
