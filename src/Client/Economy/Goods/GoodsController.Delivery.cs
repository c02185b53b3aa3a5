using System.Collections;

namespace Kestrune.Client.Economy;

/// <summary>Lets goods fly from where they are shown to where they are counted.</summary>
public partial class GoodsController
{
    private const float TakeOffGap = 0.4f;
    private const float ChestTime = 3;
    private const float LastFlight = 1;

    /// <summary>The kinds of goods that were delivered since the lobby's views of them were last updated.</summary>
    private readonly List<GoodsType> _receivedGoodsTypeList = [];

    /// <summary>
    /// Lets items fly one after another, and counts all goods, even those without an item. During a game nothing flies.
    /// </summary>
    /// <param name="goods">All goods that were received.</param>
    /// <param name="itemsMap">The items that show the goods, or some of them.</param>
    /// <param name="onCompleted">Called when all goods but packs are counted; the last pack may still be flying.</param>
    public void DeliverGoods(
        QuillmarGoodsList goods,
        Dictionary<QuillmarGood, GoodsItemView>? itemsMap,
        Action? onCompleted = null
    ) => FrameHooks.StartRoutine(Deliver(goods, itemsMap, onCompleted));

    /// <summary>Delivers the goods that a container shows.</summary>
    public IEnumerator DeliverGoods(Node goodsContainer)
    {
        if (goodsContainer.Get<MiniGameGoodsContainer>() is not { } container)
            yield break;
        var isDone = false;
        container.DeliverGoods(() => isDone = true);
        yield return Wait.Until(() => isDone);
    }

    /// <summary>
    /// Delivers received goods from a container that already shows equal goods, such as those of an offer.
    /// </summary>
    public IEnumerator DeliverGoods(Node goodsContainer, QuillmarGoodsList goods, Action? onComplete = null)
    {
        if (goodsContainer.Get<MiniGameGoodsContainer>() is not { } container)
            yield break;
        var isDone = false;
        container.DeliverGoods(goods, () => isDone = true);
        yield return Wait.Until(() => isDone);
        onComplete?.Invoke();
    }

    /// <summary>
    /// Lets items fly one after another, each to the target that has the item's name. Only packs are added to what the player
    /// owns.
    /// </summary>
    public async Task DeliverGoodsAsync(QuillmarGoodsList goods, IReadOnlyList<GoodsItemView> itemsList)
    {
        foreach (var (good, view) in goods.Goods.Zip(itemsList))
            await Await(SendGood(view, GetGoodsTarget(view.Node.Name), good));
        Bg.C.tables.UpdateVouchers();
        UpdatePacksSoon(goods);
    }

    /// <summary>Replaces the chests in a map of items by the received ones, which know what was found in them.</summary>
    public void TryHandleGoodsMapChestFix(QuillmarGoodsList? goods, Dictionary<QuillmarGood, GoodsItemView>? itemsMap)
    {
        if (goods == null || itemsMap == null)
        {
            Bg.Report($"{nameof(GoodsController)} {nameof(TryHandleGoodsMapChestFix)} good were null");
            return;
        }
        var shown = itemsMap.Keys.OfType<GoodBag>().OrderBy(chest => chest.AssetId);
        var received = goods.Goods.OfType<GoodBag>().OrderBy(chest => chest.AssetId);
        foreach (var (old, chest) in shown.Zip(received).ToArray())
        {
            itemsMap.Remove(old, out var view);
            itemsMap[chest] = view!;
        }
    }

    public void AddToReceivedGoodsList(GoodsType goodsType)
    {
        if (!_receivedGoodsTypeList.Contains(goodsType))
            _receivedGoodsTypeList.Add(goodsType);
    }

    /// <summary>
    /// Updates what the lobby shows of vouchers, the album and boosters, if any of them were delivered since the last call.
    /// </summary>
    public void UpdateReceivedGoodsInLobby()
    {
        foreach (var type in _receivedGoodsTypeList)
            if (type == GoodsType.Voucher)
                Bg.C.tables.UpdateVouchers();
            else if (type == GoodsType.Album)
                Bg.C.album.UpdateAlbumInventoryFromServer();
            else if (type == GoodsType.Booster)
                Bg.C.album.SendGetTableConfigCommand();
        _receivedGoodsTypeList.Clear();
    }

    private IEnumerator Deliver(
        QuillmarGoodsList goods,
        Dictionary<QuillmarGood, GoodsItemView>? itemsMap,
        Action? onCompleted
    )
    {
        if (itemsMap != null)
        {
            TryHandleGoodsMapChestFix(goods, itemsMap);
            // The container may show other goods before these have flown.
            itemsMap = new(itemsMap);
        }
        var flight = Bg.M.goods.TakeOff(goods);
        var chests = ShowChests(goods);
        var delivery = new Delivery(goods, flight, CountCoins: Withhold(Coins(goods)));
        var time = itemsMap == null ? 0 : TakeOff(delivery, itemsMap);
        Try(TryUpdateGems, goods);
        var onlyChests =
            goods.Goods.TrueForAll(good => good is GoodBag or GoodCoins) && goods.GetGoodsCoinsValue() == 0;
        yield return Wait.Seconds(Math.Max(0, time + (onlyChests ? 0 : LastFlight)));
        flight.LandAll();
        Bg.C.tables.UpdateVouchers();
        if (!flight.IsOutdated)
            UpdatePacksSoon(goods);
        CountWhatStays(goods, chests);
        if (itemsMap?.Keys.OfType<GoodCoins>().Any() != true)
            delivery.CountCoins();
        Try(UpdateAlbumBoosters, goods);
        onCompleted?.Invoke();
    }

    /// <summary>Keeps what was found in chests out of the balances until <see cref="CountWhatStays"/>.</summary>
    internal static GoodsOnShow ShowChests(QuillmarGoodsList goods)
    {
        var chests = new GoodsOnShow(found => Bg.C.goods.TryUpdateChests(found));
        chests.Add(new(goods.GetGoodsOfType<GoodBag>()));
        return chests;
    }

    /// <summary>
    /// Handles the goods that don't fly: chooses new boards and dice, and counts what was found in chests.
    /// </summary>
    internal void CountWhatStays(QuillmarGoodsList goods, GoodsOnShow chests)
    {
        Try(TryUpdateBoards, goods);
        Try(TryUpdateDice, goods);
        chests.End();
    }

    /// <returns>
    /// The seconds until the last item has taken off or, if the last one is a chest, has been shown; negative when nothing
    /// flies.
    /// </returns>
    private float TakeOff(Delivery delivery, Dictionary<QuillmarGood, GoodsItemView> itemsMap)
    {
        var time = -TakeOffGap;
        var inFront = 0;
        foreach (var (good, view) in itemsMap)
        {
            if (Bg.V.HasGame())
            {
                delivery.Count(good);
                continue;
            }
            if (good is GoodBag { CollectedGoods: not { Goods.Count: > 0 } })
                continue;
            time += TakeOffGap;
            var index = good is GoodCollectiblePack or GoodBag ? inFront++ : 0;
            Timer.Delay(time).Done(() => Send(good, view, delivery, index));
            if (good is GoodBag)
                time += ChestTime;
        }
        return time;
    }

    private void Send(QuillmarGood good, GoodsItemView view, Delivery delivery, int inFront)
    {
        // A player who closes the popup too soon misses the flight, but not the goods.
        if (view.isGone)
        {
            delivery.Count(good);
            return;
        }
        switch (good)
        {
            case GoodBag chest:
                Bg.C.cometEffects.CreateChestDelivery(chest, inFront, delivery.InFront, view.alphaGroup);
                break;
            case GoodVoucher:
                FrameHooks.StartRoutine(DeliverVoucher(view));
                break;
            case GoodCollectiblePack pack:
                AddToReceivedGoodsList(GoodsType.Album);
                Bg.C.cometEffects.CreateSinglePackComet(
                    pack.spriteId,
                    inFront,
                    delivery.InFront,
                    pack.IsJoker,
                    view.alphaGroup,
                    hideGoodsAfterDelivery: true,
                    pack
                );
                break;
            case GoodCoins:
                FlyCoins(
                    Coins(delivery.Goods),
                    view.Node.WorldCenter,
                    delivery.CountCoins,
                    canvasFadeOut: view.alphaGroup
                );
                break;
            default:
                if (Arrivals.Of(good) is { } target)
                    FrameHooks.StartRoutine(DeliverGoodToTarget(view, target, () => delivery.Flight.Land(good), good));
                else
                    Bg.Report($"Goods delivery unknown type {view.GetType().Name}");
                break;
        }
    }

    private static long Coins(QuillmarGoodsList goods) =>
        goods.GetGoodsOfType<GoodCoins>().Sum(coins => coins.Quantity);

    private static IPromise Await(IEnumerator routine)
    {
        var promise = new Promise();
        FrameHooks.StartRoutine(Steps());
        return promise;

        IEnumerator Steps()
        {
            yield return routine;
            promise.Resolve();
        }
    }

    /// <summary>Goods on their way, and how they are counted: all coins at once, every other good by itself.</summary>
    private sealed record Delivery(QuillmarGoodsList Goods, GoodsModel.Flight Flight, Action CountCoins)
    {
        /// <summary>The number of packs and chests, which appear side by side in front of everything else.</summary>
        public int InFront { get; } = Goods.Goods.Count(good => good is GoodCollectiblePack or GoodBag);

        /// <summary>Counts a good that can't fly: coins in the balance, others in <c>Bg.M.goods</c>.</summary>
        public void Count(QuillmarGood good)
        {
            if (good is GoodCoins)
                CountCoins();
            else
                Flight.Land(good);
        }
    }
}
