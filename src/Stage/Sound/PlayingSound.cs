namespace Kestrune.Stage;

/// <summary>A sound that is playing. Its volume can be changed, and it can be stopped.</summary>
public sealed class PlayingSound
{
    private readonly Sounds _owner;
    private float _volume;

    internal PlayingSound(Sounds owner, SoundChannel channel, Sound sound, int repeat, float volume)
    {
        _owner = owner;
        Channel = channel;
        Sound = sound;
        Repeat = repeat;
        _volume = volume;
    }

    public Sound Sound { get; }

    public string Name => Sound.Name;

    /// <summary>How many times the sound plays in a row; <see cref="Sounds.Forever"/> plays it until it is stopped.</summary>
    public int Repeat { get; }

    /// <summary>The scene's real time in seconds at which the sound began.</summary>
    public double StartedAt { get; internal init; }

    /// <summary>The number of the frame in which the sound began.</summary>
    internal int StartedIn { get; init; }

    public bool IsPlaying => !IsStopped && _owner.Now < EndsAt;

    /// <summary>The sound's perceived volume from 0 to 1. The volume of its channel is applied, too.</summary>
    public float Volume
    {
        get => _volume;
        set => Fade(value, 0.05);
    }

    /// <summary>
    /// The factor for the sound's samples, from its own volume and that of its channel; 0 when the sound was stopped.
    /// </summary>
    public float Level => IsStopped ? 0 : SoundChannel.LevelOf(_volume) * Channel.Level;

    public bool IsStopped { get; private set; }

    /// <summary>Fades the sound to a volume within this many seconds.</summary>
    public void Fade(float volume, double seconds)
    {
        _volume = Math.Clamp(volume, 0, 1);
        _owner.Change(this, seconds);
    }

    /// <summary>Fades the sound out within this many seconds. The callback for its end isn't called.</summary>
    public void Stop(double fade = 0.05)
    {
        if (!IsPlaying)
            return;
        IsStopped = true;
        _owner.Change(this, fade);
    }

    internal SoundChannel Channel { get; }

    /// <summary>The time at which the sound ends, on the clock of <see cref="Sounds.Now"/>.</summary>
    internal double EndsAt { get; init; }

    internal Action? Ended { get; init; }
}
