namespace Kestrune.Stage;

/// <summary>One rendering of a sound, into which the layers are mixed.</summary>
internal sealed class Take
{
    /// <summary>
    /// The most seconds that all layers of a sound may have together, so that a hostile file can't keep a processor core busy for
    /// ever. Long music needs 2,000.
    /// </summary>
    private const double MostWork = 10_000;

    private readonly bool _seamless;
    private double _work;
    private float[] _scratch = [];

    public Take(double seconds, bool seamless, int seed)
    {
        Length = seconds;
        Left = new float[(int)Math.Round(seconds * Samples.Rate)];
        Right = new float[Left.Length];
        Random = new Random(seed);
        _seamless = seamless;
    }

    public double Length { get; }

    public float[] Left { get; }

    public float[] Right { get; }

    public Random Random { get; }

    /// <summary>A cleared buffer for a layer's samples. The next call may use the same memory.</summary>
    public Span<float> Scratch(double seconds)
    {
        seconds = Math.Min(seconds, Length);
        Count(seconds);
        var count = (int)(seconds * Samples.Rate) + 1;
        if (_scratch.Length < count)
            _scratch = new float[count];
        var scratch = _scratch.AsSpan(0, count);
        scratch.Clear();
        return scratch;
    }

    public void Count(double seconds)
    {
        _work += seconds;
        if (_work > MostWork)
            throw new InvalidOperationException("The sound has too many layers.");
    }

    /// <summary>Mixes a layer's samples in. In a seamless sound, samples beyond the end continue at the beginning.</summary>
    public void Add(ReadOnlySpan<float> samples, double start, double gain, double pan)
    {
        var angle = (Math.Clamp(pan, -1, 1) + 1) * Math.PI / 4;
        var left = (float)(gain * Math.Cos(angle));
        var right = (float)(gain * Math.Sin(angle));
        var at = (int)Math.Round(start * Samples.Rate);
        if (_seamless)
            at = (at % Left.Length + Left.Length) % Left.Length;
        while (samples.Length > 0 && at >= 0 && at < Left.Length)
        {
            var count = Math.Min(samples.Length, Left.Length - at);
            Mix(samples[..count], Left.AsSpan(at, count), left);
            Mix(samples[..count], Right.AsSpan(at, count), right);
            samples = samples[count..];
            at = _seamless ? 0 : Left.Length;
        }
    }

    private static void Mix(ReadOnlySpan<float> samples, Span<float> into, float gain)
    {
        for (var i = 0; i < samples.Length; i++)
            into[i] += samples[i] * gain;
    }
}
