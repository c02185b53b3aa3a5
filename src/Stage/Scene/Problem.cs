using System.Xml;

namespace Kestrune.Stage;

/// <summary>A failure in somebody's callback: what was thrown, and where in the scene.</summary>
public sealed record Problem(Exception Error, string Place)
{
    /// <summary>A wrong file is named by the message; how it came to be read helps nobody.</summary>
    public override string ToString() =>
        Error is ContentException { InnerException: null or FormatException or XmlException }
            ? $"{Place}: {Error.Message}"
            : $"{Place}: {Error}";
}
