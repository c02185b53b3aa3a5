using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Economy;

/// <summary>
/// Lets a picture of an item fly to where its goods are counted, while the item itself stays in its place, hidden.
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

    /// <summary>Hides an item, and returns a picture of it at the same place under another parent.</summary>
    public Node CopyViewAndHideOrigin(GoodsItemView view, Node parent)
    {
        var copy = Portrait.Stand(view.Node, parent);
        view.alphaGroup.Alpha = 0;
        return copy;
    }

    /// <summary>
    /// Lets an item fly to where its goods are counted. When no such place is on the screen, a strip slides in, or the item
    /// rises and fades.
    /// </summary>
    /// <param name="good">The item that flies.</param>
    /// <param name="goodsType">The kind of goods, which decides on the target.</param>
    /// <param name="onComplete">Called when the good is to be counted.</param>
    /// <param name="prize">The goods that the item stands for.</param>
    public IEnumerator DeliverGoodToTarget(
        GoodsItemView good,
        GoodsType goodsType,
        Action? onComplete = null,
        QuillmarGood? prize = null
    )
    {
        Bg.Report($"Goods delivery start. type: {goodsType}");
        AddToReceivedGoodsList(goodsType);
        // The bingo's boosters are of one kind, but each has a button of its own.
        var target = (prize == null ? null : GetGoodsTarget(prize.GoodName)) ?? GetGoodsTarget(goodsType);
        yield return SendGood(good, target ?? CallStrip(good, prize), prize);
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

    /// <param name="view">The picture that flies. It is destroyed when it has arrived.</param>
    /// <param name="prize">The goods that arrive; null when no amount is to rise beside the target.</param>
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

    /// <summary>
    /// Lets gems fly to their balance, which already includes them, or to a strip that slides in for them.
    /// </summary>
    public IEnumerator DeliverSecondaryCurrency(GoodsItemView itemsView, QuillmarGood? prize = null) =>
        DeliverGoodToTarget(itemsView, GoodsType.MiniGameSecondaryCurrency, prize: prize);

    public IEnumerator DeliverVoucher(GoodsItemView? voucherView)
    {
        AddToReceivedGoodsList(GoodsType.Voucher);
        if (voucherView != null)
            yield return SendGoodToTheAbyss(voucherView);
    }

    public void DeliverCoins(GoodCoins coins, GoodsItemView view, Action? onCompleted = null) =>
        DeliverCoins(coins.Quantity, view.Node.WorldCenter, onCompleted, updateModel: true, view.alphaGroup);

    /// <param name="quantity">The value of the coins that fly.</param>
    /// <param name="startPosition">The point of the scene from which the coins fly.</param>
    /// <param name="onCompleted">Called when the last coin has arrived.</param>
    /// <param name="updateModel">Whether the coins are added to the balance, as soon as they are in the air.</param>
    /// <param name="canvasFadeOut">The item that stood for the coins, and fades.</param>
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

    /// <summary>Keeps won coins out of the balance until the returned action adds them.</summary>
    /// <returns>An action that adds the coins to the balance, unless a login has done so meanwhile.</returns>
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

    /// <summary>Lets coins fly from a picture to the balance, which slides in for them.</summary>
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

    /// <summary>
    /// Lets a strip that counts a prize slide in, and returns it; null for prizes without an amount, and when the item is gone.
    /// </summary>
    private static GoodsMiniHeaderView? CallStrip(GoodsItemView view, QuillmarGood? prize)
    {
        if (
            view.isGone
            || prize is null or GoodCollectiblesBooster or GoodInGameBooster or GoodAdsRemoval or GoodBattlepass
        )
            return null;
        var strip = Bg.C.cometEffects.GetMiniGoods(prize.TypeCode);
        strip.Await(prize, view.Node.Find<Picture>()?.Sprite, Bg.M.goods.Total(prize.TypeCode), HeaderTime);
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
