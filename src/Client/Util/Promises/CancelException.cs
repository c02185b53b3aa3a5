/*
 * Lets a catch clause tell a cancelled operation by type from other failures that derive from
 * PromiseException.
 */
namespace Kestrune.Client.Util;

/// <summary>Thrown when an operation was cancelled.</summary>
public class CancelException : PromiseException
{
    public CancelException() { }

    public CancelException(string? message)
        : base(message) { }

    public CancelException(string? message, Exception? inner)
        : base(message, inner) { }
}
