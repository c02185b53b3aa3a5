namespace Kestrune.Stage;

/// <summary>The base of errors that concern a promise itself and not the operation behind it.</summary>
public class PromiseException : Exception
{
    public PromiseException() { }

    public PromiseException(string? message)
        : base(message) { }

    public PromiseException(string? message, Exception? inner)
        : base(message, inner) { }
}

/// <summary>Thrown when the state of a promise doesn't allow an action, such as settling it twice.</summary>
public sealed class PromiseStateException(IPromise promise, string wish) : PromiseException($"{promise} can't {wish}.");
