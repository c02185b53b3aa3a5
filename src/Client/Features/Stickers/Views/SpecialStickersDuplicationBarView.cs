/*
 * Shows the balance of double stickers on a progress bar and pays out the bar's prize. The view is
 * itself the IProgressRequester from which the updater reads progression, balance and cap, so
 * OnModel creates the updater before the first UpdateView. UpdateDuplicationBarRoutine animates
 * the bar and delivers the prize if it was filled. It also sets _keepBarFull, which holds until
 * the plan changes or the routine runs again.
 */
using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Stickers;

/// <summary>The bar that double stickers fill, with its prize.</summary>
public sealed class SpecialStickersDuplicationBarView
    : LoungeModule<BaseSpecialStickersController>,
        ISpecialStickersDuplicationBarView,
        IProgressRequester
{
    private const double _delayBeforeShowingIntermissionScreen = 0.8;

    [FromView]
    private readonly ProgressBar _progressBar = null!;

    [FromView]
    private readonly Node _goodsContainer = null!;

    [FromView]
    private readonly Label _duplicateStickersText = null!;

    private BaseProgressUpdater _progressUpdater = null!;

    /// <summary>Whether the bar stays full until the next wall.</summary>
    private bool _keepBarFull;

    public float progression => _keepBarFull ? 1 : controller.GetDuplicationProgression();

    /// <summary>
    /// While the bar is kept full this equals the cap, for example 10 of 10, even if the controller
    /// already counts 2 towards the next prize.
    /// </summary>
    public int balance => _keepBarFull ? cap : controller.duplicationBalance;

    public int cap => controller.duplicationThreshold;

    public IBaseFeature baseFeature => services;

    public SKPoint GetDuplicationBarTextPosition() => _progressBar.Node.WorldCenter;

    public IEnumerator UpdateDuplicationBarRoutine()
    {
        // Set before UpdateProgress, because the properties that the updater reads depend on it.
        _keepBarFull = controller.isDuplicationBarFilled;
        UpdateProgress(animate: true);
        Node.Get<Animator>()!.Play(_keepBarFull ? "full" : "filled");
        yield return Wait.Seconds(_progressUpdater.fillDuration);
        // The prize is taken from the answer to the door's opening. If the plan, the answer or the
        // goods are null, nothing is delivered, but the pause at the end still takes place.
        if (_keepBarFull && controller.activePlan?.doorUnlockModel?.duplicationBarAwardedGoods is { } paid)
        {
            services.PopulateGoods(_goodsContainer, paid, eGoodsPrize.tier);
            yield return controller.DeliverGoods(_goodsContainer, paid);
        }
        yield return Wait.Seconds(_delayBeforeShowingIntermissionScreen);
    }

    protected override void OnModel()
    {
        _progressUpdater = new() { progressBar = _progressBar, amountText = _progressBar.txtField };
        services.LocaliseText(_duplicateStickersText, SpecialStickersLounge.TEXT_KEY_DUPLICATE_STICKERS);
        Listen(controller.onPlanChanged, UpdateView);
        UpdateView();
    }

    private void UpdateView()
    {
        // Cleared first, so that the bar below shows the controller's real balance again.
        _keepBarFull = false;
        services.PopulateGoods(_goodsContainer, controller.GetDuplicationGoods() ?? new(), eGoodsPrize.tier);
        UpdateProgress(animate: false);
    }

    private void UpdateProgress(bool animate) => _progressUpdater.UpdateProgress(animate, this, FormatType.SHORT);
}
