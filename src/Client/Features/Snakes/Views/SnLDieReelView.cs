using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Snakes;

/// <summary>
/// A reel with the faces of a die, which runs to the left and stops at one of them. A face that has run out of sight comes back
/// on the right.
/// </summary>
public class SnLDieReelView : Component
{
    private const float _stepXSize = 96;
    private const double _firstStepDuration = 0.2;
    private const double _stepDuration = 0.06;
    private const double _lastStepDuration = 0.2;
    private const int _minSpins = 12;
    private const int _maxSpins = 16;

    /// <summary>The index, from the left, of the face that is read when the reel has stopped.</summary>
    private const int ReadSlot = 1;

    private static readonly Ease _lastStepEase = Ease.Bezier(0.2f, 1.25f, 0.35f, 1);

    private readonly List<Node> _order = [];

    [FromView]
    private readonly Node _slotsContainer = null!;

    private Node[] _slots = [];
    private bool _canFinishSpin = true;

    /// <summary>Raised when the reel has stopped.</summary>
    public Signal onSpinEnd { get; } = new();

    private float StoppedX => Node.Width / 2 - (ReadSlot + 0.5f) * _stepXSize;

    /// <param name="endIndex">The index of the face at which the reel stops, one less than its number.</param>
    /// <param name="canEnd">
    /// Whether the reel may stop by itself; otherwise it runs on at least until <see cref="AllowSpinToEnd"/> is called.
    /// </param>
    public void StartSpin(int endIndex, bool canEnd)
    {
        _canFinishSpin = canEnd;
        StopRoutines();
        Run(Spin(_slots[endIndex]));
    }

    public void AllowSpinToEnd() => _canFinishSpin = true;

    protected override void OnCreate()
    {
        _slots = [.. _slotsContainer.Children];
        _order.AddRange([_slots[^1], .. _slots[..^1]]);
        Lay(StoppedX);
    }

    protected virtual void DoFirstSpin() { }

    protected virtual void OnSlowDownEnabled() { }

    private IEnumerator Spin(Node end)
    {
        var target = Random.Shared.Next(_minSpins, _maxSpins);
        var isSlowingDown = false;
        DoFirstSpin();
        // A stopped reel is half a step away from where steps begin.
        var start = StoppedX + _stepXSize / 2;
        yield return Slide(StoppedX, start - 2 * _stepXSize, _firstStepDuration, Ease.InQuad);
        GoRound(2);
        for (var steps = 2; ; steps++)
        {
            var away = _order.IndexOf(end) - ReadSlot;
            if (!isSlowingDown && _canFinishSpin && away is 0 or 1 && steps + away >= target)
            {
                isSlowingDown = true;
                OnSlowDownEnabled();
            }
            if (away == 0 && _canFinishSpin && steps >= target)
                break;
            yield return Slide(start, start - _stepXSize, _stepDuration, Ease.Linear);
            GoRound(1);
        }
        yield return Slide(start, StoppedX, _lastStepDuration, _lastStepEase);
        onSpinEnd.Raise();
    }

    private Tween Slide(float from, float to, double seconds, Ease ease) =>
        this.Tween().Number(from, to, seconds, x => Lay((float)x), ease);

    private void GoRound(int faces)
    {
        _order.AddRange(_order[..faces]);
        _order.RemoveRange(0, faces);
    }

    private void Lay(float start)
    {
        for (var place = 0; place < _order.Count; place++)
            _order[place].LocalPosition = new SKPoint(start + (place + 0.5f) * _stepXSize, Node.Height / 2);
    }
}

/// <summary>The reel of the exclusive stage, which blurs while it runs.</summary>
public sealed class SnLDieReelExclusiveView : SnLDieReelView
{
    private const float _blurMaxValue = 4;
    private const double _startDuration = 0.25;
    private const double _endDuration = 0.25;

    [FromView]
    private readonly Still _blurImage = null!;

    protected override void DoFirstSpin() => Blur(0, _blurMaxValue, _startDuration);

    protected override void OnSlowDownEnabled() => Blur(_blurMaxValue, 0, _endDuration);

    private void Blur(float from, float to, double seconds)
    {
        _blurImage.Enabled = true;
        this.Tween()
            .Number(from, to, seconds, radius => _blurImage.Blur = (float)radius)
            .OnDone(() => _blurImage.Enabled = to > 0);
    }
}
