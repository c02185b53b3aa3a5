/*
 * Reads one stored cycle of a wave at a speed that follows the pitch. The constructor sums the
 * partials into the table once, and Fill, which the base class calls for each note, steps through
 * it; the envelope is applied afterwards.
 */
namespace Kestrune.Stage;

/// <summary>A steady tone with harmonic overtones, which may glide to its pitch and have a vibrato.</summary>
internal sealed class ToneLayer : SourceLayer
{
    private const int TableSize = 2048;

    /// <summary>The number of samples for which the pitch stays the same, since the ear notices no faster change.</summary>
    private const int Steady = 32;

    /// <summary>
    /// The extra entry closes the cycle, so that interpolation may read one past the last index.
    /// </summary>
    private readonly float[] _wave = new float[TableSize + 1];
    private readonly Vague _from;
    private readonly Vague _glide;
    private readonly Vague _vibrato;
    private readonly Vague _depth;

    public ToneLayer(Attributes attributes)
        : base(attributes, attack: 0.002)
    {
        var partials = attributes.Numbers("partials") ?? [new Vague(1)];
        _from = attributes.Number("from", 1);
        _glide = attributes.Number("glide", 0.05);
        _vibrato = attributes.Number("vibrato", 5);
        _depth = attributes.Number("depth", 0);
        for (var i = 0; i <= TableSize; i++)
        for (var n = 0; n < partials.Length; n++)
            _wave[i] += (float)(partials[n].Value * Math.Sin(2 * Math.PI * i * (n + 1) / TableSize));
    }

    protected override void Fill(Span<float> samples, double pitch, Random random)
    {
        var pace = pitch * TableSize / Samples.Rate;
        var bend = _from.Pick(random) - 1;
        // The bend falls to e^-3, about 5%, within the glide time; a glide of 0 ends it after the
        // first block.
        var settle = Math.Exp(-3 * Steady / (_glide.Pick(random) * Samples.Rate));
        var tremble = 2 * Math.PI * _vibrato.Pick(random) / Samples.Rate;
        var depth = _depth.Pick(random);
        var step = 0.0;
        var phase = 0.0;
        for (var i = 0; i < samples.Length; i++)
        {
            if (i % Steady == 0)
            {
                // With 'from' 0.5, the tone starts an octave low. The limits keep the phase from
                // running backwards and let a single subtraction wrap it.
                step = Math.Clamp(pace * (1 + bend + depth * Math.Sin(i * tremble)), 0, TableSize / 2);
                bend *= settle;
            }
            var at = (int)phase;
            samples[i] = _wave[at] + (_wave[at + 1] - _wave[at]) * (float)(phase - at);
            phase += step;
            if (phase >= TableSize)
                phase -= TableSize;
        }
    }
}
