namespace Kestrune.Client.Core;

/// <summary>A reason why the client can't start, with a message for the player.</summary>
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
