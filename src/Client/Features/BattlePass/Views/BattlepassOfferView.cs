/*
 * Fills the purchase screen from an offer and sends the purchase to the controller.
 * OnModelRecieved passes the plan and controller on to the lounge modules below this node, lays
 * out the goods paid at once, writes the prices and connects the button. A click locks that button
 * until the controller signals a cancelled purchase. Separately, enabling the view starts a
 * routine that scrolls once through the goods if they overflow.
 */
using System.Collections;
using System.Globalization;

namespace Kestrune.Client.Features.BattlePass;

/// <summary>Sells the premium side of a pass. If the purchase also pays rewards at once, the view shows them.</summary>
public sealed class BattlepassOfferView : Component, IBattlepassOfferView
{
    private const float DelayBeforeSweep = 1;
    private const float ItemWidth = 130;
    /// <summary>
    /// Seconds for one direction; there and back takes 5.
    /// </summary>
    private const float _withGoodsScrollDuration = 2.5f;

    [FromView]
    private readonly Node _noGoodsContainer = null!,
        _withGoodsContainer = null!,
        _crossPrice = null!;

    [FromView]
    private readonly Label _priceTxt = null!,
        _crossPriceTxt = null!;

    [FromView]
    private readonly Button _purchaseButton = null!;

    [FromView]
    private readonly ScrollView _withGoodsScrollRect = null!;

    [FromView]
    private readonly Picture _background = null!;

    private static BgBattlepassController Pass => Bg.C.battlepass;

    public void OnModelRecieved(BgBattlepassController controller, BattlepassOpenOfferModel offer)
    {
        // Inactive modules are included because some hide themselves and still need the model. The
        // plan type is set first, since their OnSetModel already reads it.
        foreach (var module in Node.FindAll<BattlepassLoungeModuleBase>(includeInactive: true))
        {
            module.SetPlanType(offer.planType);
            module.SetModel(controller);
        }
        var goods = new QuillmarGoodsList();
        goods.AccumulateGoods(offer.offerGoods, stack: true);
        _withGoodsContainer.Active = goods.Goods.Count > 0;
        _noGoodsContainer.Active = !_withGoodsContainer.Active;
        if (_withGoodsContainer.Active)
        {
            var row = _withGoodsScrollRect.Content;
            // The row is never narrower than the visible area. In a view 500 wide, three goods
            // need 390 and the row stays at 500, while five need 650 and leave something to
            // scroll.
            row.Width = Math.Max(_withGoodsScrollRect.Node.Width, goods.Goods.Count * ItemWidth);
            controller.baseFeature.PopulateGoods(row, goods, eGoodsPrize.plan);
        }
        _priceTxt.Text = Price(offer.premiumPassPrice);
        _crossPriceTxt.Text = Price(offer.premiumCrossPassPrice);
        // Without a positive former price, the crossed-out one is hidden.
        _crossPrice.Active = offer.premiumCrossPassPrice > 0;
        // A later model would otherwise add a second handler, and one click would purchase the
        // earlier offer too.
        _purchaseButton.OnClick.RemoveAll();
        _purchaseButton.OnClick.Add(() => Purchase(offer));
    }

    public void SetBgImage(Sprite sprite)
    {
        _background.Sprite = sprite;
        _background.Node.Active = true;
    }

    protected override void OnCreate() => Pass.onPurchaseCancelled.Add(OnPurchaseCancel);

    protected override void OnEnable() => Run(Sweep());

    /// <summary>
    /// The signal belongs to the controller, not to this view, so the handler has to be taken off
    /// when the view goes.
    /// </summary>
    protected override void OnDestroy() => Pass.onPurchaseCancelled.Remove(OnPurchaseCancel);

    /// <summary>
    /// The invariant culture keeps the decimal point in every language: 4.99 becomes "$4.99".
    /// </summary>
    private static string Price(float price) => string.Create(CultureInfo.InvariantCulture, $"${price}");

    private void Purchase(BattlepassOpenOfferModel offer)
    {
        // Prevents a second purchase while the first is pending. OnPurchaseCancel makes the button
        // usable again.
        _purchaseButton.Interactable = false;
        Pass.Purchase(0, offer.packageId, offer.externalPackageId, offer.packageMetaData);
    }

    private void OnPurchaseCancel() => _purchaseButton.Interactable = true;

    /// <summary>Scrolls through the rewards and back when there are more than fit.</summary>
    private IEnumerator Sweep()
    {
        // Waits only while there is a popup above that isn't in front. Without any popup the
        // condition holds at once.
        yield return Wait.Until(() =>
            Node.FindAbove<BattlepassOfferPopup>() is not { battlepassOfferPopupIsInFront: false }
        );
        yield return Wait.Seconds(DelayBeforeSweep);
        if (_withGoodsScrollRect.Range > 0)
            _withGoodsScrollRect
                .ScrollTo(_withGoodsScrollRect.Range, _withGoodsScrollDuration, Ease.InOutSine)
                .Loop(2, yoyo: true);
    }
}
