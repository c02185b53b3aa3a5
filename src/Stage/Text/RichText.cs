using System.Text.RegularExpressions;

namespace Kestrune.Stage;

/// <summary>
/// Texts with tags: <c>&lt;color=#ffcf57&gt;</c>, <c>&lt;size=30&gt;</c> or <c>&lt;size=80%&gt;</c>, <c>&lt;b&gt;</c>, each up to its
/// closing tag; <c>&lt;br&gt;</c>; and pictures: <c>&lt;sprite=0&gt;</c>, <c>&lt;sprite index=3&gt;</c>, <c>&lt;sprite name="coin"&gt;</c>.
/// Anything else between angle brackets is text.
/// </summary>
public static partial class RichText
{
    /// <summary>An invisible character that is put after each "&lt;", since no tag begins with it.</summary>
    private const string Guard = "\u2060";

    /// <summary>
    /// Makes a text that a person or another program wrote safe to use in a rich text: its tags are shown as text, and it doesn't
    /// reorder what stands around it.
    /// </summary>
    public static string Escape(string text)
    {
        text = DirectionControls().Replace(text, "").Replace("<", "<" + Guard, StringComparison.Ordinal);
        return Direction.HasRightToLeft(text) ? $"\u2068{text}\u2069" : text;
    }

    [GeneratedRegex(@"[\u202a-\u202e\u2066-\u2069]")]
    private static partial Regex DirectionControls();
}
