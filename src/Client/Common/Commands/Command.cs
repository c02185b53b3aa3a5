namespace Kestrune.Client.Common;

/// <summary>Handles one received message.</summary>
public delegate void ExecuteDelegate(MMessage message);

/// <summary>The client's answer to the messages of one code. One object serves them all.</summary>
public abstract class Command : ICommand
{
    /// <summary>Two characters.</summary>
    public abstract string Code { get; }

    public abstract void Execute(MMessage message);

    public abstract QueueTypes QueueType { get; }

    public ExecuteDelegate ExecuteDelegate => Execute;
}
