namespace Kestrune.Client.Comms;

/// <summary>How messages of one code are treated.</summary>
public class CommandInfo(string code, float timeoutDuration, bool executeImmedidately = false, bool silent = false)
{
    public string code { get; } = code;

    public bool executeImmedidately { get; } = executeImmedidately;

    /// <summary>Seconds for which a command of this code may hold the lock.</summary>
    public float timeoutDuration { get; } = timeoutDuration;

    public bool silent { get; } = silent;

    /// <summary>Real time at which a message of this code was last sent, 0 before.</summary>
    public double lastSentTime { get; set; }

    /// <summary>Who waits for the next message of this code.</summary>
    public List<Waiting> onExecuted { get; set; } = [];

    /// <summary>One who waits once; without a way to fail he waits on when a message can't be handled.</summary>
    public sealed record Waiting(Action<MMessage> Executed, Action<Exception>? Failed);
}
