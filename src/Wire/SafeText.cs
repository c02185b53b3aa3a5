namespace Kestrune.Wire;

/// <summary>Makes text that a person or another program wrote safe to send as a value.</summary>
public static class SafeText
{
    /// <summary>Removes delimiters and control characters from a text, since the wire has no escaping.</summary>
    public static string Clean(string? text)
    {
        if (string.IsNullOrEmpty(text))
            return "";
        return text.Any(IsUnsafe) ? string.Concat(text.Where(c => !IsUnsafe(c))) : text;
    }

    private static bool IsUnsafe(char c) =>
        c is CodecDelimiter.BLOCK_START or CodecDelimiter.BLOCK_END or CodecDelimiter.PARAM || char.IsControl(c);
}
