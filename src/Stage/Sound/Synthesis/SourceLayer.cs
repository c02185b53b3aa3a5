namespace Kestrune.Stage;

/// <summary>A layer that generates samples itself instead of playing other layers.</summary>
internal abstract class SourceLayer : SoundLayer
{
    /// <summary>The most seconds for which a note of a layer can sound.</summary>
    private const double Longest = 30;

    /// <summary>The lowest pitch in hertz. Drum layers without a pitch of their own use it, too.</summary>
    private const double LowestPitch = 20;

    private readonly Vague _at;
    private readonly Vague _gain;
    private readonly Vague _pan;
    private readonly Vague _pitch;
    private readonly Vague _ratio;
    private readonly Envelope _envelope;

    protected SourceLayer(Attributes attributes, bool hasPitch = true, double attack = 0)
    {
        _at = attributes.Number("at", 0);
        _gain = attributes.Number("gain", 1);
        _pan = attributes.Number("pan", 0);
        _pitch = attributes.Number("pitch", 0);
        _ratio = attributes.Number("ratio", 1);
        _envelope = new Envelope(attributes, attack);
        if (hasPitch && _pitch.Value <= 0 && !attributes.IsPlayed)
            throw attributes.Wrong($"<{attributes.Element.Name}> needs a 'pitch' outside an instrument");
    }

    public sealed override void Play(Take take, Note note)
    {
        var random = take.Random;
        var pitch = (_pitch.Value > 0 ? _pitch.Pick(random) : note.Pitch) * _ratio.Pick(random);
        pitch = Math.Max(pitch, LowestPitch);
        var shape = _envelope.For(note, random);
        var samples = take.Scratch(Math.Min(Longest, Math.Min(shape.Length, RingOf(pitch))));
        Fill(samples, pitch, random);
        shape.Apply(samples);
        take.Add(samples, note.Start + _at.Pick(random), note.Gain * _gain.Pick(random), note.Pan + _pan.Pick(random));
    }

    /// <summary>The seconds after which the source is silent by itself; infinite when it never is.</summary>
    protected virtual double RingOf(double pitch) => double.PositiveInfinity;

    protected abstract void Fill(Span<float> samples, double pitch, Random random);
}
