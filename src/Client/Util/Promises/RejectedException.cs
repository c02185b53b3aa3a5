namespace Kestrune.Client.Util;

/// <summary>Thrown when an operation was refused or couldn't be carried out.</summary>
public class RejectedException : PromiseException
{
    public RejectedException() { }

    public RejectedException(string? message)
        : base(message) { }

    public RejectedException(string? message, Exception? inner)
        : base(message, inner) { }
}
