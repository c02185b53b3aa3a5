using System.Collections;

namespace Kestrune.Client.Features.Formula;

/// <summary>The store, and what is offered to whoever runs out of guesses.</summary>
public abstract partial class BaseFormulaController
{
    private const float OPEN_PURCHASE_BUTTON_CLICK_TIMEOUT = 2;

    private bool _isOpeningPurchaseWindow;

    protected abstract int TRIGGER_INSUFFICIENT_MAIN_CURRENCY { get; }

    protected abstract int TRIGGER_INSUFFICIENT_2_FREE_SHELVES { get; }

    /// <summary>Shows what there is for such a moment.</summary>
    protected abstract void TriggerIMSEvent(int trigger);

    public void TrySendStoreExchangeCommand(int storeItemIndex)
    {
        if (!isInteractable)
        {
            QuillmarLogger.Info($"{GetType().Name} TrySendStoreExchangeCommand controller is not interactable");
            return;
        }
        if (!CanAffordStoreItem(storeItemIndex))
        {
            GetSubView<IFormulaStoreView>()?.ShowInsufficientTooltip(storeItemIndex);
            return;
        }
        isInteractable = false;
        _storeItemForPurchaseIndex = storeItemIndex;
        comms.SendExchangeStorePrizeCommand(storeItemIndex);
    }

    private int _storeItemForPurchaseIndex;

    public void OnExchangeStorePrizeMessageReceived(FormulaExchangeStorePrizeModel exchange)
    {
        if (progress != null)
            progress.storeGoods = exchange.storeGoods;
        _owed.Add(exchange.goodsReward);
        Bg.M.purse.Set(FormulaStoreGood.CODE, exchange.shopCurrencyBalance, _owed);
        baseFeature.StartRoutine(ExchangeStorePrizeRoutine(exchange.goodsReward));
    }

    public void OpenBuyCurrencyPopup() => OpenPurchaseView(TRIGGER_INSUFFICIENT_MAIN_CURRENCY);

    private void OpenPurchaseView(int imsTrigger)
    {
        if (_isOpeningPurchaseWindow)
            return;
        _isOpeningPurchaseWindow = true;
        TriggerIMSEvent(imsTrigger);
        Timer.Delay(OPEN_PURCHASE_BUTTON_CLICK_TIMEOUT, () => _isOpeningPurchaseWindow = false);
    }

    private IEnumerator ExchangeStorePrizeRoutine(QuillmarGoodsList bought)
    {
        try
        {
            yield return GetSubView<IFormulaStoreView>()?.PurchaseStoreItemRoutine(_storeItemForPurchaseIndex, bought);
        }
        finally
        {
            PayOwed(bought);
            isInteractable = true;
        }
        onStorePrizeExchanged.Raise();
    }
}
