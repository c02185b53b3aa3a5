using System.Collections;

namespace Kestrune.Client.Features.BattlePass;

/// <summary>The popup with the lounge of a pass.</summary>
public sealed class BattlepassPopup : BgFeaturePopupBase, IVideoAdRedeemer
{
    public override bool TryPurchase(QuillmarGoodsList goods, int raffleWinnigIndex)
    {
        if (!Bg.C.battlepass.isPurchasing)
            return base.TryPurchase(goods, raffleWinnigIndex);
        Bg.C.battlepass.OnPurchaseSuccessfullFromLounge(goods);
        return true;
    }

    public bool TryRedeemAd(QuillmarGoodsList goods)
    {
        Bg.C.battlepass.OnAdRedeemed(goods);
        return true;
    }
}

/// <summary>Shows what the premium side offers, and sells it.</summary>
public interface IBattlepassOfferView
{
    void OnModelRecieved(BgBattlepassController controller, BattlepassOpenOfferModel offer);

    /// <summary>Art behind the offer.</summary>
    void SetBgImage(Sprite sprite);
}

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

/// <summary>Pays what the end of the main pass has brought, or its full vault.</summary>
public sealed class BattlepassEndGamePopupHandler : OwingPopup
{
    [FromView]
    private readonly Node _vaultPanel = null!;

    [FromView]
    private readonly Node _vaultAndGoodsPanel = null!;

    [FromView]
    private readonly Node _goodsPanel = null!;

    public BattlepassEndGamePopupHandler()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = NO_TRANSITION;
    }

    /// <returns>False when there is nothing to show.</returns>
    public bool TurnOnEndPlanPanel(BattlepassEndPlanAwardModel award, BgBattlepassController controller)
    {
        var (goods, vault) = (new QuillmarGoodsList(), award.vaultAwardedPrizes);
        foreach (var good in award.freePassAwardedPrizes.Goods.Concat(award.premiumPassAwardedPrizes.Goods))
            goods.AddGood(good, stack: true);
        var shown =
            vault.Goods.Count == 0 ? _goodsPanel
            : goods.Goods.Count == 0 ? _vaultPanel
            : _vaultAndGoodsPanel;
        foreach (var other in new[] { _vaultPanel, _vaultAndGoodsPanel, _goodsPanel })
            other.Active = other == shown;
        if (goods.Goods.Count == 0 && vault.Goods.Count == 0)
            return false;
        var panel = shown.Find<IBattlepassEndPlanPanel>()!;
        panel.Show(goods, vault);
        // Beside the rewards the vault's coins are only told.
        var flying = shown == _vaultPanel ? vault : goods;
        owed.Add(flying);
        if (shown == _vaultAndGoodsPanel)
            controller.baseFeature.UpdateGoods(vault);
        // Another popup may come in between; this one still ends.
        panel.collectButton.OnClick.AddOnce(() => FrameHooks.StartRoutine(Collect(panel, flying)));
        return true;
    }

    private IEnumerator Collect(IBattlepassEndPlanPanel panel, QuillmarGoodsList goods)
    {
        panel.collectButton.Interactable = false;
        yield return owed.Deliver(panel.goodsContainer, goods);
        if (!IsDestroyed)
            Close();
    }
}
