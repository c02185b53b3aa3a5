/*
 * Covers the screens around play on the boards: the question before leaving the exclusive stage,
 * the animated curtain for a change of board, and the introduction with the first rolls. The exit
 * window and the curtain act on calls from outside, and the window also closes itself when the
 * stage's state changes. The introduction starts when the lounge is ready: SnLFtueInitializer
 * creates the skin's node and hands the controller to the SnLFtueView in it, whose button leads to
 * controller.EndFtue. Without such a view, the initializer calls EndFtue at once.
 */
using System.Collections;

namespace Kestrune.Client.Features.Snakes;

/// <summary>Asks whether the player really wants to leave the exclusive stage.</summary>
public sealed class SnLExclusiveExitView : LoungeModule<BaseSnLController>, ISnlExclusiveExitView
{
    private const float _delayBeforePlayingPopupAppearanceSound = 0.1f;

    [FromView]
    private readonly Node _confirmationWindow = null!;

    [FromView]
    private readonly Button _confirmationWindowAcceptButton = null!,
        _confirmationWindowCancelButton = null!;

    public bool isWindowActive => _confirmationWindow.Active;

    public void OpenConfirmationWindow()
    {
        services.PlaySound(SnLLounge.SOUND_EXCLUSIVE_BACK_BUTTON);
        _confirmationWindow.Active = true;
        Node.Get<Animator>()!.Play("enter");
        Timer.Delay(
            _delayBeforePlayingPopupAppearanceSound,
            () => services.PlaySound(SnLLounge.SOUND_EXIT_POPUP_APPEAR)
        );
    }

    public void CloseConfirmationWindow() => _confirmationWindow.Active = false;

    protected override void OnModel()
    {
        CloseConfirmationWindow();
        // Accepting runs the cancel handler first, so both buttons make the same sound and the
        // window is closed before the controller leaves the stage.
        _confirmationWindowAcceptButton.OnClick.Add(() =>
        {
            OnConfirmationCancelClick();
            controller.CloseExclusiveStage();
        });
        _confirmationWindowCancelButton.OnClick.Add(OnConfirmationCancelClick);
        // The stage can change state without a click in this window, and a question left open
        // would then no longer fit.
        Listen(controller.onExclusiveStageStateChange, CloseConfirmationWindow);
    }

    private void OnConfirmationCancelClick()
    {
        services.PlaySound(SnLLounge.SOUND_EXIT_POPUP_BUTTON);
        CloseConfirmationWindow();
    }
}

/// <summary>The skin's curtain, behind which another board is laid out.</summary>
public sealed class SnlTransitionView : LoungeModule<BaseSnLController>, ITransitionHandler
{
    /// <summary>
    /// Null if there is no transition template, or no animator in it; the two idle methods then do
    /// nothing.
    /// </summary>
    private Animator? _anim;

    public IEnumerator EnterTierTransition() => Play("enterTierTransition");

    public IEnumerator FinishTierTransition() => Play("exitTierTransition");

    public void SetTierInsideIdle() => _anim?.Play("idleTierRegular");

    public IEnumerator EnterExclusiveTransition() => Play("enterExclusiveTransition");

    public IEnumerator FinishExclusiveTransition() => Play("exitExclusiveTransition");

    public void SetExclusiveInsideIdle() => _anim?.Play("idleEnterExclusive");

    public IEnumerator EnterRegularTransition() => Play("enterRegularTransition");

    public IEnumerator FinishRegularTransition() => Play("exitRegularTransition");

    protected override void OnModel()
    {
        _anim = controller.GetTransitionTemplate()?.Create(Node).Find<Animator>(includeInactive: true);
        if (_anim != null)
            _anim.KeepsState = true;
    }

    private IEnumerator Play(string state) => _anim.PlaySingleState(state);
}

/// <summary>
/// Shows the skin's introduction to a player who hasn't finished it in this plan. If the skin has none, the player just gets the
/// first rolls.
/// </summary>
public sealed class SnLFtueInitializer : LoungeModule<BaseSnLController>
{
    private Node? _ftueInstance;

    protected override void OnModel() => Listen(controller.onLoungeReady, TryCreateFtue);

    private void TryCreateFtue()
    {
        // If onLoungeReady comes again while an introduction exists, no second one is made. A
        // destroyed one is replaced as long as hasNewPlanFtue holds.
        if (controller.hasNewPlanFtue && _ftueInstance is not { IsDestroyed: false })
            CreateFtue();
    }

    private void CreateFtue()
    {
        _ftueInstance = controller.GetMainFTUETemplate()?.Create(Node);
        if (_ftueInstance?.Find<SnLFtueView>(includeInactive: true) is { } view)
        {
            view.SetModel(controller);
            return;
        }
        // Nothing could end an instance that has no SnLFtueView, so it is removed and the
        // introduction is ended here.
        _ftueInstance?.Destroy();
        QuillmarLogger.Error("No FTUE found auto completing ftue");
        controller.EndFtue();
    }
}

/// <summary>The introduction to snakes and ladders, which ends when the player takes the first rolls.</summary>
public sealed class SnLFtueView : Component, ILoungeGuide
{
    private const float _afterCollectClickBeforeCloseDuration = 0.2f;

    [FromView]
    private readonly Button _collectButton = null!;

    [FromView]
    private readonly Label _amountText = null!;

    public void SetModel(BaseSnLController controller)
    {
        _amountText.Text = $"{controller.ftueAwardedRegularRolls}";
        _collectButton.OnClick.Add(() =>
        {
            // A second click during the short wait would start End again and so call EndFtue
            // twice.
            _collectButton.Interactable = false;
            controller.baseFeature.PlaySound(SnLLounge.SOUND_BUTTON_CLICK_COLLECT);
            // The feature runs the routine, not this view, because End destroys the view's node
            // before its last step, EndFtue.
            controller.baseFeature.StartRoutine(End(controller));
        });
    }

    /// <summary>Takes the first rolls, as a click on the button does.</summary>
    public bool TryGoOn()
    {
        _collectButton.Click();
        return true;
    }

    /// <summary>
    /// Removes the introduction without calling EndFtue, so the first rolls are not taken by this.
    /// </summary>
    public void GiveWay() => Node.Destroy();

    private IEnumerator End(BaseSnLController controller)
    {
        yield return Wait.Seconds(_afterCollectClickBeforeCloseDuration);
        Node.Destroy();
        controller.EndFtue();
    }
}
