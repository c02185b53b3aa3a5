using System.Text;

namespace Kestrune.Client.UI;

/// <summary>Converts texts in ways that depend on the language.</summary>
public static class LangTools
{
    private const char GreekAccent = '\u0301';

    /// <summary>Converts a text to capitals. In Turkish, the i keeps its dot; in Greek, accents are dropped.</summary>
    public static string ToCapitals(string text)
    {
        var lang = Bg.M.text.lang;
        if (lang == BgLang.Turkish)
            return text.Replace('i', 'İ').Replace('ı', 'I').ToUpperInvariant();
        var capitals = text.ToUpperInvariant();
        return lang != BgLang.Greek
            ? capitals
            : capitals.Normalize(NormalizationForm.FormD).Replace($"{GreekAccent}", "").Normalize();
    }

    /// <summary>
    /// The score of a match, for a place between the pictures of the two players: each number is on its player's side.
    /// </summary>
    public static string ToScore(long own, long theirs) =>
        Bg.M.text.dir == LangDir.RTL ? $"{theirs} : {own}" : $"{own} : {theirs}";

    public static bool IsRTLString(string? text) => text != null && Direction.HasRightToLeft(text);

    /// <summary>Reverses a text if any of its letters is read from right to left.</summary>
    public static string FormatRTLString(string text) => IsRTLString(text) ? text.ReverseString() : text;
}
