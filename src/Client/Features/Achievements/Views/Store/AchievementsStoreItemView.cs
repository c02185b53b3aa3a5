/*
 * Shows one offer and takes it through purchase and delivery. A click sends the store index and
 * sets _isWaiting, which ends with OnRedeem or OnRefused. OnRedeem starts DeliverGoodsRoutine,
 * during which _isDelivering makes InitView ignore updates; the routine then calls InitView itself
 * to catch up. BagBeingDelivered is shared by all offers of the scene and blocks further purchases
 * until the bag's offer is drawn again or destroyed.
 */
using System.Collections;

namespace Kestrune.Client.Features.Achievements;

/// <summary>An offer of the achievements' store, with its goods, its price, and how often the player has bought it.</summary>
public sealed class AchievementsStoreItemView : Component
{
    private const string ANIM_KEY_IDLE = "idle";
    private const string ANIM_KEY_IDLE_COMPLETED = "idle_complete";
    private const string ANIM_KEY_COMPLETED = "limitReached";

    /// <summary>The opacity of an offer that is sold out.</summary>
    private const float SoldOut = 0.45f;

    /// <summary>
    /// The offer whose bag the player is buying or opening; null without one. There is only one at a time, since the content of a
    /// bag takes the whole screen.
    /// </summary>
    private static AchievementsStoreItemView? BagBeingDelivered
    {
        get => Scene.Current.Single<AchievementsStoreItemView>();
        set => Scene.Current.SetSingle(value);
    }

    [FromView]
    private readonly Node _awardedGoodsContainer = null!;

    /// <summary>The picture that stays on the shelf while the good itself flies.</summary>
    [FromView]
    private readonly Node _goodDuplicate = null!;

    [FromView]
    private readonly Picture _chargedGoodImage = null!;

    [FromView]
    private readonly Button _btn = null!;

    [FromView]
    private readonly Label _costTxt = null!,
        _quantityTxt = null!;

    [FromView]
    private readonly Node _quantityBg = null!;

    private AchievementsStoreOfferModel? _offer;
    private int _storeIndex;
    private bool _isDelivering;

    /// <summary>Whether the player has bought the offer, and the server hasn't answered yet.</summary>
    private bool _isWaiting;

    private static BaseAchievementsController Controller => Achievements.controller;

    private static IBaseFeature Services => Achievements.controller.baseFeature;

    private Animator Anim => Node.Get<Animator>()!;

    public void InitView(AchievementsStoreOfferModel offer, int offerStoreIndex)
    {
        if (_isDelivering)
            return;
        var isNew = offer != _offer;
        (_offer, _storeIndex) = (offer, offerStoreIndex);
        // ShowOffer restarts the animation and hides the duplicate picture, so it runs only for a
        // changed offer. The button below depends on the balance too and is set on each call.
        if (isNew)
            ShowOffer(offer);
        _btn.OnClick.RemoveAll();
        _btn.OnClick.Add(OnItemClicked);
        _btn.Interactable = !_isWaiting && !offer.isSoldOut && CanPay(offer);
        // Reached after a refusal or at the end of a delivery, as InitView returns early while
        // goods fly. This lets other offers be bought again.
        if (!_isWaiting && BagBeingDelivered == this)
            BagBeingDelivered = null;
    }

    /// <summary>Called when the server has refused a purchase, perhaps this one.</summary>
    public void OnRefused() => _isWaiting = false;

    public void OnRedeem(AchievementsRedeemStoreItemModel model)
    {
        _isWaiting = false;
        Services.StartRoutine(DeliverGoodsRoutine(model.storeOffer));
    }

    protected override void OnDestroy()
    {
        // A destroyed offer gets no further InitView from its routine, so the bag has to be
        // released here, or it would go on blocking purchases.
        if (BagBeingDelivered == this)
            BagBeingDelivered = null;
    }

    /// <summary>
    /// Without a model the comparison with null is false, so even a free offer can't be bought
    /// then.
    /// </summary>
    private static bool CanPay(AchievementsStoreOfferModel offer) =>
        Controller.GetMultiDaysTasksModel()?.itemsBalance >= offer.price;

    private static QuillmarGoodsList FirstOf(QuillmarGoodsList goods) => new(goods.Goods.Take(1));

    private void ShowOffer(AchievementsStoreOfferModel offer)
    {
        Services.PopulateGoods(_awardedGoodsContainer, FirstOf(offer.awardedGoods), eGoodsPrize.plan);
        _awardedGoodsContainer.Alpha = offer.isSoldOut ? SoldOut : 1;
        _goodDuplicate.Alpha = 0;
        _chargedGoodImage.Node.Active = offer.price > 0;
        // The price is checked first, so the charged goods of a free offer aren't read.
        if (offer.price > 0 && Bg.C.goods.TryGetSprite(offer.chargedGoods.Goods[0].GoodName, out var picture))
            _chargedGoodImage.Sprite = picture!;
        _costTxt.Text = offer.price > 0 ? $"{offer.price}" : Bg.M.text.GetText("achievements free");
        _btn.Node.Active = !offer.isSoldOut;
        ShowQuantity(offer);
        Anim.KeepStateOnDisable(true);
        Anim.Play(offer.isSoldOut ? ANIM_KEY_IDLE_COMPLETED : ANIM_KEY_IDLE);
    }

    private void ShowQuantity(AchievementsStoreOfferModel offer)
    {
        _quantityBg.Active = true;
        // The count is capped at the limit: 5 purchases of 3 read "3/3".
        _quantityTxt.Text = $"{Math.Min(offer.counter, offer.threshold)}/{offer.threshold}";
    }

    private void OnItemClicked()
    {
        // Checked again at the click, since the balance may have changed, or another offer's bag
        // may have been started, after the button was last set.
        if (_offer is not { } offer || !CanPay(offer) || BagBeingDelivered != null)
            return;
        // Claimed before the command is sent, so that no other purchase can start between the
        // click and the server's answer.
        if (Controller.TryGetChestFromGoods(offer.awardedGoods) != null)
            BagBeingDelivered = this;
        _isWaiting = true;
        _btn.Interactable = false;
        Controller.OnStoreItemClicked(_storeIndex);
    }

    private IEnumerator DeliverGoodsRoutine(AchievementsStoreOfferModel offer)
    {
        _isDelivering = true;
        _btn.Interactable = false;
        Services.PlaySound("bought");
        // Fills the duplicate before the flight, so that the shelf isn't empty once the good
        // leaves its container.
        Services.PopulateGoods(_goodDuplicate, FirstOf(offer.awardedGoods), eGoodsPrize.plan);
        _goodDuplicate.Alpha = offer.isSoldOut ? SoldOut : 1;
        ShowQuantity(offer);
        if (offer.isSoldOut)
        {
            _btn.Node.Active = _quantityBg.Active = false;
            Anim.Play(ANIM_KEY_COMPLETED);
        }
        Controller.SetCloseButtonInteractable(false);
        yield return Controller.Deliver(_awardedGoodsContainer, offer.awardedGoods);
        Controller.SetCloseButtonInteractable(true);
        _isDelivering = false;
        // The shelves can be rebuilt during the flight, which destroys this view. Otherwise the
        // offer from the server's answer is drawn, with its new count.
        if (!IsDestroyed)
            InitView(offer, _storeIndex);
    }
}
