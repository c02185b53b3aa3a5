using System.Text;

namespace Kestrune.Stage;

/// <summary>Finds out in which direction texts are read.</summary>
public static class Direction
{
    /// <summary>Whether the text's first letter is read from right to left.</summary>
    public static bool IsRightToLeft(string text)
    {
        foreach (var rune in text.EnumerateRunes())
            if (Rune.IsLetter(rune))
                return IsRightToLeft(rune);
        return false;
    }

    /// <summary>Whether the text has a character of a script that is read from right to left.</summary>
    public static bool HasRightToLeft(string text)
    {
        foreach (var rune in text.EnumerateRunes())
            if (IsRightToLeft(rune))
                return true;
        return false;
    }

    public static TextAlign Mirror(TextAlign align) =>
        align switch
        {
            TextAlign.Left => TextAlign.Right,
            TextAlign.Right => TextAlign.Left,
            _ => align,
        };

    /// <summary>Whether a character lies in the blocks of Hebrew, Arabic and related scripts.</summary>
    private static bool IsRightToLeft(Rune rune) =>
        rune.Value
            is >= 0x590
                and <= 0x8ff
                or >= 0xfb1d
                and <= 0xfdff
                or >= 0xfe70
                and <= 0xfeff
                or >= 0x10800
                and <= 0x10fff
                or >= 0x1e800
                and <= 0x1efff;
}
