namespace Kestrune.Stage;

/// <summary>Measures how loud a sound seems to the ear, so that all sounds can be balanced.</summary>
internal static class Loudness
{
    /// <summary>The seconds over which the ear averages: a short click needs a higher peak than a tone to seem as loud.</summary>
    private const double Window = 0.2;

    /// <summary>The loudness of the loudest moment, in decibels relative to a full square wave.</summary>
    public static double Of(float[] left, float[] right)
    {
        var step = (int)(Window / 4 * Samples.Rate);
        var steps = new double[left.Length / step + 4];
        Gather(left, steps, step);
        Gather(right, steps, step);
        double most = 1e-12;
        for (var i = 0; i + 3 < steps.Length; i++)
            most = Math.Max(most, steps[i] + steps[i + 1] + steps[i + 2] + steps[i + 3]);
        return 10 * Math.Log10(most / (8 * step));
    }

    /// <summary>Adds up the energy of the samples, weighted as by the ear: low tones count little, high ones more.</summary>
    private static void Gather(float[] samples, double[] steps, int step)
    {
        var depths = 1 - Math.Exp(-2 * Math.PI * 120 / Samples.Rate);
        var body = 1 - Math.Exp(-2 * Math.PI * 1500 / Samples.Rate);
        double deep = 0;
        double dull = 0;
        for (var i = 0; i * step < samples.Length; i++)
            foreach (var sample in samples.AsSpan()[(i * step)..Math.Min((i + 1) * step, samples.Length)])
            {
                deep += depths * (sample - deep);
                var heard = sample - deep;
                dull += body * (heard - dull);
                heard += 0.5 * (heard - dull);
                steps[i] += heard * heard;
            }
    }
}
