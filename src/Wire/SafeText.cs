namespace Kestrune.Wire;

/// <summary>Makes text that a person or another program wrote fit to be a value.</summary>
public static class SafeText
{
    /// <summary>The text without delimiters and control characters, since the wire has no escaping.</summary>
    public static string Clean(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return "";
        return text.Any(IsUnsafe) ? string.Concat(text.Where(c => !IsUnsafe(c))) : text;
    }

    private static bool IsUnsafe(char c) =>
        c is CodecDelimiter.BLOCK_START or CodecDelimiter.BLOCK_END or CodecDelimiter.PARAM || char.IsControl(c);
}
