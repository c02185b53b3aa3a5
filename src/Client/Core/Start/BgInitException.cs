namespace Kestrune.Client.Core;

/// <summary>A reason for which the client can't start that has an answer of its own.</summary>
public class BgInitException : Exception
{
    public BgInitException(Code code)
    {
        this.code = code;
    }

    public BgInitException(Code code, string? message)
        : base(message)
    {
        this.code = code;
    }

    public BgInitException(Code code, string? message, Exception? inner)
        : base(message, inner)
    {
        this.code = code;
    }

    public enum Code
    {
        InMaintenance = 0,
        NoConfig = 1,
        NotConnectedToFacebook = 2,
    }

    public Code code { get; }

    public override string ToString() => $"[BgInitException:{code}]\n{base.ToString()}";
}
