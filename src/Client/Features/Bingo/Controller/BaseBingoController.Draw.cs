using System.Collections;

namespace Kestrune.Client.Features.Bingo;

/// <summary>The way from a draw to marked cards.</summary>
public abstract partial class BaseBingoController
{
    /// <summary>What hit crates hold, and nobody has counted yet.</summary>
    private readonly List<QuillmarGoodsList> _hitCrates = [];

    /// <summary>They run one after the other.</summary>
    private readonly List<Routine> _shows = [];

    private BingoDrawBallModel? _lastDrawBallModel;
    private int _nextCrateIndex;

    /// <param name="ballsAmount">1, or that of a multiple draw.</param>
    /// <param name="bingoItemCost">What it costs; the server knows it, too.</param>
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

    public virtual void UpdateBingoItems(int balance)
    {
        if (progress != null)
            progress.bingoItemsBalance = balance;
        else if (activePlan != null)
            activePlan.bingoItemsBalance = balance;
        onBingoItemCountChanged.Raise();
    }

    /// <summary>Something else has brought balls.</summary>
    public virtual void AddBingoItems(int amount) => UpdateBingoItems(bingoItemsCount + amount);

    public virtual void UpdateBoosterInventory(Dictionary<string, int> inventory)
    {
        if (progress != null)
            progress.boostersInventory = inventory;
        onBoosterInventoryChanged.Raise();
    }

    public void AddBoosterItemInventory(string boosterKey, int amount) =>
        UpdateBoosterItemInventory(boosterKey, GetBoosterCount(boosterKey) + amount);

    public void UpdateBoosterItemInventory(string boosterKey, int balance) =>
        UpdateBoosterInventory(new(progress?.boostersInventory ?? []) { [boosterKey] = balance });

    /// <summary>Where the next crate goes that the bar pays: the crates of the last draw, one after the other.</summary>
    public (int TierIndex, int TileIndex, QuillmarGoodsList? Goods) GetNextCrateTile()
    {
        var crates =
            from update in _lastDrawBallModel?.tierUpdates ?? []
            from crate in update.crateTiles
            select (update.tierIndex, crate.Key, (QuillmarGoodsList?)crate.Value);
        return crates.ElementAtOrDefault(_nextCrateIndex++);
    }

    /// <summary>Whoever lets them fly from a hit crate counts them.</summary>
    /// <returns>False when they are counted already.</returns>
    public bool TakeCrateGoods(QuillmarGoodsList goods) => _hitCrates.Remove(goods);

    private bool isShowing => _shows.Exists(show => !show.IsDone);

    /// <summary>Shows what an answer has changed. The steps may free the lounge before their end.</summary>
    private void Show(string reason, Func<LoungeHold, IEnumerator> steps)
    {
        _shows.RemoveAll(show => show.IsDone);
        _shows.Add(baseFeature.StartRoutine(After(_shows.LastOrDefault(), Hold(reason), steps)));
    }

    private static IEnumerator After(Routine? last, LoungeHold hold, Func<LoungeHold, IEnumerator> steps)
    {
        using (hold)
        {
            if (last != null)
                yield return last;
            yield return steps(hold);
        }
    }

    /// <summary>Nobody will see the rest; what was won with it is counted.</summary>
    private void EndShow()
    {
        _shows.ForEach(baseFeature.StopRoutine);
        _shows.Clear();
        CountHitCrates();
    }

    protected void CountHitCrates()
    {
        var unseen = _hitCrates.ToArray();
        _hitCrates.Clear();
        foreach (var goods in unseen)
            baseFeature.UpdateGoods(goods);
    }

    private IEnumerator DrawRoutine(BingoDrawBallModel draw, LoungeHold show)
    {
        if (draw.tierUpdates.Exists(IsKnown))
        {
            // It has come twice, or the cards aren't what they should be.
            Hold("the cards", comms.SendGetPlanProgressCommand());
            yield break;
        }
        (_lastDrawBallModel, _nextCrateIndex) = (draw, 0);
        draw.tierUpdates.ForEach(HitCrates);
        UpdateBingoItems(draw.bingoItemsBalance);
        yield return ShowDrawnBalls(
            draw.drawnBingoBalls,
            [.. draw.tierUpdates.SelectMany(tier => tier.bombTiles.Concat(tier.explodedBombs)).Select(bomb => bomb.id)]
        );
        foreach (var update in draw.tierUpdates)
            yield return UpdateTier(update);
        CountHitCrates();
        yield return UpdateMiniTiers(draw);
        yield return UpdateProgressBar(draw);
        if (draw.boostersInventory != null)
            UpdateBoosterInventory(draw.boostersInventory);
        yield return ShowNextTierCollection();
        show.Dispose();
        isWaitingToCollect = hasCompletedTiers;
        onDrawBallFinished.Raise();
    }

    private bool IsKnown(TierUpdateDataModel update) =>
        update.daubedTiles.Exists(tile => IsTileMarked(update.tierIndex, tile));

    private IEnumerator ShowDrawnBalls(List<int> balls, List<int> bombs)
    {
        if (GetSubView<IBingoDrawnBallsView>() is not { } machine)
            yield break;
        if (GetSubView<IUIFade>() is not { } fade)
        {
            yield return machine.ShowBallsDrawn(balls, bombs);
            yield break;
        }
        baseFeature.StartRoutine(fade.FadeOut());
        yield return machine.ShowBallsDrawn(balls, bombs);
        baseFeature.StartRoutine(fade.FadeIn());
    }

    /// <summary>A joker marks a tile as a ball does.</summary>
    internal IEnumerator ShowJoker(TierUpdateDataModel update)
    {
        yield return UpdateTier(update);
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
        UpdateModelFromTierUpdate(update);
        if (cards == null)
            yield break;
        yield return cards.UpdateCardBingoes(update.tierIndex);
        if (update.state == BingoTierModel.STATE_COMPLETE)
            yield return cards.SetAsReadyToCollect(update.tierIndex);
    }

    internal void HitCrates(TierUpdateDataModel update) =>
        _hitCrates.AddRange(
            update.daubedTiles.Select(tile => GetTileGoods(update.tierIndex, tile)).OfType<QuillmarGoodsList>()
        );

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
            if (GetBingoMiniTierModel(index) is not { } card)
                yield break;
            if (view != null)
                yield return view.MarkCard(update);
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
        var (booster, quantity) = (bar.currentBarBooster, bar.currentBarBoosterQuantity);
        var isFull = draw.duplicationBarPointsEarned + bar.duplicationBarPoints >= bar.duplicationBarThreshold;
        (bar.duplicationBarPoints, bar.duplicationBarThreshold) = (
            draw.duplicationBarPointsTotal,
            draw.duplicationBarThreshold
        );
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
