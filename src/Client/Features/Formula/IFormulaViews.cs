using System.Collections;

namespace Kestrune.Client.Features.Formula;

/// <summary>The orbs from which a row is laid. What returns a routine ends when it was seen.</summary>
public interface IFormulaBankView
{
    /// <summary>An orb flies from the bank into the row.</summary>
    IEnumerator MoveBankOrbToTargetRoutine(int bankOrbIndex, int targetCurrentGuessOrbIndex, int colorId);

    /// <summary>It flies back, perhaps before it has arrived.</summary>
    IEnumerator UndoOrbRoutine(int currentGuessOrbIndex, int bankOrbIndex);
}

/// <summary>The row that is being laid.</summary>
public interface IFormulaGuessRowView
{
    /// <summary>One orb after the other lights up or cracks.</summary>
    /// <param name="attemptResult">The judged row.</param>
    /// <param name="wasAlreadyConfirmed">Places that were right before.</param>
    IEnumerator ShowFeedbackForOrb(
        IReadOnlyList<FormulaOrbModel> attemptResult,
        IReadOnlyList<bool> wasAlreadyConfirmed
    );

    /// <summary>Those that are newly right send sparks to the stone.</summary>
    IEnumerator FlyConfirmedParticlesToSlotRoutine(
        IReadOnlyList<FormulaOrbModel> attemptResult,
        IReadOnlyList<bool> wasAlreadyConfirmed
    );
}

/// <summary>The judged rows.</summary>
public interface IFormulaGuessHistoryView
{
    /// <summary>The judged row, the last one of the controller's history, moves in among the others.</summary>
    IEnumerator AnimateNewHistoryRowRoutine(IReadOnlyList<FormulaOrbModel> rowData);
}

/// <summary>The stone on which the found part of the code lights up.</summary>
public interface IFormulaCorrectOrbsView
{
    /// <summary>The whole code is found: its prize flies to the store.</summary>
    IEnumerator FlyRunestoneToStoreCurrencyRoutine(long formulaGoodAmount);
}

/// <summary>The moment in which a code is broken.</summary>
public interface IFormulaBrokenView
{
    /// <summary>Shows the whole code and what it brings; ends when the player has answered.</summary>
    IEnumerator ShowCodeRoutine(IReadOnlyList<FormulaOrbModel> code, QuillmarGoodsList goods);
}

/// <summary>The bar of misses.</summary>
public interface IFormulaMissProgressView
{
    void FillPartial();

    /// <summary>It is full, and pays: <see cref="BaseFormulaController.DeliverGoods"/>. What is left over begins the next bar.</summary>
    IEnumerator FillComplete(QuillmarGoodsList goods);
}

public interface IFormulaGiftSupriseCollectView
{
    /// <summary>The gift below a place opens, and what was in it flies away: <see cref="BaseFormulaController.DeliverGoods"/>.</summary>
    IEnumerator CollectGiftRoutine(int orbIndex, QuillmarGoodsList goods);
}

public interface IFormulaStoreView
{
    /// <summary>What was bought flies away: <see cref="BaseFormulaController.DeliverGoods"/>.</summary>
    IEnumerator PurchaseStoreItemRoutine(int itemIndex, QuillmarGoodsList awardedGoods);

    void ShowInsufficientTooltip(int storeItemIndex);
}

/// <summary>Arrows over the bank; it ends with the first orb or the way back, and calls <see cref="BaseFormulaController.OnMainFtueFinish"/>.</summary>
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

/// <summary>One of the four first steps. The key that leads back ends all but the first.</summary>
public interface IFormulaSecondryView
{
    eSecondryViewState viewState { get; }

    bool isActive { get; }

    void HandleBackClick();
}
