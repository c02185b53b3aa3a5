using System.Collections;
using static Kestrune.Client.Features.Tiles.TileMatchingTileTypes;

namespace Kestrune.Client.Features.Tiles;

/// <summary>Draws tiles, and shows what follows, such as matches, boosters and gifts.</summary>
public abstract partial class BaseTileMatchingController
{
    private const int Match = 3;

    /// <summary>
    /// The index of the tower that the player clicked for the last draw. This tower brings the next tile to the middle.
    /// </summary>
    private int _lastDrawnStackIndex;

    private int? _nextStackIndex;

    public void TryDrawTile(int stackIndex)
    {
        if (!isInteractable)
        {
            Log("controller isnt interactable");
            return;
        }
        if (ShowWhatWaits())
            return;
        if (mainCurrencyBalance < 1)
        {
            Log("not enough currency");
            OpenMainCurrencyPurchaseView();
            return;
        }
        _lastDrawnStackIndex = stackIndex;
        Hold("a tile", comms.SendDrawTileCommand());
    }

    /// <summary>
    /// Lets the player draw from a tower as soon as the present draw has been shown, unless a prize or a full bar comes first.
    /// </summary>
    /// <param name="stackIndex">The index of the tower; null to draw nothing after all.</param>
    public void DrawNext(int? stackIndex) => _nextStackIndex = stackIndex;

    public void OnTileDrawnMessageReceived(TileMatchingDrawTileModel drawn)
    {
        if (progress is not { } known)
            return;
        FollowMomentum(drawn.tileContainer);
        var (before, stars) = SetContainer(known, drawn.tileContainer, drawn.tierState, drawn.tierProgress);
        known.boosterProgress = drawn.boosterProgress ?? known.boosterProgress;
        known.nextTile = drawn.nextTile;
        if (drawn.tileGood is { } found)
            baseFeature.UpdateGoods(found);
        var booster = drawn.awardableBooster?.Goods.FirstOrDefault();
        if (booster != null)
            AddBooster(booster);
        activePlan!.mainCurrencyBalance = known.mainCurrencyBalance = drawn.mainCurrencyBalance;
        OnBalancesTold(GoodTileMatchingFlips.CODE);
        onMainCurrencyBalanceChanged.Raise();
        Show(
            "a tile",
            TileDrawRoutine(new(before, drawn.tileContainer, stars) { Booster = booster, Goods = drawn.tileGood })
        );
    }

    /// <summary>
    /// Shows the prize or the full bar that has to be dealt with before the next draw; false when there is neither.
    /// </summary>
    private bool ShowWhatWaits()
    {
        if (planState == TileMatchingProgressModel.STATE_COMPLETE)
            onPlanComplete.Raise();
        else if (tierState == TileMatchingProgressModel.STATE_COMPLETE)
            onTierComplete.Raise();
        else if (isBarFull)
            onContainerIsFull.Raise();
        else
            return false;
        return true;
    }

    /// <summary>Stores the bar and the tier that an answer has told.</summary>
    /// <returns>The bar before, and the stars that the player has won.</returns>
    private (TilesContainerModel Before, int Stars) SetContainer(
        TileMatchingProgressModel known,
        TilesContainerModel container,
        string tierState,
        ProgressModel? tierProgress
    )
    {
        var (before, stars) = (known.tileContainer, known.tierProgress.balance);
        (known.tileContainer, known.tierState) = (container, tierState);
        known.tierProgress = tierProgress ?? known.tierProgress;
        if (container.momentumEndDate > 0)
            StartMomentumTimer(container.momentumEndDate);
        return (before, known.tierProgress.balance - stars);
    }

    private IEnumerator TileDrawRoutine(Move move)
    {
        // It may still be set if the player has left the lounge in the middle of a draw.
        _nextStackIndex = null;
        onTileDrawSequenceStart.Raise();
        if (GetSubView<ITileContainerView>() is { } bar && move.After.snapshots is [var placed, ..])
        {
            var tile = placed[move.Place];
            yield return Place(move, bar, placed, tile);
            // On an empty shelf, a twin becomes any fruit, and not the copy that its explanation promises. The introduction has explained
            // boosters before the player could spend one.
            if (tile.tileType != TILE_TYPE_TWINS || (move.Place > 0 && !move.IsFromBooster))
                yield return TryShowNewTileFtue(tile);
            if (tile.tileType == TILE_TYPE_TWINS && move.After.snapshots is [_, var turned, ..])
            {
                (placed, tile) = (turned, turned[move.Place]);
                yield return bar.RevealTwins(move.Place, tile);
            }
            yield return Deliver(move, bar, placed, tile);
        }
        if (move.Before.momentumIndex < move.After.momentumIndex)
            yield return OnMomentumWentUpRoutine(move.Before.momentumIndex, move.After.momentumIndex);
        OnTileRoutineEnd(move.After);
    }

    private IEnumerator Place(
        Move move,
        ITileContainerView bar,
        List<TileMatchingTileModel> placed,
        TileMatchingTileModel tile
    )
    {
        if (GetTileShiftAmount(placed, move.Place) is > 0 and var shifted)
            baseFeature.StartRoutine(bar.ShiftTilesRight(move.Place, shifted, placed));
        yield return move.IsFromBooster
            ? bar.PlaceTwinTileFromBooster(move.Place, tile)
            : bar.PlaceNewTile(_lastDrawnStackIndex, move.Place, tile);
    }

    /// <summary>
    /// Counts the places to the right of a new tile that have to be shown anew, since tiles there make room for it. Returns 0 if
    /// the next place is free.
    /// </summary>
    /// <param name="placed">The bar with the new tile in its place.</param>
    /// <param name="place">The place of the new tile.</param>
    public static int GetTileShiftAmount(List<TileMatchingTileModel> placed, int place) =>
        placed.ElementAtOrDefault(place + 1) is { isEmpty: false }
            ? placed.SkipLast(1).Skip(place).TakeWhile(tile => !tile.isEmpty).Count()
            : 0;

    private IEnumerator Deliver(
        Move move,
        ITileContainerView bar,
        List<TileMatchingTileModel> placed,
        TileMatchingTileModel tile
    )
    {
        switch (tile.tileType)
        {
            case TILE_TYPE_BOOSTERS:
                yield return DeliverToBoosterBar(move, bar);
                break;
            case TILE_TYPE_MINIJACKPOT:
                yield return bar.DeliverSingleToTier(move.Place, placed, move.Stars);
                break;
            // A match consists of the new tile and the two before it.
            case TILE_TYPE_FRUIT
                when move.Place >= Match - 1
                    && (move.Stars != 0 || tierState == TileMatchingProgressModel.STATE_COMPLETE):
                yield return bar.DeliverMatchThreeToTier(move.Place - Match + 1, placed, move.Stars);
                yield return TryShowMatchThreeFtue();
                break;
            case TILE_TYPE_GOOD:
                var from = bar.GetTileView(move.Place);
                baseFeature.StartRoutine(bar.DoTileGoodsAnimation(move.Place));
                if (move.Goods != null && GetSubView<ITileMatchingGiftView>() is { } gift)
                    yield return gift.StartOpenGiftRoutine(move.Goods, from);
                break;
        }
    }

    private IEnumerator DeliverToBoosterBar(Move move, ITileContainerView bar)
    {
        if (GetSubView<ITileMatchingBoosterProgressBarView>() is { } boosters)
        {
            yield return bar.DeliverBoosterToDuplicateBar(move.Place, boosters.Node);
            if (move.Booster is { } booster)
                yield return boosters.FillComplete(booster, GetBoosterBalance(booster.TypeCode));
            else
                boosters.FillPartial();
        }
        if (move.Booster != null)
            onBoostersBalanceChanged.Raise();
    }

    private void OnTileRoutineEnd(TilesContainerModel after)
    {
        resyncTilesAfterDrawSequenceEnd.Raise();
        _show.End();
        if (tierState == TileMatchingProgressModel.STATE_COMPLETE)
            onTierComplete.Raise();
        onTileDrawSequenceEnd.Raise();
        // A full bar is lost with its plan, in which nothing can be drawn any more.
        if (isTimeUp)
            return;
        if (after.isBarFull)
            onContainerIsFull.Raise();
        else if (_nextStackIndex is { } tower && tierState != TileMatchingProgressModel.STATE_COMPLETE)
            TryDrawTile(tower);
    }

    /// <summary>
    /// The changes to show when a tile comes into the bar. The progress itself may change again during the show.
    /// </summary>
    /// <param name="Stars">The stars that the tile has won.</param>
    private sealed record Move(TilesContainerModel Before, TilesContainerModel After, int Stars)
    {
        public int Place => After.tileInsertIndex;

        public bool IsFromBooster { get; init; }

        /// <summary>The booster that the full booster bar has brought; null for none.</summary>
        public QuillmarGood? Booster { get; init; }

        /// <summary>The goods from a gift; null for none.</summary>
        public QuillmarGoodsList? Goods { get; init; }
    }
}
