/*
 * Sends a purchase to the server and shows its result, and opens offers of guesses. The answer
 * updates the offers and the store balance at once, while the bought goods stay in _owed until
 * ExchangeStorePrizeRoutine has shown them. The offer's index is kept in a field from request to
 * show.
 */
using System.Collections;

namespace Kestrune.Client.Features.Formula;

/// <summary>The part of the formula's controller that buys offers of the store, and offers the player more guesses.</summary>
public abstract partial class BaseFormulaController
{
    private const float OPEN_PURCHASE_BUTTON_CLICK_TIMEOUT = 2;

    private readonly OfferPause _offerPause = new(OPEN_PURCHASE_BUTTON_CLICK_TIMEOUT);
    private int _storeItemForPurchaseIndex;

    protected abstract int TRIGGER_INSUFFICIENT_MAIN_CURRENCY { get; }

    protected abstract int TRIGGER_INSUFFICIENT_2_FREE_SHELVES { get; }

    /// <summary>Shows the message service's offer for an event.</summary>
    protected abstract void TriggerIMSEvent(int trigger);

    /// <summary>Buys an offer of the store. A player who can't pay for it is told so.</summary>
    public void TrySendStoreExchangeCommand(int storeItemIndex)
    {
        if (!isInteractable)
        {
            QuillmarLogger.Info($"{GetType().Name} TrySendStoreExchangeCommand controller is not interactable");
            return;
        }
        // Also false for an index without an offer, so no request is sent for one.
        if (!CanAffordStoreItem(storeItemIndex))
        {
            GetSubView<IFormulaStoreView>()?.ShowInsufficientTooltip(storeItemIndex);
            return;
        }
        // The answer's routine reads this index later, so it must not change before the show has
        // used it.
        _storeItemForPurchaseIndex = storeItemIndex;
        Hold("an offer", comms.SendExchangeStorePrizeCommand(storeItemIndex));
    }

    public void OnExchangeStorePrizeMessageReceived(FormulaExchangeStorePrizeModel exchange)
    {
        if (progress != null)
            progress.storeGoods = exchange.storeGoods;
        _owed.Add(exchange.goodsReward);
        Bg.M.goods.Set(FormulaStoreGood.CODE, exchange.shopCurrencyBalance);
        baseFeature.StartRoutine(ExchangeStorePrizeRoutine(exchange.goodsReward));
    }

    public void OpenBuyCurrencyPopup() => OpenPurchaseView(TRIGGER_INSUFFICIENT_MAIN_CURRENCY);

    private void OpenPurchaseView(int imsTrigger)
    {
        // Both triggers share one pause, so an offer for one can hold back the other. Leaving the
        // lounge ends the pause.
        if (_offerPause.TryBegin())
            TriggerIMSEvent(imsTrigger);
    }

    private IEnumerator ExchangeStorePrizeRoutine(QuillmarGoodsList bought)
    {
        using var show = Hold("what was bought");
        try
        {
            yield return GetSubView<IFormulaStoreView>()?.PurchaseStoreItemRoutine(_storeItemForPurchaseIndex, bought);
        }
        finally
        {
            // In a finally block, so that the goods reach the balances even if the view is missing
            // or its show fails.
            _owed.Pay(bought);
        }
        // Released before the signal, so that this hold no longer blocks what listeners do.
        show.Dispose();
        onStorePrizeExchanged.Raise();
    }
}
