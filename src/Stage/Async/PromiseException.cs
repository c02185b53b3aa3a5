namespace Kestrune.Stage;

/// <summary>Base of the errors that belong to promises themselves and not to the work behind them.</summary>
public class PromiseException : Exception
{
    public PromiseException() { }

    public PromiseException(string? message)
        : base(message) { }

    public PromiseException(string? message, Exception? inner)
        : base(message, inner) { }
}

/// <summary>A promise was asked for something that its state doesn't allow, such as settling it twice.</summary>
public sealed class PromiseStateException(IPromise promise, string wish) : PromiseException($"{promise} can't {wish}.");
