using System.Collections;

namespace Kestrune.Client.Features.Formula;

/// <summary>
/// The part of the formula's controller that decides which explanations are shown. Each one is shown once in a plan, and in
/// three plans at most.
/// </summary>
public abstract partial class BaseFormulaController
{
    private const int MAX_MAIN_FTUE_SHOW_COUNT = 3;
    private const string SAVE_KEY_MAIN_FTUE = "Formula_main_ftue_shown";
    private const string SAVE_KEY_FTUE_MISS_PROGRESS = "Formula_miss_progress";
    private const string SAVE_KEY_FTUE_STORE = "Formula_shop";
    private const string SAVE_KEY_FTUE_GIFT = "Formula_gift";

    private bool _isFtueCutOff;

    /// <summary>Whether the player should now be shown how an orb is laid.</summary>
    public bool needToShowMainFtue
    {
        get
        {
            var obstacle =
                !NeedToShowSeconderyFtue(SAVE_KEY_MAIN_FTUE) ? "either already seen for this plan or reached the max"
                : !isFirstTier ? "not first tier"
                : !canAffordGuess ? "not enough main currency"
                : HasConfirmedOrbInCurrentGuessRow ? "current row contains confirmed orbs"
                : null;
            QuillmarLogger.Info(
                $"{GetType().Name} needToShowMainFtue "
                    + (obstacle == null ? "showing main ftue" : $"not showing main ftue,{obstacle}")
            );
            return obstacle == null;
        }
    }

    /// <summary>Remembers that the player has been shown how an orb is laid.</summary>
    public void OnMainFtueFinish() => SaveFtueShownKey(SAVE_KEY_MAIN_FTUE);

    /// <summary>Called when the game, and not the player, has ended an explanation.</summary>
    public void OnFtueCutOff() => _isFtueCutOff = true;

    public void ResetAllFtues()
    {
        foreach (
            var key in new[]
            {
                SAVE_KEY_MAIN_FTUE,
                SAVE_KEY_FTUE_MISS_PROGRESS,
                SAVE_KEY_FTUE_STORE,
                SAVE_KEY_FTUE_GIFT,
            }
        )
            baseFeature.SaveStringValue(key, "");
    }

    /// <summary>Finds the explanation that is being shown. Without one, the state is <c>none</c> and the view null.</summary>
    public (eSecondryViewState State, IFormulaSecondryView? View) GetSecondryViewState() =>
        popup?.Node.FindAll<IFormulaSecondryView>(includeInactive: true).FirstOrDefault(view => view.isActive)
            is { } shown
            ? (shown.viewState, shown)
            : (eSecondryViewState.none, null);

    /// <summary>
    /// Called for the Escape key and the close button: closes a popup over the lounge, tells the shown explanation to end, or
    /// closes the lounge.
    /// </summary>
    public override void OnBackClick()
    {
        if (isInteractable && popup?.TryCloseTop() == true)
            return;
        // An explanation can be ended even while the lounge is held, as it is when the bar of misses is explained.
        if (GetSecondryViewState().View is { } steps)
            steps.HandleBackClick();
        else if (isInteractable)
            ExitFeature();
    }

    private IEnumerator TryShowFtues()
    {
        if (GetSecondryViewState().State != eSecondryViewState.none)
            yield break;
        if (needToShowMainFtue)
        {
            yield return EntranceRoutine();
            yield break;
        }
        if (NeedToShowSeconderyFtue(SAVE_KEY_FTUE_STORE) && HasAffordableStoreItemForPurchase)
            yield return Show(GetSubView<IFormulaStoreFtueView>()?.ShowFtue(), SAVE_KEY_FTUE_STORE);
        // The arrival of a prize that is still flying would end the explanation at once, or draw the eye away from it.
        yield return Wait.Until(() => isInteractable && !MiniHeaderView.IsAnySeen);
        if (NeedToShowSeconderyFtue(SAVE_KEY_FTUE_GIFT) && HasAnyGift)
            yield return Show(GetSubView<IFormulaGiftFtueView>()?.ShowFtue(), SAVE_KEY_FTUE_GIFT);
    }

    /// <summary>Shows how the first orb is laid. Orbs can't be clicked until arrows point at them.</summary>
    private IEnumerator EntranceRoutine()
    {
        using var steps = Hold("the introduction");
        yield return GetSubView<IFormulaMainFtueView>()?.StartFtue();
    }

    private IEnumerator TryShowMissProgressFtue()
    {
        if (NeedToShowSeconderyFtue(SAVE_KEY_FTUE_MISS_PROGRESS))
            yield return Show(GetSubView<IFormulaMissProgressFtueView>()?.ShowFtue(), SAVE_KEY_FTUE_MISS_PROGRESS);
    }

    private IEnumerator Show(IEnumerator? steps, string key)
    {
        if (steps == null)
        {
            QuillmarLogger.Error($"{GetType().Name} no ftue view found for {key} cannot continue");
            yield break;
        }
        _isFtueCutOff = false;
        yield return steps;
        if (!_isFtueCutOff)
            SaveFtueShownKey(key);
    }

    private bool NeedToShowSeconderyFtue(string key) =>
        activePlan is { } plan && baseFeature.NeedToShowFtueByPlanId(key, MAX_MAIN_FTUE_SHOW_COUNT, plan.id);

    private void SaveFtueShownKey(string key)
    {
        if (activePlan is { } plan)
            baseFeature.SaveFtuePlanID(key, plan.id);
    }
}
