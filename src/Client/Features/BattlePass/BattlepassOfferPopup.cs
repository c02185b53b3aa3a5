namespace Kestrune.Client.Features.BattlePass;

/// <summary>The popup that offers the premium side, alone or over the lounge.</summary>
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

    /// <summary>The pass that it sells.</summary>
    public int planType { get; private set; }

    /// <summary>Seen, and not waiting for its turn.</summary>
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

    /// <summary>Nobody buys the next pass by the offer of the last one.</summary>
    private void CloseWithPlan()
    {
        if (_controller!.model.GetPlanByType(planType) == null)
            Close();
    }

    /// <summary>The message service may have a picture for the offer of each pass.</summary>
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
