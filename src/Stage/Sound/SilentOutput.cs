namespace Kestrune.Stage;

/// <summary>
/// Plays no sound, but remembers which ones were started. It is for tests, and for machines that can't play sound.
/// </summary>
public sealed class SilentOutput : ISoundOutput
{
    private const int MostRemembered = 1000;

    private readonly Queue<HeardSound> _heard = new();

    /// <summary>The sounds that were started last, at most 1000 of them, the oldest first.</summary>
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

/// <summary>
/// A sound that was started on a <see cref="SilentOutput"/>, and the scene's real time in seconds at its start.
/// </summary>
public sealed record HeardSound(string Name, double Time, int Repeat, float Level);
