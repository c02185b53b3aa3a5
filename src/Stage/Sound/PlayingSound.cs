namespace Kestrune.Stage;

/// <summary>A sound on its way: it can be made louder, moved aside and stopped.</summary>
public sealed class PlayingSound
{
    private readonly Sounds _owner;
    private float _volume;
    private float _pan;

    internal PlayingSound(Sounds owner, SoundChannel channel, Sound sound, int repeat, float volume, float pan)
    {
        _owner = owner;
        Channel = channel;
        Sound = sound;
        Repeat = repeat;
        _volume = volume;
        _pan = pan;
    }

    public Sound Sound { get; }

    public string Name => Sound.Name;

    /// <summary>How many times it is played in a row; <see cref="Sounds.Forever"/> until it is stopped.</summary>
    public int Repeat { get; }

    /// <summary>Real time of the scene at which it began.</summary>
    public double StartedAt { get; internal init; }

    /// <summary>Number of that frame.</summary>
    internal int StartedIn { get; init; }

    public bool IsPlaying => !IsStopped && _owner.Now < EndsAt;

    /// <summary>From 0 to 1, as it feels, on top of the channel's volume.</summary>
    public float Volume
    {
        get => _volume;
        set => Fade(value, 0.05);
    }

    /// <summary>From -1, far left, to 1, far right.</summary>
    public float Pan
    {
        get => _pan;
        set
        {
            _pan = Math.Clamp(value, -1, 1);
            _owner.Change(this, 0.05);
        }
    }

    /// <summary>The factor for its samples that all volumes come to.</summary>
    public float Level => IsStopped ? 0 : SoundChannel.LevelOf(_volume) * Channel.Level;

    public bool IsStopped { get; private set; }

    /// <summary>Reaches the volume within so many seconds.</summary>
    public void Fade(float volume, double seconds)
    {
        _volume = Math.Clamp(volume, 0, 1);
        _owner.Change(this, seconds);
    }

    /// <summary>Ends the sound early, by a fade of so many seconds. What waited for its end isn't called.</summary>
    public void Stop(double fade = 0.05)
    {
        if (!IsPlaying)
            return;
        IsStopped = true;
        _owner.Change(this, fade);
    }

    internal SoundChannel Channel { get; }

    /// <summary>In the time of <see cref="Sounds.Now"/>.</summary>
    internal double EndsAt { get; init; }

    internal Action? Ended { get; init; }
}
