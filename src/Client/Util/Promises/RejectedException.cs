namespace Kestrune.Client.Util;

/// <summary>Thrown when an operation was refused, took too long or had no result.</summary>
public class RejectedException : PromiseException
{
    public RejectedException() { }

    public RejectedException(string? message)
        : base(message) { }

    public RejectedException(string? message, Exception? inner)
        : base(message, inner) { }
}
