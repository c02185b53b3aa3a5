using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>A bar that shows progress by a fill that slides in under a mask.</summary>
public abstract class SlidingBar : Component
{
    private Tween? _tween;
    private float _shown;

    [FromView("fill")]
    private Node _fill = null!;

    /// <summary>The node that slides to show the progress.</summary>
    public Node progressBar
    {
        get => _fill;
        set => _fill = value;
    }

    /// <summary>Whether the fill slides up and down, instead of sideways.</summary>
    public bool vertical { get; set; }

    /// <summary>Whether the bar shows what is left, instead of what is done.</summary>
    public bool reverseProgress { get; set; }

    /// <summary>The progress that the bar shows, from 0 to 1.</summary>
    public float value
    {
        get => _shown;
        set
        {
            _shown = value;
            if (IsLive)
                SetValue(value);
        }
    }

    /// <summary>
    /// How far the fill is from its place in the view at a progress from 0 to 1; positive to the right or upwards.
    /// </summary>
    public abstract float CalculateDest(float value);

    public void SetValue(float value)
    {
        Stop();
        Show(value);
    }

    /// <param name="value">The value to reach, from 0 to 1.</param>
    /// <param name="duration">The seconds that it takes.</param>
    /// <param name="from">The value to begin with; null for the present one.</param>
    /// <param name="onComplete">Called when the value is reached, but not if the animation is stopped before that.</param>
    public void SetValueAnimated(float value, float duration, float? from = null, Action? onComplete = null)
    {
        Stop();
        if (from is { } start)
            Show(start);
        _tween = this.Tween().Number(_shown, value, duration, v => Show((float)v));
        if (onComplete != null)
            _tween.OnDone(onComplete);
    }

    public IPromise SetValuePromise(float value, float duration, float? from = null)
    {
        var promise = new Promise();
        SetValueAnimated(value, duration, from, promise.Resolve);
        return promise;
    }

    /// <summary>Stops the animation. The fill stays where it is.</summary>
    public void Stop()
    {
        _tween?.Kill();
        _tween = null;
    }

    protected override void OnDisable() => Stop();

    protected override void OnResize() => Show(_shown);

    /// <summary>The lowest progress above 0 that is shown. With less, the fill would be shorter than it is thick.</summary>
    private float Shortest =>
        _fill is { Width: > 0, Height: > 0 }
            ? Math.Min(1, vertical ? _fill.Width / _fill.Height : _fill.Height / _fill.Width)
            : 0;

    private void Show(float value)
    {
        _shown = value;
        var place = CalculateDest(value > 0 && !reverseProgress ? Math.Max(value, Shortest) : value);
        _fill.Offset = vertical ? new SKPoint(0, -place) : new SKPoint(place, 0);
    }
}
