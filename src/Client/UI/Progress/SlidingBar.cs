using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>A bar whose fill slides under a mask: at rest where it is when full, and beside it when empty.</summary>
public abstract class SlidingBar : Component
{
    private Tween? _tween;
    private float _shown;

    [FromView("fill")]
    private Node _fill = null!;

    /// <summary>What slides.</summary>
    public Node progressBar
    {
        get => _fill;
        set => _fill = value;
    }

    /// <summary>The fill slides up and down, not aside.</summary>
    public bool vertical { get; set; }

    /// <summary>Shows what is left instead of what is done.</summary>
    public bool reverseProgress { get; set; }

    /// <summary>From 0 to 1; a view may say where it begins.</summary>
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

    /// <summary>How far from its rest the fill stands at a value from 0 to 1; upwards counts as positive.</summary>
    public abstract float CalculateDest(float value);

    public void SetValue(float value)
    {
        Stop();
        Show(value);
    }

    /// <param name="value">From 0 to 1.</param>
    /// <param name="duration">Seconds.</param>
    /// <param name="from">Shown at once; without it the fill goes on from where it stands.</param>
    /// <param name="onComplete">Called when the value is reached, not when something else is shown before that.</param>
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

    /// <summary>Leaves the fill where it stands.</summary>
    public void Stop()
    {
        _tween?.Kill();
        _tween = null;
    }

    protected override void OnDisable() => Stop();

    protected override void OnResize() => Show(_shown);

    /// <summary>Share at which the fill is as long as it is thick: less would be a sliver.</summary>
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
