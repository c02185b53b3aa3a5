namespace Kestrune.Client.Game;

/// <summary>
/// A player's clocks: that of the turn, and then the reserve, which lasts for the whole game. They only show what the
/// server counts.
/// </summary>
public class TimerView : BgViewBehaviour
{
    private const float Ticks = 180;

    /// <summary>The longest turn, in seconds, for which a clock is shown.</summary>
    private const int LongestShown = 600;

    /// <summary>The seconds that were in reserve when its clock was last started.</summary>
    private int _reserveAtStart;
    private Timer? _turnTimer;
    private Timer? _globalTimer;

    /// <summary>
    /// Whether the connection is lost. The reserve then follows the turn's time by itself, since the server can't say when.
    /// </summary>
    public bool isOffline { get; set; }

    public event Action? onTurnTimerStart;

    public event Action? onGlobalTimerStart;

    [FromView]
    private readonly HorizontalTimerView _horizontalTimer = null!;
    public HorizontalTimerView horizontalTimer => _horizontalTimer;

    [FromView]
    private readonly RadialProgressBar _radialTimer = null!;
    public RadialProgressBar radialTimer => _radialTimer;

    /// <summary>
    /// The number of steps in which a full clock runs down: one a second in lessons with long turns, otherwise 180.
    /// </summary>
    public float TURN_TIMER_FRAME_COUNT =>
        Bg.C.game.IsTutorial() && game.turnTimerDelay > Ticks ? game.turnTimerDelay : Ticks;

    private static GameModel game => Bg.M.game;

    private static int TurnTime => Math.Max(1, game.turnTimerDelay);

    private static int Reserve => Math.Max(1, game.globalTimeTotal);

    public void StartTurnTimer()
    {
        Restart();
        var share = game.turnTimeLeft > 0 ? (float)game.turnTimeLeft / TurnTime : 1;
        _turnTimer = StartTicking(TurnTime, share, UpdateTurn, EndTurnTime);
        horizontalTimer.Restart();
        if (TurnTime <= LongestShown)
            horizontalTimer.Show();
        onTurnTimerStart?.Invoke();
    }

    public void StartGlobalTimer()
    {
        Restart();
        _reserveAtStart = Math.Max(game.globalTimeLeft, 0);
        if (_reserveAtStart > 0)
            _globalTimer = StartTicking(Reserve, (float)_reserveAtStart / Reserve, UpdateGlobal, UpdateGlobal);
        radialTimer.SetGlobal(true);
        UpdateGlobal();
        horizontalTimer.Hide();
        onGlobalTimerStart?.Invoke();
    }

    public void StopTimers()
    {
        Timer.Dispose(ref _turnTimer);
        Timer.Dispose(ref _globalTimer);
        radialTimer.Clear();
        horizontalTimer.Hide();
    }

    public void Pause()
    {
        PauseTurnTimer();
        PauseGlobalTimer();
    }

    public void Resume()
    {
        if (_turnTimer != null)
            ResumeTurnTimer();
        else
            ResumeGlobalTimer();
    }

    public void PauseTurnTimer() => _turnTimer?.Stop();

    public void ResumeTurnTimer() => _turnTimer?.Start();

    public void PauseGlobalTimer() => _globalTimer?.Stop();

    public void ResumeGlobalTimer()
    {
        if (_globalTimer is { isRunning: false })
            StartGlobalTimer();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        StopTimers();
    }

    private int TurnSeconds
    {
        get
        {
            var start = game.turnTimeLeft >= 1 ? game.turnTimeLeft : TurnTime;
            return (int)Math.Max(start - TurnTime / TURN_TIMER_FRAME_COUNT * (_turnTimer?.currentCount ?? 0), 0);
        }
    }

    private int GlobalSeconds =>
        (int)Math.Max(_reserveAtStart - Reserve / TURN_TIMER_FRAME_COUNT * (_globalTimer?.currentCount ?? 0), 0);

    private Timer StartTicking(int period, float share, Action update, Action end)
    {
        var ticks = TURN_TIMER_FRAME_COUNT;
        return new Timer(period / ticks, Math.Max(1, (int)(ticks * share)), end, update)
        {
            isHeld = () => game.isUntimed,
            keepsRest = true,
        }.Start();
    }

    private void Restart()
    {
        Timer.Dispose(ref _turnTimer);
        Timer.Dispose(ref _globalTimer);
        radialTimer.Clear();
        radialTimer.SetGlobal(false);
    }

    private void UpdateTurn() =>
        horizontalTimer.SetTime(TurnSeconds, (_turnTimer?.remainingCount ?? 0) / TURN_TIMER_FRAME_COUNT);

    private void EndTurnTime()
    {
        UpdateTurn();
        if (isOffline)
            StartGlobalTimer();
    }

    private void UpdateGlobal()
    {
        game.SetReserve(GlobalSeconds);
        radialTimer.UpdateTimerText(GlobalSeconds);
        var passed = (_globalTimer?.currentCount ?? 0) / TURN_TIMER_FRAME_COUNT;
        radialTimer.SetProgress(1 - (float)_reserveAtStart / Reserve + passed);
    }
}
