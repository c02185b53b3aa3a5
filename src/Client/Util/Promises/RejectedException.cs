namespace Kestrune.Client.Util;

/// <summary>A promise took too long, or gave nothing.</summary>
public class RejectedException : PromiseException
{
    public RejectedException() { }

    public RejectedException(string? message)
        : base(message) { }

    public RejectedException(string? message, Exception? inner)
        : base(message, inner) { }
}
