namespace Kestrune.Stage;

/// <summary>Thrown when a content file is wrong. The message names the file, the line if it is known, and the mistake.</summary>
public sealed class ContentException : Exception
{
    public ContentException(string file, int line, string what, Exception? cause = null)
        : base(line > 0 ? $"{file}:{line}: {what}" : $"{file}: {what}", cause) { }
}
