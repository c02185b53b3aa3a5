namespace Kestrune.Client.Comms;

/// <summary>
/// Receives the server's errors. There is a code for each kind of error, and one command can be registered for all of them.
/// </summary>
/// <param name="onError">Called with the code of the error.</param>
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
