using System.Collections;

namespace Kestrune.Client.Common;

/// <summary>Counts the balance in a label from one amount to another, and lets the label pulse a few times at the end.</summary>
public sealed class BalanceRoller : Component
{
    /// <summary>The steps per second with which the count looks smooth.</summary>
    private const int FrameRate = 60;

    private Routine? _roll;
    private long _targetBalance;
    private float _baseScale = 1;

    /// <summary>The text before every amount.</summary>
    public string prefix { get; set; } = "";

    /// <summary>Whether the count is smooth. If not, it has visible steps, and the label pulses with each.</summary>
    public bool everyFrame { get; set; } = true;

    /// <summary>The seconds between two visible steps of the count.</summary>
    public float updateRate { get; set; } = 0.1f;

    public float updatePunchDuration { get; set; } = 0.05f;

    /// <summary>How much the label grows with each visible step of the count, as a share of its size.</summary>
    public float updatePunchScale { get; set; } = 0.05f;

    /// <summary>Whether the amount has a coin beside it.</summary>
    public bool useFormattingWithCoin { get; set; } = true;

    public int coinIndex { get; set; }

    /// <summary>Whether there is a space between the coin and the amount.</summary>
    public bool addSpace { get; set; }

    /// <summary>Half the seconds that a pulse at the end of a count takes.</summary>
    public float punchInterval { get; set; } = 0.35f;

    public float punchScale { get; set; } = 1.1f;

    public int numOfPunches { get; set; } = 2;

    /// <summary>The pulses at the end of the last count.</summary>
    public Sequence? Sequence { get; private set; }

    /// <summary>Called when a count and its pulses are over. <see cref="Skip"/> also calls this if its argument says so.</summary>
    public Action? OnDone { get; set; }

    private Label? _balanceText => field ??= Node.Find<Label>(includeInactive: true);

    public void RollBalance(long currentBalance, long targetBalance, float totalTime, float delay = 0)
    {
        _roll?.Stop();
        _targetBalance = targetBalance;
        if (IsLive)
            _roll = Run(Roll(currentBalance, totalTime, delay));
        else
            UpdateText(targetBalance);
    }

    /// <summary>Shows the final amount at once.</summary>
    public void Skip(bool doOnDone)
    {
        Finish();
        if (doOnDone)
            OnDone?.Invoke();
    }

    public void UpdateText(long targetValue) =>
        _balanceText?.Text =
            prefix
            + (
                useFormattingWithCoin
                    ? FormatUtilsExtension.FormatBalanceWithCoinSprite(
                        targetValue,
                        coinIndex,
                        addSpace,
                        toTheLeft: true
                    )
                    : Currency.Long(targetValue)
            );

    protected override void OnCreate()
    {
        if (_balanceText == null)
            QuillmarLogger.Error($"{Node.GetFullPathInScene()} has no text in which a balance could roll.");
        else
            _baseScale = _balanceText.Node.Scale.X;
    }

    /// <summary>Shows the final amount when the label is hidden, so that it never comes back with an amount in between.</summary>
    protected override void OnDisable()
    {
        if (_roll != null)
            Finish();
    }

    private void Finish()
    {
        _roll?.Stop();
        UpdateText(_targetBalance);
        _balanceText?.Node.SetScale(_baseScale);
    }

    private IEnumerator Roll(long from, float totalTime, float delay)
    {
        if (delay > 0)
            yield return Wait.Seconds(delay);
        yield return everyFrame ? RollSmoothly(from, totalTime) : RollInSteps(from, totalTime);
        UpdateText(_targetBalance);
        Beat();
    }

    /// <summary>Counts by the clock and not by frames, so that the count takes equally long on every display.</summary>
    private IEnumerator RollSmoothly(long from, float totalTime)
    {
        var way = _targetBalance - from;
        var steps = (long)Math.Round(totalTime * FrameRate);
        // The final amount would otherwise be shown twice.
        if (steps > 0 && way % steps == 0)
            steps++;
        for (double shown = 1; shown <= steps; shown += Scene.Clock.Delta * FrameRate)
        {
            UpdateText(from + way / steps * (long)Math.Round(shown));
            yield return null;
        }
    }

    private IEnumerator RollInSteps(long from, float totalTime)
    {
        var steps = Math.Max(1, (long)Math.Round(totalTime / updateRate));
        for (var step = 1; step <= steps; step++)
        {
            UpdateText(from + (_targetBalance - from) / steps * step);
            _balanceText?.Node.Tween().PunchScale(_baseScale * updatePunchScale, updatePunchDuration, swings: 1);
            yield return Wait.Seconds(updateRate);
        }
    }

    private void Beat()
    {
        if (numOfPunches < 1 || _balanceText is not { } text)
        {
            _balanceText?.Node.SetScale(_baseScale);
            OnDone?.Invoke();
            return;
        }
        Sequence = this.Tween().Sequence();
        for (var i = 0; i < numOfPunches; i++)
            Sequence
                .Append(text.Node.Tween().Scale(_baseScale * punchScale, punchInterval))
                .Append(text.Node.Tween().Scale(_baseScale, punchInterval));
        Sequence.Eased(Ease.InOutSine).OnDone(() => OnDone?.Invoke());
    }
}
