namespace Kestrune.Client.Comms;

/// <summary>Hears that the server can't do something. It has a code for each reason, and one command may answer them all.</summary>
/// <param name="onError">Gets the code.</param>
public sealed class ErrorCommand(Action<string>? onError) : Command
{
    public override string Code => "ERROR";

    public override QueueTypes QueueType => QueueTypes.None;

    public override void Execute(MMessage message)
    {
        LoggerController.Instance?.LogError($"Error received from server: {message.Code}");
        onError?.Invoke(message.Code);
    }
}
