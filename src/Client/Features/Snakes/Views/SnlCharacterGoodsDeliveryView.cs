/*
 * Shows won goods in containers made from a template and used again. A delivery takes a free
 * container, fills and places it, and starts its animation. The caller waits only for the first
 * part of this, while a second routine hides the container later and so frees it for another
 * delivery.
 */
using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Snakes;

/// <summary>Shows the goods that the player has won on a tile, above the token or, where there is no room, below it.</summary>
public sealed class SnlCharacterGoodsDeliveryView : LoungeModule<BaseSnLController>, ISnLGoodsDeliveryView
{
    private const float goodsDeliveryWaitDuration = 0.35f;
    private const float waitDurationAfterGoodsDelivery = 1;

    /// <summary>The height of the goods above the token's point.</summary>
    private const float positionOffset = 138;

    /// <summary>The distance of the goods below the token's point, where there is no room above.</summary>
    private const float positionBelow = 46;

    /// <summary>
    /// The containers made so far. An inactive one is free, so the active flag is the only record
    /// of use, and deliveries that overlap get different containers.
    /// </summary>
    private readonly List<Node> _goodsContainersParents = [];

    [FromView]
    private readonly Template _goodContainerParentTemplate = null!;

    public IEnumerator OnTileGoodsReceived(QuillmarGoodsList goods, bool isRandomGood)
    {
        // Without a token there is no place for the goods, so the routine ends without showing
        // them or waiting.
        if (controller.GetCharacterView()?.characterTransform is not { } token)
            yield break;
        var container = GetGoodsContainer();
        var holder = container.Descendant("goodsContainer")!;
        services.PopulateGoodsCoinText(
            holder,
            holder.Child("coins")!,
            holder.Child("otherGoods")!,
            goods,
            $"{eGoodsPrize.character}"
        );
        Place(container, token);
        services.PlaySound(isRandomGood ? SnLLounge.SOUND_RECEIVE_RANDOM_GOODS : SnLLounge.SOUND_RECEIVE_GOODS);
        container.Active = true;
        container.Get<Animator>()!.Play("deliver");
        // Runs beside this routine: the caller goes on after 0.35 seconds, while the container
        // stays visible for 1.35 seconds in all.
        services.StartRoutine(WaitForDeliveryToEndAndClearGoods(container));
        yield return Wait.Seconds(goodsDeliveryWaitDuration);
    }

    protected override void OnModel() { }

    private Node GetGoodsContainer()
    {
        if (_goodsContainersParents.Find(free => !free.Active) is { } found)
            return found;
        var container = _goodContainerParentTemplate.Create(Node);
        _goodsContainersParents.Add(container);
        return container;
    }

    private void Place(Node container, Node token)
    {
        var place = Node.FromWorld(token.WorldPosition);
        // There is room if the container's upper half fits above its raised middle. With a height
        // of 100, a token at 200 puts the goods at 62, but one at 150 puts them below, at 196.
        var hasRoom = place.Y - positionOffset > container.Height / 2;
        var half = container.Width / 2;
        // Keeps the container within the view's left and right edges. It must not be wider than
        // the view, because Math.Clamp throws when the lower limit exceeds the upper one.
        container.LocalPosition = new SKPoint(
            Math.Clamp(place.X, half, Node.Width - half),
            hasRoom ? place.Y - positionOffset : place.Y + positionBelow
        );
    }

    private static IEnumerator WaitForDeliveryToEndAndClearGoods(Node container)
    {
        yield return Wait.Seconds(goodsDeliveryWaitDuration + waitDurationAfterGoodsDelivery);
        container.Active = false;
    }
}
