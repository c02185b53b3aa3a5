using System.Collections;

namespace Kestrune.Stage;

/// <summary>Shows a series of pictures, like the frames of a film, on the <see cref="Picture"/> of the same node.</summary>
public sealed class Frames : Component
{
    private Routine? _running;

    /// <summary>The pictures of the series. A view lists their names in order.</summary>
    public IReadOnlyList<Sprite> Pictures { get; set; } = [];

    /// <summary>The number of pictures per second.</summary>
    public float Rate { get; set; } = 12;

    /// <summary>Whether the series begins again after the last picture.</summary>
    public bool Loops { get; set; } = true;

    /// <summary>Whether the series begins as soon as it is shown; otherwise it waits for <see cref="Play"/>.</summary>
    public bool Starts { get; set; } = true;

    /// <summary>Raised after the last picture of a series that doesn't loop.</summary>
    public Signal OnEnd { get; } = new();

    public bool IsPlaying => _running is { IsDone: false };

    /// <summary>Plays the series from its first picture.</summary>
    public void Play()
    {
        Stop();
        _running = Run(Steps());
    }

    /// <summary>Stops at the current picture.</summary>
    public void Stop() => _running?.Stop();

    protected override void OnEnable()
    {
        if (Starts)
            Play();
    }

    private IEnumerator Steps()
    {
        var picture = Node.Get<Picture>() ?? Node.Add<Picture>();
        var start = Scene.Clock.Time;
        for (var shown = 0; Pictures.Count > 0 && Rate > 0 && (Loops || shown < Pictures.Count); )
        {
            picture.Sprite = Pictures[shown % Pictures.Count];
            // A slow frame skips pictures instead of slowing the film.
            yield return Wait.Seconds(start + (shown + 1) / (double)Rate - Scene.Clock.Time);
            shown = Math.Max(shown + 1, (int)((Scene.Clock.Time - start) * Rate + Tween.Hair));
        }
        OnEnd.Raise();
    }
}
