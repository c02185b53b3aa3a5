using System.Collections;

namespace Kestrune.Stage;

/// <summary>Shows a series of pictures on the <see cref="Picture"/> beside it, like the frames of a film.</summary>
public sealed class Frames : Component
{
    private Routine? _running;

    /// <summary>In a view, their names in order.</summary>
    public IReadOnlyList<Sprite> Pictures { get; set; } = [];

    /// <summary>Pictures a second.</summary>
    public float Rate { get; set; } = 12;

    /// <summary>After the last picture comes the first.</summary>
    public bool Loops { get; set; } = true;

    /// <summary>False waits for <see cref="Play"/>.</summary>
    public bool Starts { get; set; } = true;

    /// <summary>The last picture of a series that doesn't loop has had its time.</summary>
    public Signal OnEnd { get; } = new();

    public bool IsPlaying => _running is { IsDone: false };

    /// <summary>Begins with the first picture.</summary>
    public void Play()
    {
        Stop();
        _running = Run(Steps());
    }

    /// <summary>Stays at the picture that is shown.</summary>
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
