using System.Globalization;

namespace Kestrune.Stage;

/// <summary>
/// A melody in which each note has its number of beats, as in <c>C5:1.5 D5:.5 | E5:2 -:2</c>. Without a number, a note is as long
/// as the one before. - is a rest, _ extends a note, + combines notes, and | checks the length of the bar before it.
/// </summary>
internal sealed class TuneLine : TuneTrack
{
    private const double MostBeats = 10_000;

    private readonly List<TuneNote> _notes = [];

    public TuneLine(Attributes attributes, Instrument instrument, IReadOnlyList<TunePart> parts, int beatsInBar)
        : base(attributes, instrument)
    {
        var beats = 1.0;
        var bar = 1;
        foreach (var word in attributes.Element.Value.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
        {
            if (word == "|")
            {
                if (Math.Abs(Beats - bar * beatsInBar) > 0.001)
                    throw attributes.Wrong($"bar {bar} of the line ends on beat {Beats} instead of {bar * beatsInBar}");
                bar++;
                continue;
            }
            var halves = word.Split(':');
            if (halves.Length == 2 && !double.TryParse(halves[1], CultureInfo.InvariantCulture, out beats))
                throw attributes.Wrong($"'{word}' should look like C5:1.5");
            if (beats <= 0 || !(Beats + beats < MostBeats))
                throw attributes.Wrong($"'{word}' can't be that long");
            Add(halves[0], beats, attributes);
            Beats += beats;
        }
        foreach (var part in parts.Where(IsIn))
            if (Math.Abs(Beats - part.Bars.Length * beatsInBar) > 0.001)
                throw attributes.Wrong($"the line has {Beats} beats, part {part.Name} {part.Bars.Length * beatsInBar}");
    }

    public double Beats { get; private set; }

    public override IEnumerable<TuneNote> Notes(TunePart part, int beatsInBar) => _notes;

    private void Add(string names, double beats, Attributes attributes)
    {
        if (names == "-")
            return;
        if (names == "_" && _notes.Count > 0)
        {
            _notes[^1] = _notes[^1] with { Beats = _notes[^1].Beats + beats };
            return;
        }
        foreach (var name in names.Split('+'))
            _notes.Add(new TuneNote(Beats, beats, Pitch.KeyOf(name) ?? throw attributes.Wrong($"'{name}' is no note")));
    }
}
