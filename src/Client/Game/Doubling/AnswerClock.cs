namespace Kestrune.Client.Game;

/// <summary>
/// Shows how long a double can still be answered: first the time for the answer, then the reserve of the player who is asked. It
/// stands still while the game's clocks do.
/// </summary>
/// <param name="onEnd">Called when the reserve is used up, too.</param>
internal sealed class AnswerClock(ProgressBar bar, TextField text, Action onEnd)
{
    private Timer? _timer;

    /// <summary>Raised at the start and after each second, with the seconds that are left of the present time.</summary>
    public event Action<int>? Ticked;

    public void Start()
    {
        var (seconds, reserve) = Bg.C.doubler.answerTimeLeft;
        Count(seconds, reserve > 0 ? () => UseReserve(reserve) : End);
    }

    /// <returns>False if the clock wasn't running.</returns>
    public bool Stop() => Timer.Dispose(ref _timer);

    private void UseReserve(int seconds)
    {
        bar.progressBar.Get<Panel>()!.Painter = Bg.assets.content.Value<Painter>("bar-reserve");
        Count(seconds, End);
    }

    private void End()
    {
        text.text = "00:00";
        onEnd();
    }

    private void Count(int seconds, Action next)
    {
        Stop();
        _timer = new Timer(1, seconds, next, Show) { isHeld = () => Bg.M.game.isUntimed };
        _timer.onTick += () => bar.SetValue(1 - Math.Min(1, _timer?.progress ?? 1));
        _timer.Start();
        Show();
    }

    private void Show()
    {
        var seconds = _timer?.remainingCount ?? 0;
        text.text = Dates.Convert(seconds, Dates.TimerTextMode.MMSS);
        Ticked?.Invoke(seconds);
    }
}
