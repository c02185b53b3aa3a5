using System.Collections;

namespace Kestrune.Client.Features.Formula;

/// <summary>The first steps: each is shown once in a plan, and in three plans at most.</summary>
public abstract partial class BaseFormulaController
{
    private const int MAX_MAIN_FTUE_SHOW_COUNT = 3;
    private const string SAVE_KEY_MAIN_FTUE = "Formula_main_ftue_shown";
    private const string SAVE_KEY_FTUE_MISS_PROGRESS = "Formula_miss_progress";
    private const string SAVE_KEY_FTUE_STORE = "Formula_shop";
    private const string SAVE_KEY_FTUE_GIFT = "Formula_gift";

    /// <summary>Whether a player who begins a plan has to be shown how an orb is laid.</summary>
    public bool needToShowMainFtue =>
        NeedToShowSeconderyFtue(SAVE_KEY_MAIN_FTUE)
        && isFirstTier
        && canAffordGuess
        && !HasConfirmedOrbInCurrentGuessRow;

    /// <summary>Called when the first orb was laid.</summary>
    public void OnMainFtueFinish() => SaveFtueShownKey(SAVE_KEY_MAIN_FTUE);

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

    /// <summary>The first steps that are being shown.</summary>
    public (eSecondryViewState State, IFormulaSecondryView? View) GetSecondryViewState() =>
        popup?.Node.FindAll<IFormulaSecondryView>(includeInactive: true).FirstOrDefault(view => view.isActive)
            is { } shown
            ? (shown.viewState, shown)
            : (eSecondryViewState.none, null);

    /// <summary>Called for the Escape key and the close button: ends first steps, or closes the lounge.</summary>
    public override void OnBackClick()
    {
        if (isInteractable && popup?.TryCloseTop() == true)
            return;
        // A judged row waits while its bar is explained.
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
        // A prize that the player has just taken flies first.
        yield return Wait.Until(() => isInteractable);
        if (NeedToShowSeconderyFtue(SAVE_KEY_FTUE_GIFT) && HasAnyGift)
            yield return Show(GetSubView<IFormulaGiftFtueView>()?.ShowFtue(), SAVE_KEY_FTUE_GIFT);
    }

    /// <summary>Shows the first steps of a plan. Clicks on orbs wait until the arrows are there, and then end them.</summary>
    private IEnumerator EntranceRoutine()
    {
        using var steps = Hold("the first steps");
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
        yield return steps;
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
