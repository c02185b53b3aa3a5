namespace Kestrune.Stage;

/// <summary>The volume that the player sets for one kind of sound: the effects or the music.</summary>
public sealed class SoundChannel
{
    /// <summary>The greatest volume. Beyond it, the limiter would take the difference back.</summary>
    private const float Most = 2;

    private readonly Action<double> _changed;
    private float _volume = 1;

    internal SoundChannel(Action<double> changed) => _changed = changed;

    /// <summary>
    /// The perceived volume: 0 is silent, 1 as loud as the sounds were mixed, and half of it sounds half as loud.
    /// </summary>
    public float Volume
    {
        get => _volume;
        set => Fade(value, 0.05);
    }

    /// <summary>Whether new sounds are muted; those that are playing continue to their end.</summary>
    public bool Hushed { get; set; }

    /// <summary>Fades to a volume within this many seconds.</summary>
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
