using System.Globalization;

namespace Kestrune.Stage;

/// <summary>Converts note names such as C4, F#3 and Bb5 to keys and frequencies.</summary>
internal static class Pitch
{
    private const string Letters = "C D EF G A B";

    /// <summary>The number of a note's key on a MIDI keyboard, such as 60 for C4; null when the text isn't a note.</summary>
    public static int? KeyOf(string name)
    {
        var letters = name.TrimEnd('0', '1', '2', '3', '4', '5', '6', '7', '8', '9');
        if (ClassOf(letters) is not { } tone)
            return null;
        return int.TryParse(name[letters.Length..], CultureInfo.InvariantCulture, out var octave)
            ? tone + 12 * (octave + 1)
            : null;
    }

    /// <summary>
    /// The semitones from C to a note without an octave, such as -1 for Cb and 12 for B#; null when the text isn't a note.
    /// </summary>
    public static int? ClassOf(string name)
    {
        var tone = name.Length == 0 || name[0] == ' ' ? -1 : Letters.IndexOf(name[0]);
        return tone < 0 ? null
            : name.Length == 1 ? tone
            : name[1..] == "#" ? tone + 1
            : name[1..] == "b" ? tone - 1
            : null;
    }

    public static double HertzOf(int key) => 440 * Math.Pow(2, (key - 69) / 12.0);
}
