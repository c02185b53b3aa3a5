using System.Collections;

namespace Kestrune.Client.Features.Stickers;

/// <summary>The first door, and after it what stands around the wall, thing by thing.</summary>
public sealed class SpecialStickersFtueView : LoungeGuideView<BaseSpecialStickersController>, ISpecialStickersFtue
{
    /// <summary>What was won is on its way.</summary>
    private const double _delayBeforeNextAct = 1;

    private bool _isActive;

    bool ISpecialStickersFtue.isActive => _isActive;

    public void CompleteFtue()
    {
        _isActive = false;
        MarkSticker(false);
        End();
        // The one at the first door is no part of a step in the dark.
        controller.GetSubView<FeatureGuideView>()?.Hide();
        controller.LockDoorsForFtue(false);
    }

    protected override void OnModel()
    {
        base.OnModel();
        Listen(controller.onLoungeReady, TryCreateFtue);
    }

    private void TryCreateFtue()
    {
        if (_isActive || !controller.needToShowStickersLoungeFtue)
            return;
        _isActive = true;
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
            yield return Tell(prizes.GetView(), "special stickers ftue prizes");
            MarkSticker(false);
        }
        if (controller.GetSubView<ISpecialStickersBalanceView>() is { } picks)
            yield return Tell(picks.GetView(), "special stickers ftue picks");
        if (controller.GetSubView<ISpecialStickersDailyTimerView>() is { } timer)
            yield return Tell(timer.GetView(), "special stickers ftue timer");
        CompleteFtue();
    }

    /// <summary>Any door may be opened, but only one. What it brings is seen to its end, and so is the next wall.</summary>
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
        // The door may not have opened, or nobody has seen it.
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

    /// <summary>A click anywhere leads on.</summary>
    private IEnumerator Tell(Node about, string text)
    {
        services.PlaySound(SpecialStickersLounge.SOUND_TOOLTIP_APPEAR);
        Show(about, text);
        return WaitForClick();
    }

    /// <summary>Among the prizes it is what all this is about.</summary>
    private void MarkSticker(bool isMarked) =>
        controller.GetSubView<ISpecialStickersTotalPrizesView>()?.SetActiveStickerFtueContainer(isMarked);
}
