namespace Kestrune.Client.Core;

/// <summary>Thrown when the client can't start. Its code decides what the player sees.</summary>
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

    /// <summary>The reasons that a <see cref="BgInitException"/> can give.</summary>
    public enum Code
    {
        InMaintenance = 0,
        NoConfig = 1,
        NotConnectedToFacebook = 2,
    }

    public Code code { get; }

    public override string ToString() => $"[BgInitException:{code}]\n{base.ToString()}";
}
