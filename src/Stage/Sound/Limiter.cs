namespace Kestrune.Stage;

/// <summary>Keeps the sum of many sounds from distorting, by lowering the volume of everything during a peak.</summary>
internal sealed class Limiter
{
    private const float Ceiling = 0.9f;
    private const double Release = 0.15;

    private static readonly float Fall = (float)Math.Exp(-1 / (Release * Samples.Rate));

    private float _peak;

    public void Apply(Span<float> samples)
    {
        for (var i = 0; i < samples.Length; i += 2)
        {
            var peak = Math.Max(Math.Abs(samples[i]), Math.Abs(samples[i + 1]));
            _peak = Math.Max(peak, _peak * Fall);
            if (_peak <= Ceiling)
                continue;
            samples[i] *= Ceiling / _peak;
            samples[i + 1] *= Ceiling / _peak;
        }
    }
}
