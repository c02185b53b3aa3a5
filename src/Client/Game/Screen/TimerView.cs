namespace Kestrune.Client.Game;

/// <summary>
/// A player's clocks: that of the turn, and then the reserve, which lasts for the whole game. They only show what the
/// server counts.
/// </summary>
public class TimerView : BgViewBehaviour
{
    private const float Ticks = 180;
    private const double NotFrozen = -1;

    /// <summary>The longest turn, in seconds, for which a clock is shown.</summary>
    private const int LongestShown = 600;

    private double _deactivateTime = NotFrozen;

    /// <summary>The seconds that were in reserve when its clock was last started.</summary>
    private int _reserveAtStart;
    private Timer? _turnTimer;
    private Timer? _globalTimer;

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

    private static double Now => Scene.Current.Clock.RealTime;

    private static int TurnTime => Math.Max(1, game.turnTimerDelay);

    private static int Reserve => Math.Max(1, game.globalTimeTotal);

    public void StartTurnTimer()
    {
        Restart();
        var share = game.turnTimeLeft > 0 ? (float)game.turnTimeLeft / TurnTime : 1;
        _turnTimer = StartTicking(TurnTime, share, UpdateTurn);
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
            _globalTimer = StartTicking(Reserve, (float)_reserveAtStart / Reserve, UpdateGlobal);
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

    /// <param name="isDeactivate">Whether the connection is lost. The time until the clock resumes is then taken off.</param>
    public void Pause(bool isDeactivate)
    {
        PauseTurnTimer(isDeactivate);
        PauseGlobalTimer(isDeactivate);
    }

    public void Resume()
    {
        if (_turnTimer != null)
            ResumeTurnTimer();
        else
            ResumeGlobalTimer();
    }

    public void PauseTurnTimer(bool isDeactivate)
    {
        if (_turnTimer is not { isRunning: true })
            return;
        if (isDeactivate)
            game.turnTimeLeft = TurnSeconds;
        Freeze(_turnTimer, isDeactivate);
    }

    public void ResumeTurnTimer()
    {
        if (_deactivateTime <= 0)
        {
            _turnTimer?.Start();
            return;
        }
        game.turnTimeLeft = (int)(_deactivateTime - Now + game.turnTimeLeft);
        _deactivateTime = NotFrozen;
        // The turn's time was over before the connection came back.
        if (game.turnTimeLeft < 1)
            StartGlobalTimer();
        else
            StartTurnTimer();
    }

    public void PauseGlobalTimer(bool isDeactivate)
    {
        if (_globalTimer is { isRunning: true })
            Freeze(_globalTimer, isDeactivate);
    }

    public void ResumeGlobalTimer()
    {
        if (_globalTimer is not { isRunning: false })
            return;
        if (_deactivateTime > 0)
            game.globalTimeLeft = (int)(_deactivateTime - Now + game.globalTimeLeft);
        StartGlobalTimer();
    }

    public void SetDeactivateTime(float time) => _deactivateTime = time;

    protected override void OnAdded()
    {
        base.OnAdded();
        _deactivateTime = NotFrozen;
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

    private Timer StartTicking(int period, float share, Action update)
    {
        var ticks = TURN_TIMER_FRAME_COUNT;
        return new Timer(period / ticks, Math.Max(1, (int)(ticks * share)), update, update)
        {
            isHeld = () => game.isUntimed,
        }.Start();
    }

    private void Restart()
    {
        _deactivateTime = NotFrozen;
        Timer.Dispose(ref _turnTimer);
        Timer.Dispose(ref _globalTimer);
        radialTimer.Clear();
        radialTimer.SetGlobal(false);
    }

    private void Freeze(Timer timer, bool isDeactivate)
    {
        _deactivateTime = isDeactivate ? Now : NotFrozen;
        timer.Stop();
    }

    private void UpdateTurn() =>
        horizontalTimer.SetTime(TurnSeconds, (_turnTimer?.remainingCount ?? 0) / TURN_TIMER_FRAME_COUNT);

    private void UpdateGlobal()
    {
        game.SetReserve(GlobalSeconds);
        radialTimer.UpdateTimerText(GlobalSeconds);
        var passed = (_globalTimer?.currentCount ?? 0) / TURN_TIMER_FRAME_COUNT;
        radialTimer.SetProgress(1 - (float)_reserveAtStart / Reserve + passed);
    }
}
