namespace Kestrune.Client.Comms;

/// <summary>How the messages of one code are queued and logged, and who waits for them.</summary>
public class CommandInfo(string code, float timeoutDuration, bool executeImmedidately = false, bool silent = false)
{
    public string code { get; } = code;

    public bool executeImmedidately { get; } = executeImmedidately;

    /// <summary>The longest time in seconds for which the command locks the queue, or a caller waits for an answer.</summary>
    public float timeoutDuration { get; } = timeoutDuration;

    public bool silent { get; } = silent;

    /// <summary>The clock's real time, in seconds, at which a message of this code was last sent; 0 when none was.</summary>
    public double lastSentTime { get; set; }

    /// <summary>The callbacks that wait for the next message of this code.</summary>
    public List<Waiting> onExecuted { get; set; } = [];

    /// <summary>
    /// A caller who waits until a message has been handled. After a failure, <c>Failed</c> is called; if it is null, the caller
    /// goes on waiting.
    /// </summary>
    public sealed record Waiting(Action<MMessage> Executed, Action<Exception>? Failed);
}
