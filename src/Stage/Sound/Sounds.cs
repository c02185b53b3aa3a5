namespace Kestrune.Stage;

/// <summary>The sounds of a scene: any number of effects, and one piece of music below them.</summary>
public sealed class Sounds : SceneSystem
{
    /// <summary>The number of repeats for a sound that plays until it is stopped.</summary>
    public const int Forever = int.MaxValue;

    /// <summary>The seconds in which music fades in and out.</summary>
    private const double MusicFade = 1.5;

    private readonly List<PlayingSound> _playing = [];
    private readonly HashSet<string> _missing = [];
    private ISoundOutput _output = new SilentOutput();
    private SoundBook? _book;
    private PlayingSound? _music;
    private double? _pausedAt;
    private double _timePaused;

    public Sounds()
    {
        Effects = new SoundChannel(fade => ChangeAll(Effects!, fade));
        Music = new SoundChannel(fade => ChangeAll(Music!, fade));
    }

    public SoundChannel Effects { get; }

    public SoundChannel Music { get; }

    /// <summary>The book in which sounds are found by name: the shipped one unless another is set.</summary>
    public SoundBook Book
    {
        get => _book ??= Open(SoundBook.Shipped);
        set => _book = Open(value);
    }

    /// <summary>
    /// Where the sounds are played. When it is replaced, the sounds that are playing start again on the new output.
    /// </summary>
    public ISoundOutput Output
    {
        get => _output;
        set
        {
            _output.Dispose();
            _output = value;
            _output.Pause(_pausedAt != null);
            foreach (var sound in _playing.Where(s => s.IsPlaying))
                _output.Start(sound, 0.2);
        }
    }

    /// <summary>The name of the music that is playing; null when there is none.</summary>
    public string? MusicName => _music is { IsPlaying: true } ? _music.Name : null;

    public override double? NextWake
    {
        get
        {
            if (_pausedAt != null)
                return null;
            double? next = null;
            foreach (var sound in _playing)
                if (sound.Ended != null && !(next < sound.EndsAt))
                    next = sound.EndsAt;
            return next + _timePaused;
        }
    }

    /// <summary>Plays the sound of this name. The result is null when there is none, which is reported once.</summary>
    /// <param name="repeat">How many times the sound plays in a row, or <see cref="Forever"/>.</param>
    /// <param name="volume">The volume from 0 to 1.</param>
    public PlayingSound? Play(string name, int repeat = 1, float volume = 1) =>
        Find(name) is { } sound ? Play(sound, repeat, volume) : null;

    /// <summary>
    /// Plays a sound. When it is played several times in one frame, it starts only once, since ten coins that land together would
    /// only be louder. With repeats or a callback, it always starts.
    /// </summary>
    /// <param name="ended">Called when the sound has ended by itself.</param>
    /// <param name="channel">The channel that decides whether the sound is heard; null for that of the effects.</param>
    public PlayingSound Play(
        Sound sound,
        int repeat = 1,
        float volume = 1,
        Action? ended = null,
        SoundChannel? channel = null
    ) =>
        (repeat == 1 && ended == null ? FindNew(sound) : null)
        ?? Start(channel ?? Effects, sound, repeat, volume, 0, ended);

    /// <summary>Plays the sound of this name until it is stopped.</summary>
    public PlayingSound? Loop(string name, float volume = 1) => Play(name, Forever, volume);

    public bool IsPlaying(string name) => _playing.Exists(s => s.IsPlaying && s.Name == name);

    /// <summary>Stops all effects of this name.</summary>
    public void Stop(string name) => StopWhere(s => s.Name == name);

    public void StopEffects() => StopWhere(_ => true);

    /// <summary>Fades from the current music to that of this name. If it is already playing, it just continues.</summary>
    public void PlayMusic(string name)
    {
        if (Find(name) is { } sound)
            PlayMusic(sound);
    }

    public void PlayMusic(Sound sound)
    {
        if (_music is { IsPlaying: true } && _music.Sound == sound)
            return;
        StopMusic();
        _music = Start(Music, sound, Forever, 1, MusicFade, null);
    }

    public void StopMusic() => _music?.Stop(MusicFade);

    protected internal override void OnCreate()
    {
        SoundBook.OpenShipped();
        Scene.Paused += Pause;
    }

    protected internal override void Step()
    {
        for (var i = _playing.Count - 1; i >= 0; i--)
        {
            var sound = _playing[i];
            if (sound.IsPlaying)
                continue;
            _playing.RemoveAt(i);
            if (!sound.IsStopped && sound.Ended is { } ended)
                Scene.Guard(ended, this);
        }
    }

    public override void Dispose()
    {
        _output.Dispose();
        base.Dispose();
    }

    /// <summary>The seconds of the scene's real time in which the sounds weren't paused.</summary>
    internal double Now => (_pausedAt ?? Scene.Clock.RealTime) - _timePaused;

    internal void Change(PlayingSound sound, double fade) => _output.Change(sound, fade);

    private PlayingSound Start(SoundChannel channel, Sound sound, int repeat, float volume, double fade, Action? ended)
    {
        var playing = new PlayingSound(this, channel, sound, repeat, channel.Hushed ? 0 : volume)
        {
            StartedAt = Scene.Clock.RealTime,
            StartedIn = Scene.Clock.Frame,
            EndsAt = repeat == Forever ? double.PositiveInfinity : Now + Math.Max(1, repeat) * sound.Length,
            Ended = ended,
        };
        _playing.Add(playing);
        _output.Start(playing, fade);
        return playing;
    }

    private PlayingSound? FindNew(Sound sound) =>
        _playing.FindLast(s =>
            s.Channel == Effects && s.StartedIn == Scene.Clock.Frame && s.Sound.SoundsLike(sound) && s.IsPlaying
        );

    private Sound? Find(string name)
    {
        var sound = Book.Find(name);
        if (sound == null && _missing.Add(name))
            Scene.Report(new KeyNotFoundException($"There is no sound named '{name}'."), this);
        return sound;
    }

    private SoundBook Open(SoundBook book)
    {
        foreach (var error in book.Errors)
            Scene.Report(error, this);
        return book;
    }

    private void StopWhere(Predicate<PlayingSound> which)
    {
        foreach (var sound in _playing)
            if (sound.Channel == Effects && which(sound))
                sound.Stop();
    }

    private void ChangeAll(SoundChannel channel, double fade)
    {
        foreach (var sound in _playing)
            if (sound.Channel == channel && sound.IsPlaying)
                _output.Change(sound, fade);
    }

    private void Pause(bool paused)
    {
        if (_pausedAt is { } start)
            _timePaused += Scene.Clock.RealTime - start;
        _pausedAt = paused ? Scene.Clock.RealTime : null;
        _output.Pause(paused);
    }
}
