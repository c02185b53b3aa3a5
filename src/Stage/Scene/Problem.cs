using System.Xml;

namespace Kestrune.Stage;

/// <summary>A reported error, such as one in a callback, with the place in the scene where it happened.</summary>
public sealed record Problem(Exception Error, string Place)
{
    /// <summary>Leaves out the stack trace for a mistake in a content file, which the message already names.</summary>
    public override string ToString() =>
        Error is ContentException { InnerException: null or FormatException or XmlException }
            ? $"{Place}: {Error.Message}"
            : $"{Place}: {Error}";
}
