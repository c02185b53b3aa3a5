/*
 * Sets the height of a bar from a value, at once or by a tween. Both ways first kill the running
 * tween, so that it can't overwrite the new size, and take their target from CalculateSize.
 */
using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>A bar whose height shows a value from 0 to 1.</summary>
public sealed class ProgressBarSize : Component
{
    [FromView]
    private readonly Node _progressBar = null!;

    [FromView(Optional = true)]
    private readonly TextField? _txtField = null;

    /// <summary>The height of the bar when the value is 0.</summary>
    public float min { get; set; }

    /// <summary>The height of the bar when the value is 1.</summary>
    public float max { get; set; }

    public TextField? txtField => _txtField;

    public void SetValue(float value)
    {
        Stop();
        _progressBar.Size = CalculateSize(value);
    }

    public void SetValueAnimated(float value, float duration, float? from = null, Action? onComplete = null)
    {
        Stop();
        if (from is { } start)
            SetValue(start);
        _progressBar.Tween().Size(CalculateSize(value), duration, Ease.OutQuad).OnDone(() => onComplete?.Invoke());
    }

    /// <summary>
    /// Resolves when the tween ends. If Stop, a newer value or disabling kills the tween first, the
    /// promise stays pending.
    /// </summary>
    public IPromise SetValuePromise(float value, float duration, float? from = null)
    {
        var promise = new Promise();
        SetValueAnimated(value, duration, from, promise.Resolve);
        return promise;
    }

    public void SetText(string text)
    {
        if (_txtField == null)
            Bg.ReportError("ProgressBar --> SetText --> _txtField is null");
        else
            _txtField.text = text;
    }

    public void Stop() => _progressBar.Tween().Kill();

    /// <summary>
    /// The width stays as it is. With min 20 and max 120, 0.25 gives 20 + 100 * 0.25 = 45. A value
    /// out of range is reported, then clamped, so 1.5 gives 120.
    /// </summary>
    public SKSize CalculateSize(float value)
    {
        if (value is < 0 or > 1)
            Bg.ReportError($"progress value is out of bounds 0 - 1 :{value}");
        return new SKSize(_progressBar.Width, min + (max - min) * Math.Clamp(value, 0, 1));
    }

    protected override void OnDisable() => Stop();
}
