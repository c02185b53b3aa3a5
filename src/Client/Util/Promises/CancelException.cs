namespace Kestrune.Client.Util;

/// <summary>Somebody called the step off; the message says why.</summary>
public class CancelException : PromiseException
{
    public CancelException() { }

    public CancelException(string? message)
        : base(message) { }

    public CancelException(string? message, Exception? inner)
        : base(message, inner) { }
}
