using System.Collections;

namespace Kestrune.Client.Features.Formula;

/// <summary>The bank of orbs, from which the player lays them into the row.</summary>
public interface IFormulaBankView
{
    /// <summary>Lets an orb fly from the bank into the row.</summary>
    IEnumerator MoveBankOrbToTargetRoutine(int bankOrbIndex, int targetCurrentGuessOrbIndex, int colorId);

    /// <summary>Lets an orb fly back into the bank, even before it has arrived in the row.</summary>
    IEnumerator UndoOrbRoutine(int currentGuessOrbIndex, int bankOrbIndex);
}

/// <summary>The row into which the player lays orbs.</summary>
public interface IFormulaGuessRowView
{
    /// <summary>Shows for one newly laid orb after the other whether it is right: it lights up or cracks.</summary>
    /// <param name="attemptResult">The judged row.</param>
    /// <param name="wasAlreadyConfirmed">Whether each place was right before this row was judged.</param>
    IEnumerator ShowFeedbackForOrb(
        IReadOnlyList<FormulaOrbModel> attemptResult,
        IReadOnlyList<bool> wasAlreadyConfirmed
    );

    /// <summary>Lets sparks fly to the stone from the orbs that were just found to be right.</summary>
    IEnumerator FlyConfirmedParticlesToSlotRoutine(
        IReadOnlyList<FormulaOrbModel> attemptResult,
        IReadOnlyList<bool> wasAlreadyConfirmed
    );
}

/// <summary>The list of judged rows.</summary>
public interface IFormulaGuessHistoryView
{
    /// <summary>Adds the row that was just judged to the list.</summary>
    IEnumerator AnimateNewHistoryRowRoutine(IReadOnlyList<FormulaOrbModel> rowData);
}

/// <summary>The stone on which the found orbs of the code light up.</summary>
public interface IFormulaCorrectOrbsView
{
    /// <summary>Lets the prize for a found code fly to the balance of the store's currency.</summary>
    IEnumerator FlyRunestoneToStoreCurrencyRoutine(long formulaGoodAmount);
}

/// <summary>Shows that the code was found.</summary>
public interface IFormulaBrokenView
{
    /// <summary>Shows the whole code and its prize, and ends when the player has taken it.</summary>
    IEnumerator ShowCodeRoutine(IReadOnlyList<FormulaOrbModel> code, QuillmarGoodsList goods);
}

/// <summary>The bar of misses, which wrong orbs fill.</summary>
public interface IFormulaMissProgressView
{
    void FillPartial();

    /// <summary>
    /// Shows the full bar and pays its prize with <see cref="BaseFormulaController.DeliverGoods"/>. The bar then
    /// starts again with the misses that are left over.
    /// </summary>
    IEnumerator FillComplete(QuillmarGoodsList goods);
}

/// <summary>Shows the gifts that correct orbs have uncovered under the row.</summary>
public interface IFormulaGiftSupriseCollectView
{
    /// <summary>Opens the gift under a place, and pays it with <see cref="BaseFormulaController.DeliverGoods"/>.</summary>
    IEnumerator CollectGiftRoutine(int orbIndex, QuillmarGoodsList goods);
}

/// <summary>The formula's store, whose offers are paid with the prizes for found codes.</summary>
public interface IFormulaStoreView
{
    /// <summary>Shows what was bought, and gives it to the player by <see cref="BaseFormulaController.DeliverGoods"/>.</summary>
    IEnumerator PurchaseStoreItemRoutine(int itemIndex, QuillmarGoodsList awardedGoods);

    void ShowInsufficientTooltip(int storeItemIndex);
}

/// <summary>
/// Shows how the first orb is laid, with arrows over the bank, until an orb was laid or the lounge has to close.
/// </summary>
public interface IFormulaMainFtueView
{
    IEnumerator StartFtue();
}

/// <summary>Explains the bar of misses when the player has missed.</summary>
public interface IFormulaMissProgressFtueView
{
    IEnumerator ShowFtue();
}

/// <summary>Explains the formula's store when the player can buy something in it.</summary>
public interface IFormulaStoreFtueView
{
    IEnumerator ShowFtue();
}

/// <summary>Explains the gifts under the row when there are any.</summary>
public interface IFormulaGiftFtueView
{
    IEnumerator ShowFtue();
}

/// <summary>The explanations that the formula shows.</summary>
public enum eSecondryViewState
{
    none = 0,
    mainFtue = 1,
    missProgressFtue = 2,
    storeFtue = 3,
    giftFtue = 4,
}

/// <summary>A view that explains something. The Escape key ends it, unless it shows how the first orb is laid.</summary>
public interface IFormulaSecondryView
{
    eSecondryViewState viewState { get; }

    bool isActive { get; }

    void HandleBackClick();
}
