namespace Kestrune.Client.Comms;

/// <summary>How messages of one code are treated.</summary>
public class CommandInfo(string code, float timeoutDuration, bool executeImmedidately = false, bool silent = false)
{
    public string code { get; } = code;

    public bool executeImmedidately { get; } = executeImmedidately;

    /// <summary>The seconds for which a command of this code may lock the queue.</summary>
    public float timeoutDuration { get; } = timeoutDuration;

    public bool silent { get; } = silent;

    /// <summary>The real time at which a message of this code was last sent; 0 when none was.</summary>
    public double lastSentTime { get; set; }

    /// <summary>The callbacks that wait for the next message of this code.</summary>
    public List<Waiting> onExecuted { get; set; } = [];

    /// <summary>
    /// A caller who waits for the next message of a code. One of the callbacks is called once; without one for failures, the
    /// other waits until a command succeeds.
    /// </summary>
    public sealed record Waiting(Action<MMessage> Executed, Action<Exception>? Failed);
}
