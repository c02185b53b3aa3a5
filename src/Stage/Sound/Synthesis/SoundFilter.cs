namespace Kestrune.Stage;

/// <summary>
/// A filter that passes what lies above or below a frequency, with 12 dB per octave. The frequency may change while it runs.
/// </summary>
internal sealed class SoundFilter
{
    /// <summary>The damping at which the filter has no resonance.</summary>
    private const double Damping = 1.4142;

    private double _g;
    private double _norm;
    private double _band;
    private double _low;
    private double _lastBand;
    private double _lastLow;

    public void Tune(double hertz)
    {
        _g = Math.Tan(Math.PI * Math.Clamp(hertz, 5, Samples.Rate * 0.45) / Samples.Rate);
        _norm = 1 / (1 + _g * (_g + Damping));
    }

    public double Low(double sample)
    {
        Step(sample);
        return _lastLow;
    }

    public double High(double sample)
    {
        Step(sample);
        return sample - Damping * _lastBand - _lastLow;
    }

    /// <summary>
    /// Filters one sample: two integrators in a loop, each solved for the middle of the step, which is stable at every frequency.
    /// </summary>
    private void Step(double sample)
    {
        var rest = sample - _low;
        _lastBand = _norm * (_g * rest + _band);
        _lastLow = _low + _g * _lastBand;
        _band = 2 * _lastBand - _band;
        _low = 2 * _lastLow - _low;
    }
}
