/*
 * Runs the prison panel of the dice board. EnterPrisonRoutine or a controller signal shows the
 * panel, and Fill copies the price, the required roll, the gem balance and the remaining time into
 * it. Leaving by roll, by payment, by a price that fell to zero or by the timer ends in Exit,
 * which plays the farewell and clears the state. Fill sets _wasInPrison and Exit clears it, so a
 * farewell only plays after a Fill. While _isInExitRoutine is set, UpdateView leaves the panel
 * alone.
 */
using System.Collections;
using System.Globalization;
using Kestrune.Client.Game.Art;

namespace Kestrune.Client.Features.DiceBoard;

/// <summary>
/// Shows how the player can leave the prison: roll the right number, roll until leaving is free, pay, watch a video, or wait.
/// </summary>
public sealed class MonopolyPrisonView : LoungeModule<BaseMonopolyController>, IPrison
{
    /// <summary>The key of the value that tells whether the player was shown how to leave the prison.</summary>
    public const string FTUE_PRISON = "monopoly ftue prison";

    private const float _zoomTransitionDuration = 0.75f;
    private const float _centerTransitionDuration = 0.75f;
    private const float _returnToNormalTransitionDuration = 0.75f;
    private const float _priceReductionWaitWhenLeavingPrison = 0.75f;
    private const float DropTime = 1.1f;

    [FromView]
    private readonly Node _container = null!,
        _normalView = null!,
        _freeView = null!;

    [FromView]
    private readonly Panel _prisonDie = null!;

    [FromView]
    private readonly Label _rollToBreakFree = null!,
        _timerText = null!,
        _gemBalanceText = null!,
        _gemCostText = null!,
        _reducedCostText = null!,
        _freeMessageText = null!;

    [FromView]
    private readonly Button _payGemsButton = null!,
        _watchAdButton = null!;

    /// <summary>
    /// Price at the latest Fill, kept so that the next one can work out how far it fell. Exit sets
    /// it back to 0.
    /// </summary>
    private int _lastGemCost;
    private bool _isInExitRoutine;
    /// <summary>
    /// Stays true after the controller's isInPrison has turned false, until Exit ends. UpdateView
    /// notices a release by that difference.
    /// </summary>
    private bool _wasInPrison;
    private bool _isGuiding;

    private Animator Anim => Node.Get<Animator>()!;

    public IEnumerator EnterPrisonRoutine()
    {
        var place = controller.playerCurrentTile;
        services.PlaySound("monopoly_prison_falling");
        yield return ShowTile(place, "transitionIdleIn");
        // The camera move is started but not waited for, so it runs while the panel enters.
        if (controller.GetCameraView() is { } camera)
            services.StartRoutine(camera.ChangeToCenterCamera(_centerTransitionDuration, Ease.InOutSine));
        // Once the container is active, an UpdateView during the enter animation finds isNew false
        // and doesn't cut in with "idlePrison".
        _container.Active = true;
        Fill();
        yield return Anim.PlaySingleState("enter");
        TryGuide();
    }

    public IEnumerator LeavePrisonByRollRoutine(int diceVal) => Exit("monopoly prison got out by roll", diceVal);

    public IEnumerator LeavePrisonByPayingGemsOrAd() => Exit("monopoly prison you are free");

    /// <summary>
    /// ShowThatItIsFree is an iterator, so none of it runs until Exit yields it. If Exit returns
    /// early, no price drop is shown.
    /// </summary>
    public IEnumerator LeavePrisonByGemsReachingZeroRoutine() =>
        Exit("monopoly prison you are free", before: ShowThatItIsFree());

    protected override void OnModel()
    {
        _payGemsButton.OnClick.Add(() => Choose(controller.TryPayGemsToEscapePrison));
        _watchAdButton.OnClick.Add(() => Choose(controller.WatchPrisonAd));
        Anim.KeepsState = true;
        Listen(controller.onLoungeLoadingFinish, UpdateView);
        Listen(controller.onPlanChanged, UpdateView);
        Listen(controller.onTurnEnd, UpdateView);
        Listen(controller.onPrisonTimerUpdate, ShowTime);
        Listen(controller.onPrisonTimerEnd, OnTimerEnd);
        Listen(controller.onGemBalanceChange, ShowGems);
        Listen(controller.onRollClick, EndGuide);
        Listen(controller.onLeavingPrison, EndGuide);
    }

    /// <summary>
    /// Both conditions are read at the click, so a tap during a turn or after the release does
    /// nothing.
    /// </summary>
    private void Choose(Action way)
    {
        if (controller.isInteractable && controller.isInPrison)
            way();
    }

    private void UpdateView()
    {
        // A Fill at this point would switch the normal view back on in the middle of the farewell.
        if (_isInExitRoutine)
            return;
        // In prison, the panel is refreshed. Out of prison with _wasInPrison still set, the
        // farewell starts. Otherwise there is nothing to do.
        if (controller.isInPrison)
        {
            // The panel is new here when EnterPrisonRoutine didn't open it, and then it goes
            // straight to the idle state without the entrance.
            var isNew = !_container.Active;
            _container.Active = true;
            Fill();
            if (isNew)
                Anim.Play("idlePrison");
            controller.GetBoardView()?.GetTileGoodsAnimator(controller.GetPrisonTileId())?.Play("idleIn");
            TryGuide();
        }
        else if (_wasInPrison)
            services.StartRoutine(LeavePrisonByPayingGemsOrAd());
    }

    private void Fill()
    {
        (_normalView.Active, _freeView.Active) = (true, false);
        _watchAdButton.Node.Active = controller.isPrisonAdAvailable;
        var cost = controller.prisonGemCost;
        // _wasInPrison still has its value from before this call, so the first Fill of a stay
        // shows no drop. A price going from 50 to 40 shows -10, and a higher price shows nothing.
        if (_wasInPrison && _lastGemCost > cost)
            ShowDrop(_lastGemCost - cost);
        _lastGemCost = cost;
        _gemCostText.Text = cost.ToString(CultureInfo.InvariantCulture);
        // Keeps the number on a real face of the die: 0 becomes 1 and 9 becomes 6. The picture and
        // the text share the result.
        var wanted = Math.Clamp(controller.outOfPrisonRequiredRoll, 1, 6);
        _prisonDie.Painter = new DiePainter(Die.White, wanted) { Turn = -6 };
        services.LocaliseText(_rollToBreakFree, "monopoly prison roll to break", wanted);
        ShowGems();
        ShowTime(controller.prisonRemainingSeconds);
        _wasInPrison = true;
    }

    private void ShowGems() => _gemBalanceText.Text = Currency.Short(controller.gemBalance);

    private void ShowTime(int seconds) => _timerText.SetTimerText(seconds, Dates.TimerTextMode.MMSS);

    /// <summary>Shows by how many gems a roll has lowered the price of leaving the prison.</summary>
    private void ShowDrop(int gems)
    {
        if (gems < 1)
            return;
        _reducedCostText.Text = string.Create(CultureInfo.InvariantCulture, $"-{gems}");
        var label = _reducedCostText.Node;
        // Ends the tweens of an earlier drop, so that old and new ones don't write to the same
        // label together.
        label.Tween().Kill();
        label.Tween().Fade(0, DropTime, Ease.InQuad, from: 1);
        label.Tween().MoveY(label.Position.Y, DropTime, Ease.OutQuad, from: label.Position.Y + 22);
    }

    private void OnTimerEnd()
    {
        // Ignored when another exit is already playing, or when no Fill has happened and there is
        // nothing to leave.
        if (!_isInExitRoutine && _wasInPrison)
            services.StartRoutine(Release());
    }

    private IEnumerator Release()
    {
        // The hold is disposed when this iterator ends, so it lasts for the whole of Exit.
        using var way = controller.Hold("the way out of prison");
        yield return Exit("monopoly prison time served");
    }

    private IEnumerator ShowThatItIsFree()
    {
        // The entire last price counts as the drop, so 30 shows -30 above a price of 0. The wait
        // is shorter than DropTime, so Exit changes the view before the label has fully faded.
        ShowDrop(_lastGemCost);
        _gemCostText.Text = "0";
        yield return Wait.Seconds(_priceReductionWaitWhenLeavingPrison);
    }

    /// <summary>
    /// Shows how the player leaves the prison, unless they have left already. While this is being shown, another call only waits
    /// for the end.
    /// </summary>
    private IEnumerator Exit(string message, int number = 0, IEnumerator? before = null)
    {
        // A second caller waits until the running exit is over. With no exit running and no stay
        // to end, the wait is over at once.
        if (_isInExitRoutine || !_wasInPrison)
        {
            yield return Wait.While(() => _isInExitRoutine);
            yield break;
        }
        // No yield lies between the test above and this line, so another routine can't start a
        // second exit in between.
        _isInExitRoutine = true;
        services.LocaliseText(_freeMessageText, message, number);
        EndGuide();
        _container.Active = true;
        // The finally block also runs if the iterator is disposed early. Without it
        // _isInExitRoutine could stay true, and UpdateView would then ignore later signals.
        try
        {
            if (before != null)
                yield return before;
            (_normalView.Active, _freeView.Active) = (false, true);
            yield return Anim.PlaySingleState("exit confetti");
            (_container.Active, _freeView.Active) = (false, false);
            yield return ShowTile(controller.GetPrisonTileId(), "transitionIdleOut");
            if (controller.GetCameraView() is { } camera)
                services.StartRoutine(
                    camera.ReturnToPlayerFollowCam(_returnToNormalTransitionDuration, Ease.InOutSine)
                );
        }
        finally
        {
            (_container.Active, _freeView.Active) = (false, false);
            (_wasInPrison, _lastGemCost, _isInExitRoutine) = (false, 0, false);
        }
        // Reached only when the steps above ran to their end, not by a caller that merely waited.
        controller.ReportEvent(QuillmarMonopolyEvents.MonopolyExitPrison);
    }

    /// <summary>Zooms to a tile, and plays an animation of what lies on it.</summary>
    private IEnumerator ShowTile(int tileId, string state)
    {
        // Without a board or a camera the routine ends at once, and the caller goes on with its
        // next step.
        if (controller.GetBoardView() is not { } board || controller.GetCameraView() is not { } camera)
            yield break;
        var place = Node.FindAbove<BgFeaturePopupBase>()!
            .Node.Find<World>()!
            .ToGround(board.GetTile(tileId).WorldCenter);
        // Only the tile's animation holds up the caller. The zoom runs beside it, and a tile
        // without this state causes no wait.
        services.StartRoutine(camera.ZoomToTarget(place, 1, _zoomTransitionDuration, Ease.InOutSine));
        if (board.GetTileGoodsAnimator(tileId) is { } bars && bars.Has(state))
            yield return bars.PlaySingleState(state);
    }

    /// <summary>Points a hand at the button that rolls, the first time that the player is in prison.</summary>
    private void TryGuide()
    {
        // Both EnterPrisonRoutine and UpdateView come here, so _isGuiding stops a second hand. The
        // key is saved in EndGuide, not here, so a hint that was never ended can appear again.
        if (
            _isGuiding
            || services.LoadKeyValue(FTUE_PRISON)
            || controller.GetRollButtonView() is not { } roll
            || controller.GetSubView<FeatureGuideView>() is not { } guide
        )
            return;
        _isGuiding = true;
        guide.Point(roll.Node, "monopoly prison ftue tooltip", controller.outOfPrisonRequiredRoll);
    }

    private void EndGuide()
    {
        // Any click on the roll button gets here. Without this test, a roll outside the prison
        // would mark the guide as seen before it was shown.
        if (!_isGuiding)
            return;
        _isGuiding = false;
        services.SaveKeyValue(FTUE_PRISON, true);
        controller.GetSubView<FeatureGuideView>()?.Hide();
    }
}
