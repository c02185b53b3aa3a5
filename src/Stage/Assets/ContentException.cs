namespace Kestrune.Stage;

/// <summary>A content file is wrong; the message names the file, the line and what is the matter.</summary>
public sealed class ContentException : Exception
{
    public ContentException(string file, int line, string what, Exception? cause = null)
        : base(line > 0 ? $"{file}:{line}: {what}" : $"{file}: {what}", cause) { }
}
