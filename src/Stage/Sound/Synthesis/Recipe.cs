namespace Kestrune.Stage;

/// <summary>Everything that is needed to render a sound, and the takes that were rendered.</summary>
internal sealed class Recipe
{
    /// <summary>
    /// The highest peak of a single sound, where 1 is the limit, so that several can be mixed without distortion.
    /// </summary>
    private const double HighestPeak = 0.6;

    /// <summary>The seconds for which a sound is faded out at its end, in case it still rings.</summary>
    private const double LastFade = 0.03;

    private readonly SoundLayer[] _layers;
    private readonly double _loudness;
    private readonly double _room;
    private readonly double _tail;
    private readonly Task<Samples>?[] _takes;
    private readonly RenderedSounds _rendered;
    private int _last = -1;

    public Recipe(Attributes attributes, SoundLayer[] layers, RenderedSounds rendered)
    {
        _rendered = rendered;
        _layers = layers;
        var tune = layers.OfType<Tune>().FirstOrDefault();
        Length = attributes.Between(0.01, 600, "length", tune?.Length);
        IsSeamless = attributes.Flag("loop");
        _loudness = attributes.Number("loudness", -24).Value;
        _room = attributes.Number("room", 0).Value;
        _tail = attributes.Between(0.05, 10, "tail", 0.4);
        _takes = new Task<Samples>?[(int)attributes.Between(1, 16, "takes", 1)];
    }

    public double Length { get; }

    public bool IsSeamless { get; }

    public int Takes => _takes.Length;

    /// <summary>The bytes of memory that the rendered takes use.</summary>
    public long Bytes => _takes.Count(take => take != null) * (long)(Length * Samples.Rate) * 2 * sizeof(short);

    public Task<Samples> Render(int number)
    {
        var take = Begin(number);
        _rendered.Use(this);
        return take;
    }

    /// <summary>Frees the memory of the rendered takes. A sound that is playing isn't cut off.</summary>
    public void Forget()
    {
        lock (_takes)
            Array.Clear(_takes);
    }

    /// <summary>
    /// The take to play next. If possible, it differs from the last one. Each call also begins to render a missing take.
    /// </summary>
    public Task<Samples> Next()
    {
        lock (_takes)
        {
            var ready = Enumerable
                .Range(0, Takes)
                .Where(n => n != _last && _takes[n] is { IsCompleted: true })
                .ToArray();
            var missing = Array.IndexOf(_takes, null);
            if (missing >= 0)
                Begin(missing);
            if (ready.Length > 0)
                _last = ready[Random.Shared.Next(ready.Length)];
            else if (_last < 0)
                _last = 0;
        }
        return Render(_last);
    }

    private Task<Samples> Begin(int number)
    {
        lock (_takes)
            return _takes[number] ??= Task.Run(() => Make(number));
    }

    private Samples Make(int number)
    {
        var take = new Take(Length, IsSeamless, number);
        foreach (var layer in _layers)
            layer.Play(take, Note.Plain);
        if (_room > 0)
            new Reverb(_room, _tail).Apply(take.Left, take.Right, IsSeamless);
        return Finish(take.Left, take.Right);
    }

    private Samples Finish(float[] left, float[] right)
    {
        var peak = Math.Max(Highest(left), Highest(right));
        var gain = Math.Pow(10, (_loudness - Loudness.Of(left, right)) / 20);
        gain = Math.Min(gain, HighestPeak / Math.Max(peak, 1e-6));
        var fade = IsSeamless ? 0 : (int)(LastFade * Samples.Rate);
        var values = new short[left.Length * 2];
        for (var i = 0; i < left.Length; i++)
        {
            var level = gain * short.MaxValue * (fade == 0 ? 1 : Math.Min(1, (left.Length - 1.0 - i) / fade));
            values[2 * i] = (short)Math.Round(left[i] * level);
            values[2 * i + 1] = (short)Math.Round(right[i] * level);
        }
        return new Samples(values);
    }

    private static double Highest(float[] samples)
    {
        float highest = 0;
        foreach (var sample in samples)
            highest = Math.Max(highest, Math.Abs(sample));
        return highest;
    }
}
