namespace Kestrune.Stage;

/// <summary>
/// An accompaniment that repeats the steps of one or more bars, with the tones of each bar's chords. In its notation, R is the
/// bass note, F the fifth, a digit one of the chord's tones counted from below, x a drum, and o a soft drum; at a dot, the
/// notes before it sound on.
/// </summary>
internal sealed class TunePattern : TuneTrack
{
    private const double SoftGain = 0.5;

    private readonly string[][] _bars;
    private readonly int _from;
    private readonly double _ring;

    public TunePattern(Attributes attributes, Instrument instrument)
        : base(attributes, instrument)
    {
        var from = attributes.Text("from") ?? "C4";
        _from = Pitch.KeyOf(from) ?? throw attributes.Wrong($"'{from}' is no note");
        _ring = attributes.Number("ring", 0).Value;
        _bars = [.. attributes.Required("steps").Split('|').Select(Steps)];
        if (_bars.Any(b => b.Length == 0 || b.Any(s => s.Any(c => !".RFxo123456789".Contains(c)))))
            throw attributes.Wrong("a pattern's steps are made of . R F x o and digits");
    }

    public override IEnumerable<TuneNote> Notes(TunePart part, int beatsInBar)
    {
        for (var bar = 0; bar < part.Bars.Length; bar++)
        {
            var chords = part.Bars[bar];
            var steps = _bars[bar % _bars.Length];
            var length = (double)beatsInBar / steps.Length;
            for (var i = 0; i < steps.Length; i++)
            {
                var until = i + 1;
                while (until < steps.Length && steps[until] == ".")
                    until++;
                var beats = Math.Max(_ring, (until - i) * length);
                foreach (var sign in steps[i].Where(s => s != '.'))
                    yield return new TuneNote(
                        bar * beatsInBar + i * length,
                        beats,
                        KeyOf(sign, chords[i * chords.Length / steps.Length]),
                        sign == 'o' ? SoftGain : 1
                    );
            }
        }
    }

    private int? KeyOf(char sign, Chord chord) =>
        sign switch
        {
            'x' or 'o' => null,
            'R' => chord.Bass(_from),
            'F' => chord.Fifth(_from),
            _ => chord.Tone(sign - '0', _from),
        };

    private static string[] Steps(string bar) => bar.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
}
