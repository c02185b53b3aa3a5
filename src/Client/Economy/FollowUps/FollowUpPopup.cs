using System.Collections;

namespace Kestrune.Client.Economy;

/// <summary>A game of luck after a purchase: for a price, the player can multiply the coins that they have bought.</summary>
public abstract class FollowUpPopup : OwingPopup, IPurchasePopup, IPurchaseCancelled
{
    private IMSInteractionZone _iZone = new();

    protected FollowUpPopup() => transitionOut = SLIDE_OUT_DOWN;

    protected static WheelForMoneyModel model => Bg.M.wheel;

    protected bool hasSpinned { get; private set; }

    /// <summary>The goods that were bought, and those won in the game once the player has paid for it.</summary>
    protected QuillmarGoodsList goods { get; private set; } = new();

    /// <summary>The coins from the purchase before the game, which the game multiplies.</summary>
    protected long purchaseAmount { get; private set; }

    protected string price =>
        CashierExtensions.GetPriceText(model.multiplyersWheelPrice, model.multiplyersWheelInternalPackgeId);

    /// <summary>The button with which the player buys a game.</summary>
    protected abstract Button buyButton { get; }

    public bool TryPurchase(QuillmarGoodsList won, int raffleWinnigIndex)
    {
        if (hasSpinned)
            return false;
        hasSpinned = true;
        model.Win(won, Bg.M.player.balance);
        // After another login, the balance includes what was bought, but not yet what was won.
        if (!owed.all.Contains(goods))
            owed.Add(won);
        goods.AccumulateGoods(won, stack: true);
        SetButtons(false);
        Reveal(raffleWinnigIndex);
        return true;
    }

    /// <summary>Lets the player try again, or closes the popup when the game was paid for and its coins came with a login.</summary>
    public void OnPurchaseCancelled()
    {
        if (Bg.C.ims.imsHandler.GetIZone(_iZone.Id) == null)
            Close();
        else
            SetButtons(true);
    }

    public override void OnCloseClick()
    {
        Bg.C.sound.PlaySfx("NEW_BUTTON_CLICK");
        if (!hasSpinned && owed.HandOver(goods))
            Bg.C.store.OpenPaymentSuccessPopup(goods, Bg.C.store.lastSuccesfullPurchase?.isExternal == true);
        else
            base.OnCloseClick();
    }

    protected static IPromise<BgPopupBase> CreateAsync<T>(
        SceneObjectRef template,
        IMSInteractionZone iZone,
        QuillmarGoodsList goods
    )
        where T : FollowUpPopup =>
        BgViewFactory
            .CreateAsync<T>(
                template,
                iZone,
                popup =>
                {
                    (popup._iZone, popup.goods, popup.purchaseAmount) = (iZone, goods, goods.GetGoodsCoinsValue());
                    popup.owed.Add(goods);
                }
            )
            .Then(BgPopupBase (popup) => popup);

    /// <summary>Plays the game so that it ends at the prize that the server has drawn.</summary>
    /// <param name="index">The index of the drawn prize.</param>
    protected abstract void Reveal(int index);

    protected abstract void ShowResult(int index);

    protected override void OnAdded()
    {
        base.OnAdded();
        Bg.C.popups.SetModalAlpha(BgPopupManager.MODAL_BG_ALPHA_DARKER);
        listeners.Add(buyButton.OnClick, Buy);
        if (isFirstTimeAdded)
            Bg.ReportEvent(BgTrackedEvent.MGAPShown, "");
    }

    protected void Buy()
    {
        SetButtons(false);
        Bg.C.ims.imsHandler.ExecuteAction(_iZone, 0);
    }

    /// <summary>Lets all goods fly to where they are counted, and closes the popup.</summary>
    protected IEnumerator Collect(Button button, Node container)
    {
        Bg.C.sound.PlaySfx("WHEEL_FOR_MONEY_COLLECT");
        button.Interactable = false;
        yield return owed.Deliver(container, owed.all.FirstOrDefault() ?? goods);
        Close();
    }

    private void SetButtons(bool areUsable)
    {
        buyButton.Interactable = areUsable;
        closeButton?.Node.Active = areUsable;
    }
}
