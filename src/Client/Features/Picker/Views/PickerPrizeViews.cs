/*
 * Draws the prizes that can still be won from the controller's progress: one module for the
 * present tier, one for the whole plan. Both fill themselves once in OnModel and again on each
 * onPlanChanged, and leave their content as it is while there is no progress. The tier's module
 * also follows the lounge, entering after onLoungeReady and turning off when the cup is found.
 */
using System.Collections;

namespace Kestrune.Client.Features.Picker;

/// <summary>Shows the prize for the cup of the present tier.</summary>
public sealed class PickerTierPrizeView : LoungeModule<PickerControllerBase>
{
    private const float EntranceDelay = 0.3f;

    [FromView]
    private readonly Label _headerText = null!;

    [FromView]
    private readonly Node _goodsContainer = null!;

    private Animator Anim => Node.Get<Animator>()!;

    protected override void OnModel()
    {
        Anim.KeepsState = true;
        Listen(controller.onPlanChanged, UpdateView);
        Listen(controller.onLoungeReady, () => services.StartRoutine(EnterWithDelay()));
        Listen(controller.onJackpotItemFound, () => Anim.Play("turnOff"));
        // The goods start transparent, so that UpdateView can fill them before the entrance is
        // played.
        _goodsContainer.Alpha = 0;
        UpdateView();
    }

    private void UpdateView()
    {
        if (controller.progress is not { } progress)
            return;
        // The tier is capped for the header: with 8 tiers and a current tier of 9, it says 8.
        services.LocaliseText(
            _headerText,
            "picker_lounge_tier_header",
            Math.Min(progress.currentTier, progress.tiersAmount)
        );
        services.PopulateGoods(_goodsContainer, progress.tierJackpotGoods, eGoodsPrize.tier);
    }

    private IEnumerator EnterWithDelay()
    {
        // A waiting prize cancels the entrance. Without progress the comparison is false, so the
        // entrance still plays.
        if (controller.progress?.hasPrizeWaiting == true)
            yield break;
        yield return Wait.Seconds(EntranceDelay);
        Anim.Play("turnOn");
    }
}

/// <summary>Shows the plan's prize under its glass, until it is paid.</summary>
public sealed class PickerPlanPrizeView : LoungeModule<PickerControllerBase>
{
    [FromView]
    private readonly Node _goods = null!;

    protected override void OnModel()
    {
        Listen(controller.onPlanChanged, UpdateView);
        UpdateView();
    }

    private void UpdateView()
    {
        if (controller.progress is not { } progress)
            return;
        services.PopulateGoods(_goods, progress.planJackpotGoods, eGoodsPrize.plan);
        Node.Get<Animator>()!
            .Play(
                progress.planState switch
                {
                    PickerProgressModel.TIER_STATE_LOOP => "collectedIdle",
                    PickerProgressModel.TIER_STATE_COMPLETE => "awaitCollection",
                    _ => "idle",
                }
            );
    }
}
