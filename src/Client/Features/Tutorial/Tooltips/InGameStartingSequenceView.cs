namespace Kestrune.Client.Features.Tutorial;

/// <summary>
/// Explains the game before the first roll, picture by picture. The button on the last picture rolls the dice that decide who
/// begins.
/// </summary>
public sealed class InGameStartingSequenceView : BgViewBehaviour
{
    private const double SPAM_PROTECTION_TIMER = 0.5;

    [FromView]
    private readonly Node _screens = null!;

    [FromView]
    private readonly Node _pressToContinue = null!;

    [FromView]
    private readonly Button _startGameBtn = null!;

    /// <summary>A button for testers, which skips the pictures.</summary>
    [FromView]
    private readonly Button _skipQaBtn = null!;

    /// <summary>A hand that points at the button that rolls the dice.</summary>
    [FromView]
    private readonly Node _hint = null!;

    private Action _onSequenceEnd = null!;
    private int _currentStep;
    private double _lastStep;

    /// <summary>Whether the view reports each picture that the player sees, and the click that rolls the dice.</summary>
    public bool reports { get; set; }

    /// <summary>The seconds after which the next picture comes by itself; 0 for never.</summary>
    public float stepWaitDuration { get; set; }

    private int maxSteps => _screens.Children.Count - 1;

    private static SchoolingController Schooling => Bg.C.schooling;

    /// <summary>Creates the view. If that fails, the error is reported, and null returned.</summary>
    public static InGameStartingSequenceView? Create(SceneObjectRef template, Action onSequenceEnd)
    {
        try
        {
            var view = template.Instantiate<InGameStartingSequenceView>(Bg.V.game!.tutorialLayer);
            view._onSequenceEnd = onSequenceEnd;
            return view;
        }
        catch (Exception error)
        {
            Bg.ReportError($"{template.path} create failed with exception {error}");
            return null;
        }
    }

    /// <summary>Lets the dice decide who begins.</summary>
    /// <param name="then">Called when the dice of the first turn lie on the board.</param>
    public static void StartRoll(Action then)
    {
        var (view, game) = (Bg.V.game!, Bg.M.game);
        // The dice that the roll shows may still be on their way from the server.
        FrameHooks.WaitWhile(() => !view.IsDestroyed && game.dices.Count == 0, Roll);

        void Roll()
        {
            if (view.IsDestroyed)
                return;
            // After a restart of the program, only the last of these throws is known. The player begins every lesson.
            if (game.fullDiceArr.Count == 0)
                game.fullDiceArr.Add([.. game.dices.OrderDescending()]);
            view.footer.SetResignInteractable(false);
            view.board.SetInteractable(false);
            view.dice.Hide();
            view.dice.Node.Alpha = 1;
            view.firstTurn.SetStartTurnCompleteCallback(OnDiceRollEnd);
            view.firstTurn.StartRoll();
        }

        void OnDiceRollEnd()
        {
            if (view.IsDestroyed)
                return;
            view.dice.ShowImmediately();
            view.footer.SetResignInteractable(true);
            view.board.SetInteractable(game.isPlayersTurn && game.HasValidMoves());
            then();
        }
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        // The first turn has begun behind this view, and its dice would be seen before they are rolled.
        Bg.V.game!.dice.Node.Alpha = 0;
        // The clock mustn't hurry a player who reads.
        ShowClock(false);
        _startGameBtn.SetTextMapping(ButtonsView.TEXT_KEY_ROLL_BUTTON);
        listeners.Add(_startGameBtn.OnClick, OnComplete);
        listeners.Add(_skipQaBtn.OnClick, OnComplete);
        _skipQaBtn.Node.Active = BgConsts.IsQA;
        listeners.Register(
            OnStageClick,
            () => AppTools.onStageClick += OnStageClick,
            () => AppTools.onStageClick -= OnStageClick
        );
        Show(0);
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        ShowClock(true);
    }

    /// <summary>
    /// Shows or hides the clock by its opacity, so that a lesson that is played without a clock doesn't get one afterwards.
    /// </summary>
    private static void ShowClock(bool isShown)
    {
        if (Bg.V.game is { } view)
            view.headerBar.playerTimer.horizontalTimer.Node.Alpha = isShown ? 1 : 0;
    }

    private void OnStageClick()
    {
        var now = Scene.Clock.Time;
        if (_currentStep == maxSteps || now - _lastStep < SPAM_PROTECTION_TIMER || Bg.C.popups.activePopup != null)
            return;
        if (Bg.V.game!.footer.IsOpenInLessons(Scene.System<Pointer>().Position))
            return;
        Show(_currentStep + 1);
    }

    private void Show(int step)
    {
        (_currentStep, _lastStep) = (step, Scene.Clock.Time);
        for (var i = 0; i <= maxSteps; i++)
            _screens.Children[i].Active = i == step;
        _startGameBtn.Node.Active = _hint.Active = step == maxSteps;
        _pressToContinue.Active = step < maxSteps;
        Schooling.baseFeature.PlaySound(SchoolingLounge.SOUND_SEQUENCE_GENERAL_TOOLTIP_APPEAR);
        if (reports)
            Schooling.ReportFirstGameStartingSequenceMessage(step + 1);
        if (stepWaitDuration > 0 && step < maxSteps)
            Timer.Delay(stepWaitDuration, () => Show(step + 1), () => !isDisplayed || _currentStep != step);
    }

    private void OnComplete()
    {
        if (reports)
            Schooling.ReportSchoolingBaseEvent(BgTrackedEvent.Schooling_clicked_roll_first_time_game_1);
        Node.Active = false;
        StartRoll(_onSequenceEnd);
    }
}
