using System.Collections;

namespace Kestrune.Client.Features.Bingo;

/// <summary>The dial of a card, whose needle goes from left to right as lines are filled.</summary>
public sealed class BingoElevatorView : Component
{
    private const float _startAngle = 90;
    private const float _endAngle = -90;
    private const float textCountDuration = 1;
    private const float _dialRotateDuration = 1;

    [FromView]
    private readonly Template _scaleMark = null!;

    [FromView]
    private readonly Node _scaleMarks = null!,
        _dial = null!;

    [FromView]
    private readonly Label _progressText = null!;

    [FromView]
    private readonly Panel _elevatorFill = null!;

    private IProgressRequester _progress = null!;
    private int _previousBalance;
    private float _shown;

    public void Init(IProgressRequester progress)
    {
        _progress = progress;
        _dial.Get<Panel>()!.Painter = new NeedlePainter();
        BuildScale();
        _previousBalance = progress.balance;
        _progressText.Text = $"{progress.balance}/{progress.cap}";
        Show(progress.progression);
    }

    /// <summary>Moves the needle to the card's present progress.</summary>
    public IEnumerator UpdateView()
    {
        if (_progress.balance == _previousBalance)
            yield break;
        _progress.baseFeature.CountNumbers(
            _progressText,
            _previousBalance,
            _progress.balance,
            textCountDuration,
            "",
            $"/{_progress.cap}"
        );
        _previousBalance = _progress.balance;
        yield return Node.Tween()
            .Number(_shown, _progress.progression, _dialRotateDuration, value => Show((float)value), Ease.OutBack);
    }

    /// <summary>Creates the marks that divide the dial into as many parts as the card needs lines.</summary>
    private void BuildScale()
    {
        _scaleMarks.DestroyChildren();
        for (var i = 1; i < _progress.cap; i++)
            _scaleMark.Create(_scaleMarks).Rotation = RotationAt((float)i / _progress.cap);
    }

    private void Show(float value)
    {
        _shown = value;
        _dial.Rotation = RotationAt(value);
        _elevatorFill.Painter = new DialPainter { Value = Math.Clamp(value, 0, 1) };
    }

    /// <summary>The clockwise rotation of the needle in degrees, for a value from 0 (left) to 1 (right).</summary>
    private static float RotationAt(float value) => -(_startAngle + (_endAngle - _startAngle) * value);
}
