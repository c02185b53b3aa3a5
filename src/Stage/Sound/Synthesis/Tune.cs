namespace Kestrune.Stage;

/// <summary>
/// A piece of music: its parts with their chords, in the order in which they are played, and the tracks of its instruments.
/// </summary>
internal sealed class Tune : SoundLayer
{
    /// <summary>The share by which the volume of the notes varies at random, as with a human player.</summary>
    private const double Unevenness = 0.12;

    /// <summary>The factor by which the first beat of a bar is louder.</summary>
    private const double Accent = 1.12;

    private readonly double _beat;
    private readonly int _beatsInBar;
    private readonly double _loose;
    private readonly double _swing;
    private readonly double _at;
    private readonly TunePart[] _form;
    private readonly TuneTrack[] _tracks;

    public Tune(Attributes attributes, int beatsInBar, IReadOnlyList<TunePart> parts, TuneTrack[] tracks)
    {
        _beat = 60 / attributes.Between(20, 400, "tempo");
        _beatsInBar = beatsInBar;
        _loose = attributes.Number("loose", 0).Value;
        _swing = attributes.Number("swing", 0).Value;
        _at = attributes.Number("at", 0).Value;
        _tracks = tracks;
        _form = parts.Count == 0 ? [WithoutHarmony(tracks, beatsInBar)] : [.. Order(attributes, parts)];
    }

    /// <summary>The seconds that the music lasts.</summary>
    public double Length => _form.Sum(p => p.Bars.Length) * _beatsInBar * _beat;

    public override void Play(Take take, Note note)
    {
        var bar = 0;
        foreach (var part in _form)
        {
            foreach (var track in _tracks.Where(t => t.IsIn(part)))
            foreach (var played in track.Notes(part, _beatsInBar))
                Play(take, note, track, played with { Beat = played.Beat + bar * _beatsInBar });
            bar += part.Bars.Length;
        }
    }

    private static IEnumerable<TunePart> Order(Attributes attributes, IReadOnlyList<TunePart> parts) =>
        attributes
            .Required("form")
            .Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(n => parts.FirstOrDefault(p => p.Name == n) ?? throw attributes.Wrong($"there is no part '{n}'"));

    /// <summary>A part for a short melody without chords, with as many bars as the longest line needs.</summary>
    private static TunePart WithoutHarmony(TuneTrack[] tracks, int beatsInBar)
    {
        var beats = tracks.OfType<TuneLine>().Select(l => l.Beats).DefaultIfEmpty().Max();
        return new TunePart("", new Chord[(int)Math.Ceiling(beats / beatsInBar)][]);
    }

    private void Play(Take take, Note note, TuneTrack track, TuneNote played)
    {
        var late = _loose * take.Random.NextDouble() + (IsOffBeat(played.Beat) ? _swing * _beat : 0);
        var touch = 1 + Unevenness * (2 * take.Random.NextDouble() - 1);
        var accent = played.Beat % _beatsInBar == 0 ? Accent : 1;
        track.Instrument.Play(
            take,
            new Note(
                note.Start + _at + played.Beat * _beat + late,
                played.Key is { } key ? Pitch.HertzOf(key) : 0,
                played.Beats * _beat,
                note.Gain * track.Gain * played.Gain * touch * accent,
                note.Pan + track.Pan
            )
        );
    }

    private static bool IsOffBeat(double beat) => Math.Abs(beat % 1 - 0.5) < 0.01;
}
