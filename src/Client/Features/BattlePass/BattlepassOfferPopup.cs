namespace Kestrune.Client.Features.BattlePass;

/// <summary>The popup that sells the premium side of a pass, alone or over the lounge.</summary>
public sealed class BattlepassOfferPopup : BgPopupBase, IPurchasePopup
{
    private const string OFFER_TEXTURE_NORMAL = "bg_offer_popup";
    private const string OFFER_TEXTURE_GOODS = "bg_offer_popup_goods";

    private BgBattlepassController? _controller;

    public BattlepassOfferPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = NO_TRANSITION;
    }

    /// <summary>The type of the pass whose premium side is sold.</summary>
    public int planType { get; private set; }

    /// <summary>Whether the popup is in sight, and not waiting for its turn.</summary>
    public bool battlepassOfferPopupIsInFront => Node.IsActiveInTree;

    public void Init(BgBattlepassController controller, BattlepassOpenOfferModel offer, FeatureSkin skin)
    {
        (_controller, planType) = (controller, offer.planType);
        ImageUtils.PopulateDynamicImages(Node, skin.sprites);
        var view = Node.Find<IBattlepassOfferView>(includeInactive: true)!;
        view.OnModelRecieved(controller, offer);
        LoadBackground(view, offer);
    }

    public bool TryPurchase(QuillmarGoodsList goods, int raffleWinnigIndex)
    {
        _controller?.OnPurchasedOutside(this, goods);
        return _controller != null;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        if (_controller is { } controller)
            listeners.Add(controller.onPlanChanged, CloseWithPlan);
    }

    /// <summary>Closes the offer when its pass is gone, so that nobody buys the next pass with it.</summary>
    private void CloseWithPlan()
    {
        if (_controller!.model.GetPlanByType(planType) == null)
            Close();
    }

    /// <summary>Loads the background that the message service has for this offer, if there is one.</summary>
    private void LoadBackground(IBattlepassOfferView view, BattlepassOpenOfferModel offer)
    {
        var name = offer.offerGoods.Goods.Count > 0 ? OFFER_TEXTURE_GOODS : OFFER_TEXTURE_NORMAL;
        Bg.C.ims.LoadBannerVisual($"{name}_{offer.planType}")
            .Done(
                visual =>
                {
                    if (visual?.LoadedSprite is { } sprite && !IsDestroyed)
                        view.SetBgImage(sprite);
                },
                error => Bg.ReportError($"{GetType().Name} has no background: {error.Message}")
            );
    }
}
