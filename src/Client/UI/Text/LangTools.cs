using System.Text;

namespace Kestrune.Client.UI;

/// <summary>What languages do differently with a text.</summary>
public static class LangTools
{
    private const char GreekAccent = '\u0301';

    /// <summary>In capitals, as the present language writes them: Turkish keeps the dot of its i, Greek drops its accents.</summary>
    public static string ToCapitals(string text)
    {
        var lang = Bg.M.text.lang;
        if (lang == BgLang.Turkish)
            return text.Replace('i', 'İ').ToUpperInvariant();
        var capitals = text.ToUpperInvariant();
        return lang != BgLang.Greek
            ? capitals
            : capitals.Normalize(NormalizationForm.FormD).Replace($"{GreekAccent}", "").Normalize();
    }

    /// <summary>How a match stands, between the two players of a popup: each number on its player's side.</summary>
    public static string ToScore(long own, long theirs) =>
        Bg.M.text.dir == LangDir.RTL ? $"{theirs} : {own}" : $"{own} : {theirs}";

    public static bool IsRTLString(string? text) => text != null && Direction.HasRightToLeft(text);

    /// <summary>Turned round, for whoever draws letter by letter.</summary>
    public static string FormatRTLString(string text) => IsRTLString(text) ? text.ReverseString() : text;
}
