namespace Kestrune.Client.Common;

/// <summary>A place from which one sound is heard at a time.</summary>
public sealed class AudioSource : Component
{
    private PlayingSound? _playing;
    private float _volume = 1;
    private bool _mute;

    /// <summary>In a view, the name of a sound.</summary>
    public Sound? clip { get; set; }

    public bool loop { get; set; }

    /// <summary>Whether it is heard as soon as it is there.</summary>
    public bool playOnAwake { get; set; }

    /// <summary>From 0 to 1.</summary>
    public float volume
    {
        get => _volume;
        set
        {
            _volume = value;
            Apply();
        }
    }

    /// <summary>It goes on, but nobody hears it.</summary>
    public bool mute
    {
        get => _mute;
        set
        {
            _mute = value;
            Apply();
        }
    }

    public bool isPlaying => _playing is { IsPlaying: true };

    private float Heard => mute ? 0 : volume;

    public void Play()
    {
        Stop();
        if (clip != null && IsLive)
            _playing = Scene.System<Sounds>().Play(clip, loop ? Sounds.Forever : 1, Heard);
    }

    public void Stop() => _playing?.Stop();

    protected override void OnEnable()
    {
        if (playOnAwake)
            Play();
    }

    protected override void OnDisable() => Stop();

    private void Apply() => _playing?.Volume = Heard;
}
