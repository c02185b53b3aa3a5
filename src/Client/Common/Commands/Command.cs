namespace Kestrune.Client.Common;

/// <summary>Handles one received message.</summary>
public delegate void ExecuteDelegate(MMessage message);

/// <summary>Handles the received messages with one code.</summary>
public abstract class Command : ICommand
{
    /// <summary>The code of the messages that the command handles, in most cases two characters.</summary>
    public abstract string Code { get; }

    public abstract void Execute(MMessage message);

    public abstract QueueTypes QueueType { get; }

    public ExecuteDelegate ExecuteDelegate => Execute;
}
