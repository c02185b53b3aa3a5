/*
 * Ends a lesson in one of two forms, chosen by the result that Create stores before Init reads it.
 * Init sets the texts, the quit button and the progress bar from the state of the tutorial
 * controller, and OnAdded connects the buttons and plays the sound and confetti. The next button
 * goes on after a win and repeats the stage after a loss. The other button leads to the lobby,
 * skips the tutorial at once or asks first.
 */
namespace Kestrune.Client.Features.Tutorial;

/// <summary>Shows the end of a lesson: the player's progress, and a button to go on or to try again.</summary>
public sealed class SchoolingEndGameSummaryPopup : BgPopupBase
{
    private const float FillDelay = 0.5f;

    [FromView]
    private readonly Node _winContainer = null!;

    [FromView]
    private readonly Node _loseContainer = null!;

    [FromView]
    private readonly TextField _loseText = null!;

    [FromView]
    private readonly Node _progressAnimators = null!;

    [FromView]
    private readonly TextField _brennicGiftText = null!;

    [FromView]
    private readonly Emitter _confetti = null!;

    [FromView]
    private readonly Button _nextBtn = null!;

    [FromView]
    private readonly Button _quitTutorialBtn = null!;

    [FromView]
    private readonly SchoolingQuitTutorialView _schoolingQuitTutorialView = null!;

    /// <summary>
    /// Init, OnAdded and both click handlers branch on this, so it must be set before the popup is
    /// initialised.
    /// </summary>
    private bool _won;

    public SchoolingEndGameSummaryPopup()
    {
        popupGroup = BgPopupGroup.Game;
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    private static SchoolingController Schooling => Bg.C.schooling;

    public static BgPopupBase Create(bool win)
    {
        var popup = Bg.assets.templates.schoolingEndGameSummary.Instantiate<SchoolingEndGameSummaryPopup>();
        popup._won = win;
        return popup;
    }

    /// <summary>Does nothing, since the player has to choose how the tutorial goes on.</summary>
    public override void OnBackButtonClick() { }

    protected override void Init()
    {
        base.Init();
        _winContainer.Active = _won;
        _loseContainer.Active = !_won;
        // An empty reason selects the text that has no place for one.
        var reason = SummaryReason.Explain(Bg.M.game.looseType, hasWon: false);
        _loseText.SetTextMapping(
            reason == "" ? "schooling end game summary popup lose" : "schooling end game summary popup lose why",
            reason
        );
        _nextBtn.SetTextMapping(
            _won
                ? SchoolingLounge.TEXT_KEY_END_GAME_SUMMARY_POPUP_NEXT_BTN
                : "schooling end game summary popup again btn"
        );
        // The order matters: a player who can repeat lessons gets that text even if the tutorial
        // is complete too.
        _brennicGiftText.SetTextMapping(
            Schooling.canRepeatLessons ? "schooling again won"
            : Schooling.tutorialComplete ? "schooling end game summary popup gift waits"
            : SchoolingLounge.TEXT_KEY_END_GAME_SUMMARY_POPUP_BRENNIC_GIFT
        );
        _quitTutorialBtn.SetTextMapping(SchoolingLounge.TEXT_KEY_END_GAME_SUMMARY_POPUP_QUIT_TUTORIAL);
        // Quitting is offered only while the tutorial is incomplete, and not after a win by a
        // player who can repeat lessons.
        _quitTutorialBtn.Node.Active = !Schooling.tutorialComplete && !(_won && Schooling.canRepeatLessons);
        _schoolingQuitTutorialView.Init(
            () => Schooling.OnClickSkipTutorial(true),
            _won ? _winContainer : _loseContainer
        );
        UpdateProgressBar();
    }

    /// <summary>Does nothing, since this popup has a sound of its own.</summary>
    protected override void PlaySound() { }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_nextBtn.OnClick, OnClickBtnNext);
        listeners.Add(_quitTutorialBtn.OnClick, OnClickQuit);
        // The listeners are added each time, but the sound and the confetti belong to the first
        // time only.
        if (!isFirstTimeAdded)
            return;
        Bg.C.sound.PlaySfx(_won ? "WIN" : "LOSE");
        if (_won)
            _confetti.Play();
    }

    protected override void OnExitAnimationStart()
    {
        base.OnExitAnimationStart();
        Bg.C.cometEffects.controller.DesroyAllEffects();
    }

    /// <summary>Shows the stages, and fills the one that was just won.</summary>
    private void UpdateProgressBar()
    {
        // The index of the stage marked as current; those before it are done. After a win it is
        // one less than the tier order, unless the tutorial is complete: order 3 gives 2, so
        // stages 0 and 1 are done and 2 fills. After a loss at order 2 it is 2, and that stage
        // stays unfilled. With repeatable lessons it equals the number of stages, so all are done
        // and none fills.
        var filling = Schooling.canRepeatLessons
            ? _progressAnimators.Children.Count
            : Schooling.currentTierOrder + (Schooling.tutorialComplete ? 1 : 0) - (_won ? 1 : 0);
        for (var i = 0; i < _progressAnimators.Children.Count; i++)
        {
            var done = _progressAnimators.Children[i].Child("done")!;
            _progressAnimators.Children[i].Child("now")!.Active = i == filling;
            done.Active = i < filling;
            // The stage is still shown as not done until the delay has passed, so that the player
            // sees it fill.
            if (i == filling && _won)
                Timer.Delay(FillDelay, () => Fill(done), () => done.IsDestroyed);
        }
    }

    private static void Fill(Node done)
    {
        done.Active = true;
        done.Tween().Scale(1, 0.4, Ease.OutBack, from: 0);
        Schooling.baseFeature.PlaySound(SchoolingLounge.SOUND_STEP_PROGRESS);
    }

    /// <summary>
    /// Repeatable lessons come first and lead to the lobby without a question. Otherwise only a
    /// player who lost by resigning skips at once; the rest see the quit view, whose action makes
    /// the same call.
    /// </summary>
    private void OnClickQuit()
    {
        if (Schooling.canRepeatLessons)
        {
            Close();
            Bg.V.ShowLobby();
        }
        else if (!_won && Bg.M.game.looseType == EndGameCommand.LOSS_TYPE_QUIT)
        {
            // A player who has resigned was asked then.
            _quitTutorialBtn.LockForAWhile();
            Schooling.OnClickSkipTutorial(true);
        }
        else
            _schoolingQuitTutorialView.Show();
    }

    private void OnClickBtnNext()
    {
        Bg.Report($"{GetType().Name} {nameof(OnClickBtnNext)} won:{_won}");
        // Both buttons are locked, so that a quick second click can't start another way on. After
        // a loss the popup isn't closed here, which makes the lock matter most then.
        _nextBtn.LockForAWhile();
        _quitTutorialBtn.LockForAWhile();
        if (_won)
        {
            Close();
            Schooling.OnClickGameEndContinueToNextStage();
        }
        else
            Schooling.OnClickGameEndRepeatStage();
    }
}
