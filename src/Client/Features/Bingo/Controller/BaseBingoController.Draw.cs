/*
 * Asks the server for a draw and plays its answer step by step while carrying it into the progress
 * model. DrawBalls only sends the request; OnDrawBallMessageReceived queues DrawRoutine behind
 * shows that still run, and the routine goes through balls, cards, mini cards and bar in turn.
 * Cards change through UpdateTier, which ShowJoker shares. The last draw is kept so that
 * GetNextCrateTile can hand out its new crates one per call.
 */
using System.Collections;

namespace Kestrune.Client.Features.Bingo;

/// <summary>The part of the bingo's controller that draws balls, and shows what they do to the cards.</summary>
public abstract partial class BaseBingoController
{
    private BingoDrawBallModel? _lastDrawBallModel;
    /// <summary>
    /// Counts the calls of GetNextCrateTile since the last draw began to be shown; DrawRoutine sets
    /// it to 0 together with the draw.
    /// </summary>
    private int _nextCrateIndex;

    /// <summary>The card and the tile that the full bar has marked in the last draw; null when it has marked none.</summary>
    public (int TierIndex, int TileIndex)? randomlyMarkedTile =>
        _lastDrawBallModel?.tierUpdates.Find(update => update.randomDaubedTiles.Count > 0) is { } found
            ? (found.tierIndex, found.randomDaubedTiles[0])
            : null;

    /// <param name="ballsAmount">How many balls to draw: 1, or as many as the plan's multiple draw has.</param>
    /// <param name="bingoItemCost">What the draw costs, in balls. A player who has fewer is offered some.</param>
    public void DrawBalls(int ballsAmount, int bingoItemCost)
    {
        if (!isInteractable || isWaitingToCollect)
            return;
        if (bingoItemsCount < bingoItemCost)
        {
            OpenBingoItemPurchasePopup();
            return;
        }
        Hold("a draw", comms.SendDrawBallCommand(ballsAmount));
    }

    public void OnDrawBallMessageReceived(BingoDrawBallModel draw)
    {
        if (progress != null)
            Show("a draw", show => DrawRoutine(draw, show));
    }

    /// <summary>
    /// Takes the next new crate of the last draw: its card, its tile and its goods. The goods are null when none is left.
    /// </summary>
    public (int TierIndex, int TileIndex, QuillmarGoodsList? Goods) GetNextCrateTile()
    {
        var crates =
            from update in _lastDrawBallModel?.tierUpdates ?? []
            from crate in update.crateTiles
            select (update.tierIndex, crate.Key, (QuillmarGoodsList?)crate.Value);
        // Past the end this gives (0, 0, null), which looks like card 0, tile 0, so callers must
        // test the goods. With two new crates, the third call returns it.
        return crates.ElementAtOrDefault(_nextCrateIndex++);
    }

    private IEnumerator DrawRoutine(BingoDrawBallModel draw, LoungeHold show)
    {
        // Checked before anything is stored, so a refused draw leaves the model and the previous
        // draw untouched.
        if (draw.tierUpdates.Exists(IsKnown))
        {
            // The draw marks a tile that is already marked here, so the client's cards differ from the server's.
            HoldUntilAnswered("the cards", comms.SendGetPlanProgressCommand);
            yield break;
        }
        (_lastDrawBallModel, _nextCrateIndex) = (draw, 0);
        // Must come before UpdateTier, which empties the crates of marked tiles. Once gathered,
        // the goods are still counted by EndShow if the show is broken off.
        draw.tierUpdates.ForEach(HitCrates);
        UpdateBingoItems(draw.bingoItemsBalance);
        yield return ShowDrawnBalls(
            draw.drawnBingoBalls,
            [.. draw.tierUpdates.SelectMany(tier => tier.bombTiles.Concat(tier.explodedBombs)).Select(bomb => bomb.id)]
        );
        foreach (var update in draw.tierUpdates)
            yield return UpdateTier(update);
        // Adds only what is left: goods claimed through TakeCrateGoods while the cards were shown
        // are no longer in the list.
        CountHitCrates();
        yield return UpdateMiniTiers(draw);
        yield return UpdateProgressBar(draw);
        if (draw.boostersInventory != null)
            UpdateBoosterInventory(draw.boostersInventory);
        yield return ShowNextTierCollection();
        // Frees the lounge before the end of the routine; After disposes the same hold again when
        // the steps are over.
        show.Dispose();
        isWaitingToCollect = hasCompletedTiers;
        onDrawBallFinished.Raise();
    }

    /// <summary>
    /// A card or tile that the model doesn't have counts as unmarked.
    /// </summary>
    private bool IsKnown(TierUpdateDataModel update) =>
        update.daubedTiles.Exists(tile => IsTileMarked(update.tierIndex, tile));

    private IEnumerator ShowDrawnBalls(List<int> balls, List<int> bombs)
    {
        if (GetSubView<IBingoDrawnBallsView>() is not { } machine)
            yield break;
        var fade = GetSubView<IUIFade>();
        // Started without waiting, so the fade runs alongside the balls.
        if (fade != null)
            baseFeature.StartRoutine(fade.FadeOut());
        yield return machine.ShowBallsDrawn(balls, bombs);
        if (fade != null)
            baseFeature.StartRoutine(fade.FadeIn());
    }

    /// <summary>Shows what a joker has changed on a card.</summary>
    internal IEnumerator ShowJoker(TierUpdateDataModel update)
    {
        yield return UpdateTier(update);
        // Crates hit by a joker must have been passed to HitCrates before this method runs, since
        // UpdateTier has cleared them from the model by now.
        CountHitCrates();
        isWaitingToCollect = hasCompletedTiers;
    }

    private IEnumerator UpdateTier(TierUpdateDataModel update)
    {
        var cards = GetCardsGroupView();
        if (cards != null && update.daubedTiles.Count + update.meltedTiles.Count + update.bombTiles.Count > 0)
        {
            yield return cards.CenterTier(update.tierIndex);
            yield return cards.MarkCard(update);
        }
        // Follows MarkCard, so the model still has the old tiles, crates included, during that
        // step. It also runs when there is no view.
        UpdateModelFromTierUpdate(update);
        if (cards == null)
            yield break;
        yield return cards.UpdateCardBingoes(update.tierIndex);
        if (update.state == BingoTierModel.STATE_COMPLETE)
            yield return cards.SetAsReadyToCollect(update.tierIndex);
    }

    private void UpdateModelFromTierUpdate(TierUpdateDataModel update)
    {
        if (GetTier(update.tierIndex) is not { } tier)
            return;
        (tier.currentBingos, tier.state) = (update.currentBingos, update.state);
        foreach (var tile in update.meltedTiles)
            tier.blockedTiles[tile] = false;
        foreach (var tile in update.daubedTiles)
        {
            tier.markedTiles[tile] = true;
            tier.magnetizedTiles[tile] = BingoTierModel.NO_MAGNET;
            tier.cratedTiles[tile] = null;
            tier.bombedTiles[tile] = null;
        }
        // New bombs and crates are written after the marked tiles were cleared; the other way
        // round, a tile in both lists would lose its new content.
        foreach (var bomb in update.bombTiles)
            tier.bombedTiles[bomb.index] = bomb;
        foreach (var (tile, goods) in update.crateTiles)
            tier.cratedTiles[tile] = goods;
    }

    private IEnumerator UpdateMiniTiers(BingoDrawBallModel draw)
    {
        var view = GetSubView<IMiniTierGroupView>();
        foreach (var (index, update) in draw.miniTierUpdates.Index())
        {
            // Updates match mini cards by position; the first one without a card ends the whole
            // step.
            if (GetBingoMiniTierModel(index) is not { } card)
                yield break;
            if (view != null)
                yield return view.MarkCard(update);
            // A mini card with a successor is replaced below, so its last marks are shown but not
            // stored.
            if (!draw.newMiniTiers.TryGetValue(index, out var next))
            {
                update.daubedTiles.ForEach(tile => card.markedTiles[tile] = true);
                continue;
            }
            if (view != null)
                yield return view.CollectTier(index, card.jackpot);
            progress!.miniTiers[index] = next;
            view?.UpdateNewMiniTier(index);
        }
    }

    private IEnumerator UpdateProgressBar(BingoDrawBallModel draw)
    {
        var bar = progress!;
        // Remembered before the fields change, because the view gets the booster and quantity from
        // before the draw.
        var (booster, quantity) = (bar.currentBarBooster, bar.currentBarBoosterQuantity);
        // Uses the points and threshold from before the draw, so it must precede their update.
        // With 8 of 10 points, earning 3 gives 11 and the bar is full.
        var isFull = draw.duplicationBarPointsEarned + bar.duplicationBarPoints >= bar.duplicationBarThreshold;
        (bar.duplicationBarPoints, bar.duplicationBarThreshold) = (
            draw.duplicationBarPointsTotal,
            draw.duplicationBarThreshold
        );
        // Both right-hand values are read before either is assigned, so the old next booster moves
        // up when the draw names no current one.
        if (isFull)
            (bar.currentBarBooster, bar.nextBarBooster) = (
                draw.currentDuplicationBooster ?? bar.nextBarBooster,
                draw.nextDuplicationBooster ?? bar.nextBarBooster
            );
        if (draw.currentDuplicationBooster != null)
            bar.currentBarBoosterQuantity = draw.currentDuplicationBoosterQuantity;
        if (GetSubView<IBoostProgressBar>() is { } view)
            yield return view.Progress(isFull, booster, quantity);
    }
}
