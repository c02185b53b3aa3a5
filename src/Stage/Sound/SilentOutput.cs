namespace Kestrune.Stage;

/// <summary>Plays nothing and remembers what it was asked for, for headless scenes and machines without sound.</summary>
public sealed class SilentOutput : ISoundOutput
{
    private const int MostRemembered = 1000;

    private readonly Queue<HeardSound> _heard = new();

    /// <summary>What was begun, oldest first.</summary>
    public IReadOnlyCollection<HeardSound> Heard => _heard;

    public IEnumerable<string> Names => _heard.Select(h => h.Name);

    public void Start(PlayingSound sound, double fade)
    {
        if (_heard.Count == MostRemembered)
            _heard.Dequeue();
        _heard.Enqueue(new HeardSound(sound.Name, sound.StartedAt, sound.Repeat, sound.Level));
    }

    public void Change(PlayingSound sound, double fade) { }

    public void Pause(bool paused) { }

    public void Dispose() { }
}

/// <summary>A sound that would have been heard, and when, in seconds of the scene's real time.</summary>
public sealed record HeardSound(string Name, double Time, int Repeat, float Level);
