namespace Kestrune.Client.Common;

/// <summary>Handles one received message.</summary>
public delegate void ExecuteDelegate(MMessage message);

/// <summary>Handles all received messages with one code. There is a single instance for them.</summary>
public abstract class Command : ICommand
{
    /// <summary>The code of the messages, two characters.</summary>
    public abstract string Code { get; }

    public abstract void Execute(MMessage message);

    public abstract QueueTypes QueueType { get; }

    public ExecuteDelegate ExecuteDelegate => Execute;
}
