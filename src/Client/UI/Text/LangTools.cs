namespace Kestrune.Client.UI;

/// <summary>Texts of languages that are read from right to left.</summary>
public static class LangTools
{
    public static bool IsRTLString(string? text) => text != null && Direction.HasRightToLeft(text);

    /// <summary>Turned round, for whoever draws letter by letter.</summary>
    public static string FormatRTLString(string text) => IsRTLString(text) ? text.ReverseString() : text;
}
