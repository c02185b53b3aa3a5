namespace Kestrune.Client.Common;

/// <summary>
/// A bar that fills from one marked point to the next, and runs an action at each. The node <c>progressFill</c> gets wider, and
/// must be anchored at one end.
/// </summary>
public sealed class SlidingMaskProgressBar : Component
{
    /// <summary>Added to the first value, so that the fill begins with some width.</summary>
    private const float Sliver = 0.00001f;

    [FromView]
    private readonly Node _progressFill = null!;

    /// <summary>The width of the bar without any progress.</summary>
    public float emptyWidth { get; set; }

    public float fullWidth { get; set; }

    /// <summary>The seconds in which the bar fills from one marked point to the next.</summary>
    public float defaultSegmentFillTime { get; set; } = 1.1f;

    /// <summary>The seconds for the slow part of the way, from <see cref="slowAtPoint"/> to the next marked point.</summary>
    public float slowFillTime { get; set; } = 0.75f;

    /// <summary>The least value to which the bar fills.</summary>
    public float minimumFill { get; set; } = 0.05f;

    /// <summary>The animation that the last call of <see cref="StartProgress"/> has started.</summary>
    public Sequence? FillSequence { get; private set; }

    /// <summary>The marked points of the bar, from 0 to 1 in ascending order, and the actions to run there.</summary>
    public List<(float Point, Action Action)> actionAtProgressPointList { get; private set; } = [];

    /// <summary>The value at which the bar becomes slow until the next marked point; below 0 when it has no slow part.</summary>
    public float slowAtPoint { get; private set; } = -1;

    /// <summary>
    /// The filled share of the bar, from 0 to 1. A fill to <see cref="minimumFill"/> or less doesn't update it.
    /// </summary>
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

    /// <param name="targetValue">The value to which the bar fills, from 0 to 1.</param>
    /// <param name="onUpdate">Called with the share that is filled.</param>
    /// <param name="delay">The seconds before the bar starts to fill.</param>
    /// <param name="segmentFillTime">The seconds from one point to the next; 0 for the usual time.</param>
    /// <param name="onDone">Called when the bar has reached the value.</param>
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

    /// <summary>The width of the bar at a value.</summary>
    public float GetAnchoredPositionInProgress(float value) =>
        emptyWidth + Math.Clamp(value, 0, 1) * (fullWidth - emptyWidth);

    /// <summary>
    /// The distance from the last passed point to a value, counted in segments. The points must be evenly spread from 0 on.
    /// </summary>
    public float GetLastSegmentLength(float target, int filledSegments) =>
        actionAtProgressPointList.Count is > 0 and var count ? target * count - (filledSegments - 1) : 0;

    /// <summary>Removes all points, and empties the bar.</summary>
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
