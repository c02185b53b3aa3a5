using System.Xml;

namespace Kestrune.Stage;

/// <summary>A reported error, such as one in a callback, with the place in the scene where it happened.</summary>
public sealed record Problem(Exception Error, string Place)
{
    /// <summary>
    /// The place and the error. The stack trace is left out for a mistake in a content file, since the message names the
    /// file.
    /// </summary>
    public override string ToString() =>
        Error is ContentException { InnerException: null or FormatException or XmlException }
            ? $"{Place}: {Error.Message}"
            : $"{Place}: {Error}";
}
