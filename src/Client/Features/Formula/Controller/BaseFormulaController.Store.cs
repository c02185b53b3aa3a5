using System.Collections;

namespace Kestrune.Client.Features.Formula;

/// <summary>The store, and what is offered to whoever runs out of guesses.</summary>
public abstract partial class BaseFormulaController
{
    private const float OPEN_PURCHASE_BUTTON_CLICK_TIMEOUT = 2;

    private bool _isOpeningPurchaseWindow;
    private int _storeItemForPurchaseIndex;
    private bool _isBuying;

    /// <summary>What the player has clicked while something else was shown.</summary>
    private int? _wantedOffer;

    protected abstract int TRIGGER_INSUFFICIENT_MAIN_CURRENCY { get; }

    protected abstract int TRIGGER_INSUFFICIENT_2_FREE_SHELVES { get; }

    /// <summary>Shows what there is for such a moment.</summary>
    protected abstract void TriggerIMSEvent(int trigger);

    /// <summary>Buys an offer. While something is shown it is done right after.</summary>
    public void TrySendStoreExchangeCommand(int storeItemIndex)
    {
        // The second half of a double click doesn't mean the offer that comes next.
        if (isHurrying || (_isBuying && storeItemIndex == _storeItemForPurchaseIndex))
            return;
        if (!CanAffordStoreItem(storeItemIndex))
        {
            GetSubView<IFormulaStoreView>()?.ShowInsufficientTooltip(storeItemIndex);
            return;
        }
        if (!isInteractable)
        {
            _wantedOffer = storeItemIndex;
            return;
        }
        _isBuying = true;
        _storeItemForPurchaseIndex = storeItemIndex;
        Hold("an offer", comms.SendExchangeStorePrizeCommand(storeItemIndex));
    }

    public void OnExchangeStorePrizeMessageReceived(FormulaExchangeStorePrizeModel exchange)
    {
        if (progress != null)
            progress.storeGoods = exchange.storeGoods;
        _owed.Add(exchange.goodsReward);
        Bg.M.purse.Set(FormulaStoreGood.CODE, exchange.shopCurrencyBalance, _owed.all);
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
        using var show = Hold("what was bought");
        try
        {
            yield return GetSubView<IFormulaStoreView>()?.PurchaseStoreItemRoutine(_storeItemForPurchaseIndex, bought);
        }
        finally
        {
            _owed.Pay(bought);
        }
        show.Dispose();
        onStorePrizeExchanged.Raise();
    }
}
