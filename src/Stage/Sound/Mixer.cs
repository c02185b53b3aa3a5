namespace Kestrune.Stage;

/// <summary>
/// Mixes all sounds that are playing. The scene's thread starts and changes them, while the loudspeaker's thread takes the
/// result.
/// </summary>
public sealed class Mixer
{
    /// <summary>
    /// The seconds for which a sound that plays once may wait for its samples. After that it is dropped, since it would come too
    /// late.
    /// </summary>
    private const double LatestStart = 0.4;

    private const double PauseFade = 0.03;

    private readonly Lock _lock = new();
    private readonly List<Voice> _voices = [];
    private readonly Limiter _limiter = new();
    private Ramp _flow = new(1);

    /// <summary>Whether the mix stays silent until a sound is started or changed, or a pause ends.</summary>
    public bool IsSilent
    {
        get
        {
            lock (_lock)
                return _flow.IsSilent || _voices.TrueForAll(v => v.IsSilent);
        }
    }

    /// <summary>Starts a sound as soon as its samples are ready.</summary>
    public void Start(PlayingSound sound, Task<Samples> samples, double fade)
    {
        var voice = new Voice(sound, fade);
        lock (_lock)
            _voices.Add(voice);
        if (samples.IsCompleted)
            Supply(voice, samples);
        else
            samples.ContinueWith(s => Supply(voice, s), TaskScheduler.Default);
    }

    public void Change(PlayingSound sound, double fade)
    {
        lock (_lock)
            _voices.Find(v => v.Sound == sound)?.Follow(fade);
    }

    public void Pause(bool paused)
    {
        lock (_lock)
            _flow.To(paused ? 0 : 1, PauseFade);
    }

    /// <summary>Fills the span with the next samples of the mix, left and right in turn.</summary>
    public void Mix(Span<float> into)
    {
        into.Clear();
        lock (_lock)
        {
            if (_flow.IsSilent)
                return;
            foreach (var voice in _voices)
                voice.AddTo(into);
            _voices.RemoveAll(v => v.IsOver);
            for (var i = 0; i < into.Length; i += 2)
            {
                var flow = _flow.Next();
                into[i] *= flow;
                into[i + 1] *= flow;
            }
        }
        _limiter.Apply(into);
    }

    /// <summary>
    /// Drops the sounds that would be heard too late once the loudspeaker is open again. Endless sounds are kept until they
    /// are stopped. During a pause, all sounds are kept.
    /// </summary>
    /// <param name="isHeard">Whether there is a loudspeaker; then only silent sounds are dropped.</param>
    public void EndEffects(bool isHeard)
    {
        lock (_lock)
            if (!_flow.IsSilent)
                _voices.RemoveAll(v =>
                    (v.Sound.IsStopped || v.Sound.Repeat != Sounds.Forever) && (v.IsSilent || !isHeard)
                );
    }

    private void Supply(Voice voice, Task<Samples> samples)
    {
        lock (_lock)
            if (samples.IsCompletedSuccessfully)
                voice.Samples = samples.Result;
            else
                _voices.Remove(voice);
    }

    private sealed class Voice
    {
        private Ramp _level = new(0);
        private int _at;
        private int _played;
        private int _waited;

        public Voice(PlayingSound sound, double fade)
        {
            Sound = sound;
            Follow(fade);
        }

        public PlayingSound Sound { get; }

        public Samples? Samples { get; set; }

        public bool IsOver { get; private set; }

        public bool IsSilent => Samples != null && _level.IsSilent;

        /// <summary>Fades to the sound's current volume.</summary>
        public void Follow(double fade) => _level.To(Sound.Level, fade);

        public void AddTo(Span<float> into)
        {
            if (Samples == null)
            {
                _waited += into.Length / 2;
                IsOver = Sound.IsStopped || (Sound.Repeat == 1 && _waited > LatestStart * Samples.Rate);
                return;
            }
            var values = Samples.Values;
            for (var i = 0; i < into.Length && !IsOver; i += 2)
            {
                var level = _level.Next() / 32768f;
                into[i] += values[_at] * level;
                into[i + 1] += values[_at + 1] * level;
                _at += 2;
                if (_at == values.Length)
                {
                    _at = 0;
                    IsOver = Sound.Repeat != Sounds.Forever && ++_played >= Sound.Repeat;
                }
            }
            IsOver |= Sound.IsStopped && _level.IsSilent;
        }
    }
}
