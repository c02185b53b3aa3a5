namespace Kestrune.Client.Util;

/// <summary>Thrown when a step was cancelled. The message has the reason.</summary>
public class CancelException : PromiseException
{
    public CancelException() { }

    public CancelException(string? message)
        : base(message) { }

    public CancelException(string? message, Exception? inner)
        : base(message, inner) { }
}
