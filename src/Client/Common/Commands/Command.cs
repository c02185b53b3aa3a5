namespace Kestrune.Client.Common;

/// <summary>Handles one received message.</summary>
public delegate void ExecuteDelegate(MMessage message);

/// <summary>Handles all received messages of one code, with a single instance.</summary>
public abstract class Command : ICommand
{
    /// <summary>The code of the messages, two characters.</summary>
    public abstract string Code { get; }

    public abstract void Execute(MMessage message);

    public abstract QueueTypes QueueType { get; }

    public ExecuteDelegate ExecuteDelegate => Execute;
}
