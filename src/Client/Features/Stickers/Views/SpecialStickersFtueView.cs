using System.Collections;

namespace Kestrune.Client.Features.Stickers;

/// <summary>
/// The introduction to the special stickers: the player opens a door, and then learns about the things around the wall.
/// </summary>
public sealed class SpecialStickersFtueView : LoungeGuideView<BaseSpecialStickersController>, ISpecialStickersFtue
{
    private const double _delayBeforeNextAct = 1;

    private bool _isActive;

    /// <summary>Whether the introduction has begun since the lounge opened. A player who has ended it isn't shown it again.</summary>
    private bool _hasBegun;

    bool ISpecialStickersFtue.isActive => _isActive;

    public void CompleteFtue()
    {
        _isActive = false;
        MarkSticker(false);
        End();
        controller.LockDoorsForFtue(false);
    }

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onLoungeReady, TryCreateFtue);
    }

    private void TryCreateFtue()
    {
        if (_hasBegun || !controller.needToShowStickersLoungeFtue)
            return;
        _hasBegun = _isActive = true;
        Begin(Acts());
    }

    private IEnumerator Acts()
    {
        yield return InitOpenDoorActOne();
        controller.MarkFtueCompleted();
        controller.LockDoorsForFtue(true);
        yield return Wait.Seconds(_delayBeforeNextAct);
        if (controller.GetSubView<ISpecialStickersTotalPrizesView>() is { } prizes)
        {
            MarkSticker(true);
            yield return Explain(prizes.GetView(), "special stickers ftue prizes");
            MarkSticker(false);
        }
        if (controller.GetSubView<ISpecialStickersBalanceView>() is { } picks)
            yield return Explain(picks.GetView(), "special stickers ftue picks");
        if (controller.GetSubView<ISpecialStickersDailyTimerView>() is { } timer)
            yield return Explain(timer.GetView(), "special stickers ftue timer");
        CompleteFtue();
    }

    /// <summary>Lets the player open one door, and waits until its prize, and perhaps the next wall, were shown.</summary>
    private IEnumerator InitOpenDoorActOne()
    {
        var (isOpening, isOpened) = (false, false);
        Listen(
            controller.onDoorMessageSent,
            () =>
            {
                isOpening = true;
                controller.LockDoorsForFtue(_isActive);
            }
        );
        Listen(controller.onDoorUnlocked, () => isOpened = true);
        // The request may have failed, or a newer answer has broken off the show. The player then tries again.
        Listen(controller.onPlanChanged, LetTryAgain);
        Listen(controller.onErrorMessage, _ => LetTryAgain());
        var hand = controller.GetSubView<FeatureGuideView>();
        if (controller.GetSubView<ISpecialStickersMainBoardView>() is { } wall)
            hand?.Point(
                wall.GetDoorContainer(BaseSpecialStickersController.DOOR_NUMBER_FIVE),
                "special stickers ftue door"
            );
        yield return Wait.Until(() => isOpening);
        hand?.Hide();
        yield return Wait.Until(() => isOpened && controller.canCloseFeature);

        void LetTryAgain()
        {
            if (!isOpened)
                controller.LockDoorsForFtue(false);
        }
    }

    /// <summary>Shows an explanation of something on screen, until the player clicks anywhere.</summary>
    private IEnumerator Explain(Node about, string text)
    {
        services.PlaySound(SpecialStickersLounge.SOUND_TOOLTIP_APPEAR);
        Show(about, text);
        return WaitForClick();
    }

    /// <summary>Marks the sticker in the list of prizes, or removes the mark.</summary>
    private void MarkSticker(bool isMarked) =>
        controller.GetSubView<ISpecialStickersTotalPrizesView>()?.SetActiveStickerFtueContainer(isMarked);
}
