/*
 * Shows the effect of the tile where a die's path ends. HandleTileLanding looks up the tile's type
 * on the board in play and runs the matching case; a type without a case shows nothing. It waits
 * for the wheel, the dice mania meter and the token's end animation, but not for the display of
 * won goods.
 */
using System.Collections;

namespace Kestrune.Client.Features.Snakes;

/// <summary>Shows what happens on the tile to which a die has led the token.</summary>
public abstract partial class BaseSnLController
{
    /// <summary>
    /// Gives EMPTY both for an index outside the board and for a tile without goods.
    /// </summary>
    private string TypeOf(int tileIndex) =>
        GetTileType(tileIndex) is { Goods.Count: > 0 } goods ? TileTypes.GetTileType(goods) : TileTypes.EMPTY;

    private IEnumerator HandleTileLanding(RollResultModel result, bool isDoubled)
    {
        // The path must not be empty; for locations 4, 9 the tile is 9.
        var tileIndex = result.throwDiceLocations[^1];
        var tileType = TypeOf(tileIndex);
        switch (tileType)
        {
            case TileTypes.EXCLUSIVE_STAGE:
                // Landing isn't enough: the stage must also be the first awarded good, or no entry
                // is scheduled.
                if (result.awardedGoods?.Goods.FirstOrDefault()?.ID == TileTypes.ID_EXCLUSIVE_STAGE)
                    OnReceivedExclusiveGood();
                break;
            case TileTypes.SPIN:
                if (GetSubView<IFeatureWheel>() is { } wheel && progress!.spinGoods.Count > 0)
                    yield return wheel.InitWithSpinStart(
                        baseFeature,
                        isDoubled,
                        progress.spinGoods,
                        result.spinIndex,
                        result.awardedGoods ?? new()
                    );
                break;
            case TileTypes.DOUBLE_PRIZE:
                ReportEventGeneral(MIX_PANEL_DOUBLE);
                if (!isDoubled)
                    onDoublePrizeStart.Raise(tileIndex);
                break;
            case TileTypes.END:
                yield return OnReachedEnd(tileIndex);
                break;
            case TileTypes.RANDOM_GOOD or TileTypes.GOOD_CHEST or TileTypes.REAL_GOOD or TileTypes.RANDOM_PACK:
                // Runs as a routine of its own, so this one ends without waiting for it.
                if (
                    result.awardedGoods is { Goods.Count: > 0 } goods
                    && GetSubView<ISnLGoodsDeliveryView>() is { } show
                )
                    baseFeature.StartRoutine(show.OnTileGoodsReceived(goods, tileType == TileTypes.RANDOM_GOOD));
                break;
            case TileTypes.DICE_MANIA:
                if (GetSubView<IDiceManiaView>() is { } meter)
                    yield return meter.DiceManiaDelivery(tileIndex);
                break;
        }
    }

    private IEnumerator OnReachedEnd(int tileIndex)
    {
        // A missing board or tile skips only this animation, not the token's.
        if (GetCurrentActiveBoardView()?.TryGetTile(tileIndex, out var tile) == true)
            tile.PlayTileGoodsAnimation(true);
        if (GetSubView<ISnLCharacterView>() is { } character)
            yield return character.PlayEndAnimationRoutine();
    }
}
