using System.Collections;

namespace Kestrune.Client.Economy;

/// <summary>Shows a group of goods, and delivers all of them but the coins, which are only a text.</summary>
public abstract class GoodsGroupBase : BgViewBehaviour
{
    private const float PackGap = 0.3f;
    private const float PackTime = 2.67f;
    private const float VoucherTime = 1.2f;
    private const float PlusFadeTime = 0.3f;

    private readonly List<Node> _pluses = [];

    [FromView("container", Optional = true)]
    private readonly Node? _containerOfView = null;

    [FromView(Optional = true)]
    private readonly TextField? _amountText = null;

    [FromView(Optional = true)]
    private readonly Node? _coinIcon = null;

    [FromView(Optional = true)]
    private readonly Template? _plus = null;

    private QuillmarGoodsList? _goods;

    /// <summary>Whether packs, vouchers and plus signs vanish from the row when the goods fly away.</summary>
    public bool hideGoodsAfterDelivery { get; set; } = true;

    /// <summary>
    /// Whether the lobby turns to the room where the most valuable voucher can be used, while the vouchers fly.
    /// </summary>
    public bool deliverVoucher { get; set; } = true;

    /// <summary>Whether the board, the dice or the best pack is left out, since it is shown large elsewhere.</summary>
    public bool disregardHighestCard { get; set; }

    public bool showPackCardsAmount { get; set; } = true;

    /// <summary>Whether there is a plus sign between the coins and the first item.</summary>
    public bool createFirstPlus { get; set; }

    public Node? coinIcon => _coinIcon;

    public Dictionary<QuillmarGood, GoodsItemView> goodsItemMap { get; } = [];

    public Node container => _containerOfView ?? Node;

    protected virtual GoodsTemplates templates { get; } = new PromotionGoodsTemplates_OneSizeWithoutCoins();

    /// <summary>Shows the given goods; null leaves the current ones.</summary>
    public virtual void Init(QuillmarGoodsList? goods, CurrencyFormat format = CurrencyFormat.LONG)
    {
        if (goods == null)
            return;
        _goods = goods;
        Clear();
        ShowCoins(goods.GetGoodsCoinsValue(), format);
        CreateItems(disregardHighestCard ? goods.RemoveBigGoodsFromGoodsList().Goods : goods.Goods);
        Bg.C.goods.AdjustFitForOneSizeGoods(container);
    }

    /// <summary>
    /// Delivers all goods but the coins, and calls back when the player has them, even if the view is gone by then.
    /// </summary>
    public void DeliverGoods(Action? onGoodsDelivered = null) =>
        FrameHooks.StartRoutine(FlyGoodsToPlace(onGoodsDelivered));

    public IEnumerator FlyGoodsToPlace(Action? onGoodsDelivered = null)
    {
        var goods = _goods ?? new QuillmarGoodsList();
        var flight = Bg.M.goods.TakeOff(goods);
        var chests = GoodsController.ShowChests(goods);
        // At once, as a message with the whole balance may come before the gems have arrived.
        Bg.C.goods.TryUpdateGems(goods);
        var packs = goods.GetGoodsOfType<GoodCollectiblePack>().Count;
        var (packIndex, voucherDelay, biggestBet) = (0, 0f, 0);
        if (!Bg.V.HasGame())
            foreach (var (good, view) in goodsItemMap.ToArray())
                switch (view.isGone ? null : good)
                {
                    case GoodVoucher voucher:
                        biggestBet = Math.Max(biggestBet, voucher.EntryCost);
                        voucherDelay = Math.Max(voucherDelay, SendVoucher(voucher, view));
                        break;
                    case GoodCollectiblePack pack:
                        Bg.C.cometEffects.CreatePackComet(
                            pack.spriteId,
                            packIndex++,
                            packs,
                            pack.IsJoker,
                            view.alphaGroup,
                            hideGoodsAfterDelivery,
                            pack
                        );
                        break;
                    case GoodGem:
                        yield return Bg.C.goods.DeliverSecondaryCurrency(view, good);
                        flight.Land(good);
                        break;
                    case GoodPicker:
                        yield return Deliver(good, view, GoodsType.Hammer);
                        break;
                    case GoodCollectiblesBooster:
                        yield return Deliver(good, view, GoodsType.Booster);
                        break;
                    case GoodSnLRegularRoll:
                        FrameHooks.StartRoutine(Deliver(good, view, GoodsType.SnLRegular));
                        break;
                }
        if (deliverVoucher && biggestBet > 0)
            GoToRoom(biggestBet);
        if (hideGoodsAfterDelivery)
            foreach (var plus in _pluses.Where(plus => !plus.IsDestroyed))
                plus.Tween().Fade(0, PlusFadeTime);
        var vouchersTime = voucherDelay + VoucherTime;
        var packsTime = packs > 0 ? (packs - 1) * PackGap + PackTime : 0;
        Timer.Delay(vouchersTime).Done(Bg.C.tables.UpdateVouchers);
        Timer
            .Delay(packsTime)
            .Done(() =>
            {
                if (!flight.IsOutdated)
                    Bg.C.album.TryUpdateGoodsPacks(goods);
            });
        yield return Wait.Seconds(Math.Max(vouchersTime, packsTime));
        flight.LandAll();
        Bg.C.goods.CountWhatStays(goods, chests);
        onGoodsDelivered?.Invoke();

        IEnumerator Deliver(QuillmarGood good, GoodsItemView view, GoodsType target) =>
            Bg.C.goods.DeliverGoodToTarget(view, target, () => flight.Land(good), good);
    }

    protected virtual void CreateItems(List<QuillmarGood> goods)
    {
        var place = new GoodsPlace(container, templates, showPackCardsAmount);
        var hasCoins = goods.Exists(good => good is GoodCoins { Quantity: > 0 });
        foreach (var good in goods)
            if (good is not GoodCoins && GoodsItems.Create(place, good) is { } view)
            {
                if (_plus != null && (goodsItemMap.Count > 0 || (hasCoins && createFirstPlus)))
                    AddPlus(view.Node);
                goodsItemMap[good] = view;
            }
    }

    private static void GoToRoom(int bet)
    {
        if (Bg.M.lobby.GetTableByBet(bet) is { } table && Bg.M.lobby.GetRoomByTableId(table.id) is { } room)
            // Some rooms have no page in the lobby; then the player stays where they are.
            Bg.V.lobby?.roomGroupView.GoToRoom(room).DoneQuietly();
    }

    private float SendVoucher(GoodVoucher voucher, GoodsItemView view)
    {
        var delay = 0.2f + 0.2f * Random.Shared.NextSingle();
        Timer
            .Delay(delay)
            .Done(() =>
            {
                if (!view.isGone)
                    Bg.C.cometEffects.CreateVoucherEffect(
                        view.alphaGroup,
                        voucher.EntryCost,
                        hideGoodsAfterDelivery,
                        voucher
                    );
            });
        return delay;
    }

    private void ShowCoins(long amount, CurrencyFormat format)
    {
        if (_amountText == null)
            return;
        _amountText.Node.Active = amount > 0;
        if (_coinIcon != null)
            _coinIcon.Active = amount > 0;
        _amountText.text = Currency.Format(amount, "", format);
    }

    private void AddPlus(Node before)
    {
        var plus = _plus!.Create(container);
        plus.Index = before.Index;
        _pluses.Add(plus);
    }

    private void Clear()
    {
        foreach (var node in goodsItemMap.Values.Select(view => view.Node).Concat(_pluses))
            if (!node.IsDestroyed)
                MiniGameGoodsContainer.Remove(node);
        goodsItemMap.Clear();
        _pluses.Clear();
    }
}
