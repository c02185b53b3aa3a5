namespace Kestrune.Stage;

/// <summary>The base of errors about promises, such as a cancelled operation.</summary>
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
