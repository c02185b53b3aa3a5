namespace Kestrune.Stage;

/// <summary>Where sounds go: the machine's loudspeaker, or nowhere.</summary>
public interface ISoundOutput : IDisposable
{
    /// <summary>Begins a sound, which comes up to its level within so many seconds.</summary>
    void Start(PlayingSound sound, double fade);

    /// <summary>The sound has another level or place than before, or was stopped; it follows within so many seconds.</summary>
    void Change(PlayingSound sound, double fade);

    /// <summary>Everything stands still, or goes on where it was.</summary>
    void Pause(bool paused);
}
