namespace Kestrune.Client.Common;

/// <summary>
/// A bar that fills by growing wider, from one marked point to the next, and does something at each. The node called
/// <c>progressFill</c> in it, held at one end, is what grows.
/// </summary>
public sealed class SlidingMaskProgressBar : Component
{
    /// <summary>Something empty can't be seen.</summary>
    private const float Sliver = 0.00001f;

    [FromView]
    private readonly Node _progressFill = null!;

    /// <summary>Its width without any progress.</summary>
    public float emptyWidth { get; set; }

    public float fullWidth { get; set; }

    /// <summary>Seconds from one point to the next.</summary>
    public float defaultSegmentFillTime { get; set; } = 1.1f;

    /// <summary>Seconds for the slow stretch before the point at which it matters.</summary>
    public float slowFillTime { get; set; } = 0.75f;

    /// <summary>Less isn't shown, so that the bar never looks empty.</summary>
    public float minimumFill { get; set; } = 0.05f;

    /// <summary>What the last call of <see cref="StartProgress"/> has begun.</summary>
    public Sequence? FillSequence { get; private set; }

    /// <summary>Points from 0 to 1, the lowest first, and what happens when the bar gets there.</summary>
    public List<(float Point, Action Action)> actionAtProgressPointList { get; private set; } = [];

    /// <summary>Where the slow stretch begins; below 0 there is none.</summary>
    public float slowAtPoint { get; private set; } = -1;

    /// <summary>The share of the whole width that was shown last.</summary>
    public float currentFill { get; private set; }

    public void Setup(
        float fullWidth,
        float initialValue,
        List<(float Point, Action Action)>? actionsAtProgressPoints = null,
        float slowAtPoint = -1
    )
    {
        (this.fullWidth, this.slowAtPoint, currentFill) = (fullWidth, slowAtPoint, initialValue);
        actionAtProgressPointList = actionsAtProgressPoints ?? actionAtProgressPointList;
        _progressFill.Width = GetAnchoredPositionInProgress(initialValue + Sliver);
    }

    /// <param name="targetValue">From 0 to 1.</param>
    /// <param name="onUpdate">Hears how far it is.</param>
    /// <param name="delay">Seconds before it begins.</param>
    /// <param name="segmentFillTime">0 for the usual time.</param>
    /// <param name="onDone">Called at its end.</param>
    public void StartProgress(
        float targetValue,
        Action<float>? onUpdate = null,
        float delay = 0,
        float segmentFillTime = 0,
        Action? onDone = null
    )
    {
        var time = segmentFillTime == 0 ? defaultSegmentFillTime : segmentFillTime;
        var target = Math.Max(minimumFill, targetValue);
        FillSequence = this.Tween().Sequence();
        FillSequence.After(Math.Max(0, delay)).OnDone(() => onDone?.Invoke());
        if (target > minimumFill)
            FillSequence.OnUpdate(() =>
            {
                currentFill = _progressFill.Width / fullWidth;
                onUpdate?.Invoke(currentFill);
            });
        var (last, passed) = (0f, 0);
        foreach (var (point, action) in actionAtProgressPointList.TakeWhile(entry => entry.Point <= target))
        {
            if (point == 0)
                FillSequence.CallAt(delay, action);
            else if (last < slowAtPoint && slowAtPoint <= point)
            {
                FillTo(slowAtPoint, time * GetLastSegmentLength(slowAtPoint, passed));
                FillTo(point, slowFillTime).OnDone(action);
            }
            else if (point > currentFill)
                FillTo(point, time).OnDone(action);
            (last, passed) = (point, passed + 1);
        }
        FillTo(target, time);
    }

    /// <summary>How wide the bar is at a value.</summary>
    public float GetAnchoredPositionInProgress(float value) =>
        emptyWidth + Math.Clamp(value, 0, 1) * (fullWidth - emptyWidth);

    /// <summary>How many segments lie between a value and the start of the last one that was filled.</summary>
    public float GetLastSegmentLength(float target, int filledSegments) =>
        actionAtProgressPointList.Count is > 0 and var count ? target * count - (filledSegments - 1) : 0;

    /// <summary>Forgets the points, and is empty.</summary>
    public void Reset()
    {
        actionAtProgressPointList.Clear();
        _progressFill.Width = emptyWidth;
    }

    private Tween FillTo(float value, float seconds)
    {
        var tween = _progressFill.Tween().Width(GetAnchoredPositionInProgress(value), seconds, Ease.Linear);
        FillSequence!.Append(tween);
        return tween;
    }
}
