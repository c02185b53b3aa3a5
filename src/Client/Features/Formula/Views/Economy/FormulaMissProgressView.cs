/*
 * Shows the controller's progress towards a prize for misses, and plays the prize's delivery once
 * the bar is full. FillPartial and FillComplete animate the bar, while a plan change sets it at
 * once; all of them go through Fill and one progress updater, which OnModel creates first. A
 * tooltip explains the bar: a click toggles it with a time limit, and the tutorial holds it open
 * between PullUIForFtue and RestoreUIAfterFtue.
 */
using System.Collections;

namespace Kestrune.Client.Features.Formula;

/// <summary>The bar that wrong orbs fill. A full one brings guesses.</summary>
public sealed class FormulaMissProgressView : FormulaBaseModelReceiverView, IFormulaMissProgressView
{
    private const float FillTime = 0.6f;
    private const float TooltipShowDuration = 3;

    [FromView]
    private readonly ProgressBar _progressBar = null!;

    [FromView]
    private readonly Node _goodsContainer = null!,
        _tooltipContainer = null!;

    [FromView]
    private readonly Button _tooltipBtn = null!;

    [FromView]
    private readonly Label _tooltipText = null!;

    private BaseProgressUpdater _progress = null!;
    private Routine? _tooltipRoutine;

    private Animator Anim => Node.Get<Animator>()!;

    /// <summary>
    /// Reads the progress from the controller, which must hold the new values before this call.
    /// </summary>
    public void FillPartial()
    {
        Anim.Play("fill_partial");
        UpdateProgress(animate: true);
    }

    public IEnumerator FillComplete(QuillmarGoodsList goods)
    {
        var cap = controller.missBoosterCap;
        // Shows a full bar with the cap as its amount, whatever progress the controller holds by
        // now.
        Fill(true, 1, cap);
        yield return Wait.Seconds(FillTime);
        yield return Anim.PlaySingleState("fill_complete");
        services.PopulateGoods(_goodsContainer, goods, eGoodsPrize.tier);
        Anim.Play("delivery");
        yield return controller.DeliverGoods(_goodsContainer, goods);
        // The guesses have just been counted.
        yield return controller.GetSubView<FormulaMainCurrencyView>()?.PlayBalanceUpdateAnimation(0);
        _goodsContainer.DestroyChildren();
        // Empties the bar without animation, so that the next call fills it from zero. If the
        // controller holds 0.2 by then, the bar climbs from 0 to 0.2 instead of running back from
        // 1.
        Fill(false, 0, cap);
        UpdateProgress(animate: true);
    }

    /// <summary>Lights up the bar for its explanation, which a click on the bar also ends.</summary>
    public void PullUIForFtue()
    {
        InternalPullUIForFtue();
        // Stops a running timer, which would otherwise close the tooltip in the middle of the
        // explanation.
        HideTooltip();
        _tooltipContainer.Active = true;
        Node.Hittable = false;
    }

    public void RestoreUIAfterFtue()
    {
        _tooltipContainer.Active = false;
        Node.Hittable = true;
        InternalRestoreUIAfterFtue();
    }

    protected override void OnModel()
    {
        _progress = new()
        {
            progressBar = _progressBar,
            amountText = _progressBar.txtField,
            fillDuration = FillTime,
        };
        _tooltipContainer.Active = false;
        _tooltipBtn.OnClick.Add(ToggleTooltip);
        services.LocaliseText(_tooltipText, FormulaLounge.TEXT_KEY_MISS_BOOSTER_TOOLTIP, controller.iconTag);
        Listen(
            controller.onPlanChanged,
            () =>
            {
                _goodsContainer.DestroyChildren();
                UpdateProgress(animate: false);
            }
        );
        UpdateProgress(animate: false);
    }

    private void UpdateProgress(bool animate) =>
        Fill(animate, controller.missBoosterProgression, controller.missBoosterBalance);

    /// <summary>
    /// A progression of 1 is a full bar. The balance is passed separately, so the caller must keep
    /// the two in step.
    /// </summary>
    private void Fill(bool animate, float progression, int balance) =>
        _progress.UpdateProgress(
            animate,
            progression,
            balance,
            controller.missBoosterCap,
            services,
            FormatType.LONG_NO_DECIMAL
        );

    private void ToggleTooltip()
    {
        services.PlaySound(FormulaLounge.SOUND_BUTTON_CLICKED);
        // Read before HideTooltip, which always clears it. Otherwise a second click would open the
        // tooltip again instead of closing it.
        var wasShown = _tooltipContainer.Active;
        HideTooltip();
        if (!wasShown)
            _tooltipRoutine = services.StartRoutine(ShowTooltip());
    }

    private IEnumerator ShowTooltip()
    {
        _tooltipContainer.Active = true;
        yield return Wait.Seconds(TooltipShowDuration);
        _tooltipContainer.Active = false;
    }

    /// <summary>
    /// Stops the timer as well as hiding the node. If a tooltip opened at 0 seconds were closed at
    /// 1 and reopened at 2, the old timer would close it at 3, after one second instead of three.
    /// </summary>
    private void HideTooltip()
    {
        _tooltipRoutine?.Stop();
        _tooltipContainer.Active = false;
    }
}
