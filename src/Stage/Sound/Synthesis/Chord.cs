namespace Kestrune.Stage;

/// <summary>A chord, written in the usual way, such as Dm7 or Bbmaj9/F.</summary>
internal sealed class Chord
{
    /// <summary>
    /// The tones of each kind of chord, in semitones above the root. The root always comes first, and the fifth in third place.
    /// </summary>
    private static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["6"] = [0, 4, 7, 9],
        ["m6"] = [0, 3, 7, 9],
        ["69"] = [0, 4, 7, 9, 14],
        ["7"] = [0, 4, 7, 10],
        ["maj7"] = [0, 4, 7, 11],
        ["m7"] = [0, 3, 7, 10],
        ["9"] = [0, 4, 7, 10, 14],
        ["maj9"] = [0, 4, 7, 11, 14],
        ["m9"] = [0, 3, 7, 10, 14],
        ["add9"] = [0, 4, 7, 14],
        ["madd9"] = [0, 3, 7, 14],
        ["13"] = [0, 4, 7, 10, 21],
        ["7b9"] = [0, 4, 7, 10, 13],
        ["7sus4"] = [0, 5, 7, 10],
        ["9sus4"] = [0, 5, 7, 10, 14],
        ["sus2"] = [0, 2, 7],
        ["sus4"] = [0, 5, 7],
        ["m7b5"] = [0, 3, 6, 10],
        ["dim7"] = [0, 3, 6, 9],
    };

    private readonly int _bass;
    private readonly int _fifth;
    private readonly int[] _tones;

    private Chord(int root, int bass, int[] kind)
    {
        _bass = bass;
        _fifth = root + kind[2];
        _tones = [.. kind.Select(k => root + k)];
    }

    public static Chord? Parse(string name)
    {
        var parts = name.Split('/');
        var letters = name.Length > 1 && name[1] is '#' or 'b' ? 2 : 1;
        if (
            parts.Length > 2
            || Pitch.ClassOf(name[..Math.Min(letters, name.Length)]) is not { } root
            || !Kinds.TryGetValue(parts[0][letters..], out var kind)
            || Pitch.ClassOf(parts.Length == 2 ? parts[1] : name[..letters]) is not { } bass
        )
            return null;
        return new Chord(root, bass, kind);
    }

    /// <summary>The lowest key of the chord's bass note that isn't below the given key.</summary>
    public int Bass(int from) => Above(from, _bass);

    public int Fifth(int from) => Above(from, _fifth);

    /// <summary>
    /// The key of a tone of the chord; number 1 is the lowest that isn't below the given key. Chords of more than four tones
    /// leave the root to the bass.
    /// </summary>
    public int Tone(int number, int from)
    {
        var tones = _tones.Skip(_tones.Length > 4 ? 1 : 0).Select(t => Above(from, t)).Order().ToArray();
        return tones[(number - 1) % tones.Length] + 12 * ((number - 1) / tones.Length);
    }

    private static int Above(int from, int tone) => from + ((tone - from) % 12 + 12) % 12;
}
