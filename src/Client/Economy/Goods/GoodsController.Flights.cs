using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Economy;

/// <summary>
/// The ways on which single items fly. What flies is a likeness; the item itself stays behind, unseen. An item that has
/// gone by the time it should take off doesn't fly, but counts as delivered.
/// </summary>
public partial class GoodsController
{
    private const float FlightTime = 1.2f;
    private const float FlightScale = 0.3f;
    private const float FadeTime = 0.4f;
    private const float RiseTime = 0.8f;
    private const float Rise = 144;

    private const float CoinFadeTime = 0.3f;
    private const float HeaderTime = 3;
    private const float HeaderDelay = 0.6f;

    /// <summary>A likeness of an item in its place, under another parent.</summary>
    public Node CopyViewAndHideOrigin(GoodsItemView view, Node parent)
    {
        var copy = Portrait.Stand(view.Node, parent);
        view.alphaGroup.Alpha = 0;
        return copy;
    }

    /// <summary>Calls back when the item has nearly arrived. Without a place to fly to it rises and fades.</summary>
    /// <param name="good">The item.</param>
    /// <param name="goodsType">Says where to.</param>
    /// <param name="onComplete">Counts it.</param>
    /// <param name="prize">How much it is.</param>
    public IEnumerator DeliverGoodToTarget(
        GoodsItemView good,
        GoodsType goodsType,
        Action? onComplete = null,
        QuillmarGood? prize = null
    )
    {
        Bg.Report($"Goods delivery start. type: {goodsType}");
        AddToReceivedGoodsList(goodsType);
        // Gems are counted when their delivery begins.
        var before = prize switch
        {
            null => 0,
            GoodGem => Bg.M.player.gemBalance - prize.Quantity,
            _ => Bg.M.purse.Total(prize.TypeCode),
        };
        yield return SendGood(good, GetGoodsTarget(goodsType) ?? CallStrip(good, prize, before), prize);
        onComplete?.Invoke();
    }

    public IEnumerator SendGoodToTheAbyss(GoodsItemView goodView)
    {
        Bg.Report("Send Goods to Abyss start ");
        if (goodView.isGone)
            yield break;
        var copy = CopyViewAndHideOrigin(goodView, Bg.V.effectsLayer);
        copy.Tween().MoveWorld(copy.WorldPosition - new SKPoint(0, Rise), RiseTime).OnDone(copy.Destroy);
        yield return Wait.Seconds(RiseTime - FadeTime);
        copy.Tween().Fade(0, FadeTime);
        yield return Wait.Seconds(FadeTime);
    }

    /// <param name="view">A likeness that may go when it is there.</param>
    /// <param name="target">Where to.</param>
    /// <param name="prize">How much it is.</param>
    public IEnumerator SendToPlace(Node view, IGoodsTarget target, QuillmarGood? prize = null)
    {
        new PrizeFlight(prize)
        {
            Seconds = FlightTime,
            EndScale = FlightScale,
            Fade = FadeTime,
            Counted = prize == null ? null : () => target.Receive(prize),
        }.Send(view, target.targetPosition, view.Destroy);
        yield return Wait.Seconds(FlightTime - FadeTime);
    }

    /// <summary>Gems that are counted when all has flown.</summary>
    public IEnumerator DeliverSecondaryCurrency(GoodsItemView itemsView, QuillmarGood? prize = null)
    {
        var target =
            GetGoodsTarget(GoodsType.MiniGameSecondaryCurrency) ?? CallStrip(itemsView, prize, Bg.M.player.gemBalance);
        if (target != null)
            yield return SendGood(itemsView, target, prize);
    }

    public IEnumerator DeliverVoucher(GoodsItemView? voucherView)
    {
        AddToReceivedGoodsList(GoodsType.Voucher);
        if (voucherView != null)
            yield return SendGoodToTheAbyss(voucherView);
    }

    public void DeliverCoins(GoodCoins coins, GoodsItemView view, Action? onCompleted = null) =>
        DeliverCoins(coins.Quantity, view.Node.WorldCenter, onCompleted, updateModel: true, view.alphaGroup);

    /// <param name="quantity">How much they are worth.</param>
    /// <param name="startPosition">In the scene.</param>
    /// <param name="onCompleted">The last one has arrived.</param>
    /// <param name="updateModel">Adds them to the balance as soon as they are in the air.</param>
    /// <param name="canvasFadeOut">What stood for them, and fades.</param>
    public void DeliverCoins(
        long quantity,
        SKPoint startPosition,
        Action? onCompleted,
        bool updateModel,
        Node? canvasFadeOut = null
    )
    {
        FlyCoins(quantity, startPosition, updateModel ? Withhold(quantity) : null, onCompleted, canvasFadeOut);
    }

    private static void FlyCoins(
        long quantity,
        SKPoint startPosition,
        Action? count,
        Action? onCompleted = null,
        Node? canvasFadeOut = null
    ) =>
        Bg.C.cometEffects.CreateCoinBurst(
            startPosition,
            PrizeFlight.Coins(quantity),
            () =>
            {
                count?.Invoke();
                if (canvasFadeOut is { IsDestroyed: false })
                    canvasFadeOut.Tween().Fade(0, CoinFadeTime);
            },
            onCompleted
        );

    /// <summary>Coins that are won and not yet seen: a balance that the server tells meanwhile holds them already.</summary>
    /// <returns>Counts them, unless another login has.</returns>
    private static Action Withhold(long quantity)
    {
        var coins = new QuillmarGoodsList([new GoodCoins(quantity)]);
        Bg.M.player.goodsOnShow.Add(coins);
        return () =>
        {
            if (Bg.M.player.goodsOnShow.Remove(coins))
                Bg.M.player.balance += quantity;
        };
    }

    /// <summary>Coins fly from a picture to the balance that slides in for them.</summary>
    public IEnumerator CollectRewards(QuillmarGoodsList deltaGoods, Node coinIcon)
    {
        var start = coinIcon.WorldCenter;
        var count = Withhold(deltaGoods.GetGoodsCoinsValue());
        if (Bg.V.lobby?.GetMiniHeader() is not { } header)
        {
            count();
            yield break;
        }
        header.SlideInAndOut(HeaderTime);
        yield return Wait.Seconds(HeaderDelay);
        Bg.C.cometEffects.CreateCoinBurst(start, PrizeFlight.Coins(deltaGoods.GetGoodsCoinsValue()), count);
        yield return Wait.Seconds(HeaderTime);
    }

    /// <summary>Nothing on screen counts it: a strip slides in that does. What lasts for a time has no number to count.</summary>
    private static GoodsMiniHeaderView? CallStrip(GoodsItemView view, QuillmarGood? prize, long before)
    {
        if (
            view.isGone
            || prize is null or GoodCollectiblesBooster or GoodInGameBooster or GoodAdsRemoval or GoodBattlepass
        )
            return null;
        var strip = Bg.C.cometEffects.GetMiniGoods(prize.TypeCode);
        strip.Await(prize, view.Node.Find<Picture>()?.Sprite, before, HeaderTime);
        return strip;
    }

    private IEnumerator SendGood(GoodsItemView view, IGoodsTarget? target, QuillmarGood? prize)
    {
        if (target == null)
            yield return SendGoodToTheAbyss(view);
        else if (!view.isGone)
            yield return SendToPlace(
                CopyViewAndHideOrigin(view, Bg.V.effectsLayer),
                target,
                target is GoodsTarget { tellsAmount: true } ? null : prize
            );
    }
}
