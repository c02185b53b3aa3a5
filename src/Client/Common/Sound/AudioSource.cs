namespace Kestrune.Client.Common;

/// <summary>Plays one sound at a time, for a node.</summary>
public sealed class AudioSource : Component
{
    private PlayingSound? _playing;
    private float _volume = 1;
    private bool _mute;

    /// <summary>The sound to play. Views give its name.</summary>
    public Sound? clip { get; set; }

    public bool loop { get; set; }

    /// <summary>Whether the sound is music, which players turn on and off apart from all other sounds.</summary>
    public bool isMusic { get; set; }

    /// <summary>Whether the sound starts each time that the node is shown.</summary>
    public bool playOnAwake { get; set; }

    /// <summary>The volume, from 0 to 1.</summary>
    public float volume
    {
        get => _volume;
        set
        {
            _volume = value;
            Apply();
        }
    }

    /// <summary>Whether the sound can't be heard. It still goes on.</summary>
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
        if (clip == null || !IsLive)
            return;
        var sounds = Scene.System<Sounds>();
        _playing = sounds.Play(clip, loop ? Sounds.Forever : 1, Heard, channel: isMusic ? sounds.Music : null);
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
