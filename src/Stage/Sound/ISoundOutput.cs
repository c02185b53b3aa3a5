namespace Kestrune.Stage;

/// <summary>Plays sounds: on the machine's loudspeaker, or silently.</summary>
public interface ISoundOutput : IDisposable
{
    /// <summary>Starts a sound, which fades in over this many seconds.</summary>
    void Start(PlayingSound sound, double fade);

    /// <summary>Applies a new volume or position of a sound, or its stop, over this many seconds.</summary>
    void Change(PlayingSound sound, double fade);

    /// <summary>Pauses all sounds, or continues them where they were.</summary>
    void Pause(bool paused);
}
