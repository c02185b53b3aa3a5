namespace Kestrune.Stage;

/// <summary>A note of a tune, with its start and length in beats. Drums have no key.</summary>
internal readonly record struct TuneNote(double Beat, double Beats, int? Key, double Gain = 1);

/// <summary>The notes of one instrument in a tune.</summary>
internal abstract class TuneTrack(Attributes attributes, Instrument instrument)
{
    private readonly string[]? _parts = attributes.Text("in")?.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    public Instrument Instrument { get; } = instrument;

    public double Gain { get; } = attributes.Number("gain", 1).Value;

    public double Pan { get; } = attributes.Number("pan", 0).Value;

    public bool IsIn(TunePart part) => _parts == null || _parts.Contains(part.Name);

    public abstract IEnumerable<TuneNote> Notes(TunePart part, int beatsInBar);
}
