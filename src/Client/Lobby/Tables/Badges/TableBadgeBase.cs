using SkiaSharp;

namespace Kestrune.Client.Lobby;

/// <summary>Base of the badges on a table. A badge shows its messages in turn, and may vanish after a set time.</summary>
public abstract class TableBadgeBase : BgViewBehaviour
{
    /// <summary>The node with a child for each message of the badge.</summary>
    [FromView]
    private readonly Node _animContainer = null!;

    private readonly FeatureTimer _timer = new();
    private Sequence? _turn;

    protected TableBadgeBase()
    {
        _timer.onPlanTimerUpdate.Add(_ => OnTimerUpdate());
        _timer.onPlanTimerEnd.Add(OnTimerComplete);
    }

    /// <summary>Raised when the promotion or contest that the badge announces is over.</summary>
    public Signal<TableBadgeBase> onBadgeTimerComplete { get; } = new();

    protected Node animContainer => _animContainer;

    /// <summary>The text with the badge's remaining time; null in a badge without one.</summary>
    protected TextField? _timerTxt { get; set; }

    public abstract int GetBadgeSecondsLeft();

    public string GetTimerText() => Dates.ConvertToHHMMSS(Math.Max(0, GetBadgeSecondsLeft()));

    /// <summary>Lets the badge's animation and clock run, or stops them while nobody can see the badge.</summary>
    public void ToggleBadgeAnimationPauseState(bool play)
    {
        if (!play)
        {
            _turn?.Pause();
            StopTimer();
            return;
        }
        _turn?.Resume();
        // The badge's time may have ended while nobody saw it.
        if (_timerTxt != null && GetBadgeSecondsLeft() <= 0)
            OnTimerComplete();
        else
            StartTimer();
    }

    /// <summary>The seconds in which a message slides into the badge, or out of it.</summary>
    protected abstract float GetAnimDuration();

    /// <summary>The seconds for which a message stays in the badge.</summary>
    protected abstract float GetHoldDuration();

    protected virtual void HandleTimerComplete() { }

    protected void StartBadgeAnimation()
    {
        foreach (var layer in _animContainer.Children)
            layer.Active = false;
        Animate(0, isFirst: true);
        StartTimer();
    }

    protected void StopBadgeAnimation()
    {
        _turn?.Kill();
        _turn = null;
        StopTimer();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        StopBadgeAnimation();
    }

    /// <summary>Shows one of the badge's messages, and after it the next one.</summary>
    /// <param name="index">The number of the message.</param>
    /// <param name="isFirst">
    /// Whether the badge has just appeared. Its message then stands there at once, since the badge would be empty while it slides in.
    /// </param>
    private void Animate(int index, bool isFirst = false)
    {
        var layers = _animContainer.Children;
        if (layers.Count == 0)
            return;
        var layer = layers[index];
        layer.Active = true;
        // Each message is as wide as the badge, so it is out of sight when it has moved by that width. It is fastest there, since the
        // badge would otherwise look empty between two messages.
        var width = _animContainer.Width;
        layer.Shift = new SKPoint(isFirst ? 0 : width, 0);
        if (layers.Count == 1)
            return;
        _turn = this.Tween().Sequence();
        if (!isFirst)
            _turn.Append(Slide(width, 0, Ease.OutCubic));
        _turn.Wait(GetHoldDuration()).Call(MakeRoom);

        void MakeRoom()
        {
            _turn = this.Tween().Sequence();
            // The messages rest while the player uses another program.
            if (!Scene.IsWatched)
                _turn.Wait(GetHoldDuration()).Call(MakeRoom);
            else
                _turn
                    .Append(Slide(0, -width, Ease.InCubic))
                    .Call(() =>
                    {
                        layer.Active = false;
                        Animate((index + 1) % layers.Count);
                    });
        }

        Tween Slide(float from, float to, Ease ease) =>
            this.Tween().Number(from, to, GetAnimDuration(), x => layer.Shift = new SKPoint((float)x, 0), ease);
    }

    private void StartTimer()
    {
        if (!_timer.isRunning)
            _timer.StartTimerByDuration(GetBadgeSecondsLeft());
    }

    private void StopTimer() => _timer.RemoveTimer();

    private void OnTimerUpdate()
    {
        if (_timerTxt != null)
            _timerTxt.text = GetTimerText();
    }

    private void OnTimerComplete()
    {
        OnTimerUpdate();
        HandleTimerComplete();
        onBadgeTimerComplete.Raise(this);
    }
}
