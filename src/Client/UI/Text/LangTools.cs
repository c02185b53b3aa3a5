using System.Text;
using System.Text.RegularExpressions;

namespace Kestrune.Client.UI;

/// <summary>What languages do differently with a text.</summary>
public static partial class LangTools
{
    private const char GreekAccent = '\u0301';

    private static bool IsEnglish => Bg.M.text.lang is null || Bg.M.text.lang == BgLang.English;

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

    /// <summary>A time left, with the language's own letters for minutes, hours, days, months and years.</summary>
    public static string ToLocalTime(string time) =>
        IsEnglish ? time : UnitOfTime().Replace(time, unit => Bg.M.text.GetText($"time {KeyOf(unit.Groups[1].Value)}"));

    /// <summary>Minutes alone. In a time their English letter is that of months.</summary>
    public static string ToLocalMinutes(long minutes) => IsEnglish ? $"{minutes}m" : ToLocalTime($"{minutes}min");

    /// <summary>The two largest units of what is left, each on its own; in the last hour a clock, and nothing beside it.</summary>
    public static (string Large, string Small) ToLocalUnits(int seconds)
    {
        var left = TimeSpan.FromSeconds(seconds);
        return left switch
        {
            { Days: > 0 } => (ToLocalTime($"{left.Days}d"), left.Hours > 0 ? ToLocalTime($"{left.Hours}h") : ""),
            { Hours: > 0 } => (ToLocalTime($"{left.Hours}h"), left.Minutes > 0 ? ToLocalMinutes(left.Minutes) : ""),
            _ => ($"{left.Minutes}:{left.Seconds:00}", ""),
        };
    }

    /// <summary>The same in one line.</summary>
    public static string ToLocalTimeLeft(int seconds)
    {
        var (large, small) = ToLocalUnits(seconds);
        return $"{large} {small}".TrimEnd();
    }

    /// <summary>How a match stands, between the two players of a popup: each number on its player's side.</summary>
    public static string ToScore(long own, long theirs) =>
        Bg.M.text.dir == LangDir.RTL ? $"{theirs} : {own}" : $"{own} : {theirs}";

    public static bool IsRTLString(string? text) => text != null && Direction.HasRightToLeft(text);

    /// <summary>Turned round, for whoever draws letter by letter.</summary>
    public static string FormatRTLString(string text) => IsRTLString(text) ? text.ReverseString() : text;

    private static string KeyOf(string unit) => unit == "min" ? unit : unit[..1].ToLowerInvariant();

    [GeneratedRegex("(?<=[0-9]) ?([Dd]ays?|Months?|[dhyDHMY]|min|m)")]
    private static partial Regex UnitOfTime();
}
