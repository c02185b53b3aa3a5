namespace Kestrune.Stage;

/// <summary>
/// Adds the echo of a room to a sound: eight delays feed each other, and the echo becomes quieter and duller each time.
/// </summary>
internal sealed class Reverb
{
    /// <summary>
    /// The lengths of the delays in frames, for a living room. They have no common divisors, so that echoes rarely coincide.
    /// </summary>
    private static readonly int[] Paths = [887, 1021, 1187, 1327, 1481, 1657, 1823, 1999];

    /// <summary>
    /// The lengths in frames of the short delays through which the sound passes first, which turn one echo into many.
    /// </summary>
    private static readonly int[] Scatters = [113, 179, 277, 397];

    private const float ScatterGain = 0.6f;

    /// <summary>How much each echo is dulled, from 0 to 1, since cloth and wood absorb high tones.</summary>
    private const float Warmth = 0.35f;

    private readonly double _tail;
    private readonly float _level;
    private readonly float[][] _paths = [.. Paths.Select(p => new float[p])];
    private readonly float[][] _scatters = [.. Scatters.Select(p => new float[p])];
    private readonly float[] _losses;
    private readonly float[] _warm = new float[Paths.Length];
    private readonly int[] _at = new int[Paths.Length];
    private readonly int[] _scatterAt = new int[Scatters.Length];

    /// <param name="level">The loudness of the echo relative to the sound.</param>
    /// <param name="tail">The seconds in which the echo dies away by 60 dB.</param>
    public Reverb(double level, double tail)
    {
        _tail = tail;
        _level = (float)level;
        _losses = [.. Paths.Select(p => (float)Math.Pow(10, -3 * p / (tail * Samples.Rate)))];
    }

    /// <summary>Adds the echo to the samples. A seamless sound begins with the echo of its end.</summary>
    public void Apply(float[] left, float[] right, bool seamless)
    {
        if (seamless)
            for (var i = Math.Max(0, left.Length - (int)(_tail * Samples.Rate)); i < left.Length; i++)
                Step(left[i], right[i]);
        for (var i = 0; i < left.Length; i++)
        {
            var (roomLeft, roomRight) = Step(left[i], right[i]);
            left[i] += roomLeft * _level;
            right[i] += roomRight * _level;
        }
    }

    private (float Left, float Right) Step(float left, float right)
    {
        left = Scatter(0, Scatter(2, left));
        right = Scatter(1, Scatter(3, right));
        float sum = 0;
        for (var n = 0; n < _paths.Length; n++)
        {
            var echo = _paths[n][_at[n]] * _losses[n];
            _warm[n] = echo + (_warm[n] - echo) * Warmth;
            sum += _warm[n];
        }
        var shared = sum * 2 / _paths.Length;
        for (var n = 0; n < _paths.Length; n++)
        {
            _paths[n][_at[n]] = (n % 2 == 0 ? left : right) + _warm[n] - shared;
            if (++_at[n] == _paths[n].Length)
                _at[n] = 0;
        }
        return (_warm[0] - _warm[2] + _warm[4] - _warm[6], _warm[1] - _warm[3] + _warm[5] - _warm[7]);
    }

    private float Scatter(int n, float sample)
    {
        var memory = _scatters[n];
        ref var at = ref _scatterAt[n];
        var late = memory[at];
        var fed = sample - ScatterGain * late;
        memory[at] = fed;
        if (++at == memory.Length)
            at = 0;
        return late + ScatterGain * fed;
    }
}
