using System.Collections;

namespace Kestrune.Client.Features.Formula;

/// <summary>The bank, whose orbs are laid into the row. Its routines end when the player has seen what they show.</summary>
public interface IFormulaBankView
{
    /// <summary>Lets an orb fly from the bank into the row.</summary>
    IEnumerator MoveBankOrbToTargetRoutine(int bankOrbIndex, int targetCurrentGuessOrbIndex, int colorId);

    /// <summary>Lets an orb fly back into the bank, even before it has arrived in the row.</summary>
    IEnumerator UndoOrbRoutine(int currentGuessOrbIndex, int bankOrbIndex);
}

/// <summary>The row that is being laid.</summary>
public interface IFormulaGuessRowView
{
    /// <summary>Lets one orb after the other light up or crack.</summary>
    /// <param name="attemptResult">The judged row.</param>
    /// <param name="wasAlreadyConfirmed">Whether each place was right before.</param>
    IEnumerator ShowFeedbackForOrb(
        IReadOnlyList<FormulaOrbModel> attemptResult,
        IReadOnlyList<bool> wasAlreadyConfirmed
    );

    /// <summary>Lets sparks fly to the stone from the orbs that are newly right.</summary>
    IEnumerator FlyConfirmedParticlesToSlotRoutine(
        IReadOnlyList<FormulaOrbModel> attemptResult,
        IReadOnlyList<bool> wasAlreadyConfirmed
    );
}

/// <summary>The judged rows.</summary>
public interface IFormulaGuessHistoryView
{
    /// <summary>Moves the judged row in among the others. It is already the last one in the controller's history.</summary>
    IEnumerator AnimateNewHistoryRowRoutine(IReadOnlyList<FormulaOrbModel> rowData);
}

/// <summary>The stone on which the orbs light up that were found.</summary>
public interface IFormulaCorrectOrbsView
{
    /// <summary>Lets the prize for the whole code fly to the store.</summary>
    IEnumerator FlyRunestoneToStoreCurrencyRoutine(long formulaGoodAmount);
}

/// <summary>Shows that the code was found.</summary>
public interface IFormulaBrokenView
{
    /// <summary>Shows the whole code and its prize, and ends when the player has taken it.</summary>
    IEnumerator ShowCodeRoutine(IReadOnlyList<FormulaOrbModel> code, QuillmarGoodsList goods);
}

/// <summary>The bar that wrong orbs fill, called misses.</summary>
public interface IFormulaMissProgressView
{
    void FillPartial();

    /// <summary>
    /// Shows the full bar and pays its prize with <see cref="BaseFormulaController.DeliverGoods"/>. What is left over begins the
    /// next bar.
    /// </summary>
    IEnumerator FillComplete(QuillmarGoodsList goods);
}

public interface IFormulaGiftSupriseCollectView
{
    /// <summary>Opens the gift below a place, and pays it with <see cref="BaseFormulaController.DeliverGoods"/>.</summary>
    IEnumerator CollectGiftRoutine(int orbIndex, QuillmarGoodsList goods);
}

public interface IFormulaStoreView
{
    /// <summary>Shows what was bought, and pays it with <see cref="BaseFormulaController.DeliverGoods"/>.</summary>
    IEnumerator PurchaseStoreItemRoutine(int itemIndex, QuillmarGoodsList awardedGoods);

    void ShowInsufficientTooltip(int storeItemIndex);
}

/// <summary>
/// The first of the first steps: arrows over the bank. It ends when an orb is clicked or the player goes back, and calls <see
/// cref="BaseFormulaController.OnMainFtueFinish"/>.
/// </summary>
public interface IFormulaMainFtueView
{
    IEnumerator StartFtue();
}

public interface IFormulaMissProgressFtueView
{
    IEnumerator ShowFtue();
}

public interface IFormulaStoreFtueView
{
    IEnumerator ShowFtue();
}

public interface IFormulaGiftFtueView
{
    IEnumerator ShowFtue();
}

public enum eSecondryViewState
{
    none = 0,
    mainFtue = 1,
    missProgressFtue = 2,
    storeFtue = 3,
    giftFtue = 4,
}

/// <summary>One of the four first steps. The Escape key ends all but the first.</summary>
public interface IFormulaSecondryView
{
    eSecondryViewState viewState { get; }

    bool isActive { get; }

    void HandleBackClick();
}
