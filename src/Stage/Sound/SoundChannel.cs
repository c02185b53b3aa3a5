namespace Kestrune.Stage;

/// <summary>What the player sets for one kind of sound, the effects or the music.</summary>
public sealed class SoundChannel
{
    /// <summary>Louder, the limiter would eat the difference.</summary>
    private const float Most = 2;

    private readonly Action<double> _changed;
    private float _volume = 1;

    internal SoundChannel(Action<double> changed) => _changed = changed;

    /// <summary>From 0, as it feels: half is half as loud, and 1 as loud as everything was mixed.</summary>
    public float Volume
    {
        get => _volume;
        set => Fade(value, 0.05);
    }

    /// <summary>What begins from now on isn't heard; what is playing goes on to its end.</summary>
    public bool Hushed { get; set; }

    /// <summary>Reaches the volume within so many seconds.</summary>
    public void Fade(float volume, double seconds)
    {
        _volume = Math.Clamp(volume, 0, Most);
        _changed(seconds);
    }

    /// <summary>
    /// The factor for the samples that a volume stands for. The ear judges by ratios: its half loudness is about a
    /// quarter of the height.
    /// </summary>
    public static float LevelOf(float volume) => volume * volume;

    internal float Level => LevelOf(_volume);
}
