namespace Kestrune.Stage;

/// <summary>The volume of one kind of sound: the effects or the music.</summary>
public sealed class SoundChannel
{
    /// <summary>The greatest volume. It gives sounds four times their mixed amplitude.</summary>
    private const float Most = 2;

    private readonly Action<double> _changed;
    private float _volume = 1;

    internal SoundChannel(Action<double> changed) => _changed = changed;

    /// <summary>
    /// The perceived volume from 0 (silent) to 2. At 1, the sounds are as loud as they were mixed, and at 0.5 they seem half as
    /// loud.
    /// </summary>
    public float Volume
    {
        get => _volume;
        set => Fade(value, 0.05);
    }

    /// <summary>Whether sounds that start from now on are muted; those that are already playing continue to their end.</summary>
    public bool Hushed { get; set; }

    /// <summary>Fades the channel to a volume within this many seconds.</summary>
    public void Fade(float volume, double seconds)
    {
        _volume = Math.Clamp(volume, 0, Most);
        _changed(seconds);
    }

    /// <summary>
    /// Converts a perceived volume to a factor for the samples: half as loud is about a quarter of the amplitude.
    /// </summary>
    public static float LevelOf(float volume) => volume * volume;

    internal float Level => LevelOf(_volume);
}
