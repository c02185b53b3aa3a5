namespace Kestrune.Stage;

/// <summary>Plays sounds: on the machine's loudspeaker, or silently.</summary>
public interface ISoundOutput : IDisposable
{
    /// <summary>Starts a sound, which fades in over this many seconds.</summary>
    void Start(PlayingSound sound, double fade);

    /// <summary>
    /// Fades within this many seconds to a sound's new volume and position, or to silence if the sound was stopped.
    /// </summary>
    void Change(PlayingSound sound, double fade);

    /// <summary>Pauses all sounds, or continues them where they were.</summary>
    void Pause(bool paused);
}
