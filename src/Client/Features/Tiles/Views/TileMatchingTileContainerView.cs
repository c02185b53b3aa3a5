/*
 * Plays the movements of the tiles in the bar and the flight of their stars to the tier. The
 * places are fixed and addressed by index: a shift hands tile data to another place, where the
 * tile slides in from its old one. Tiles delivered to the tier pass through
 * HandleStarsTilesSequence, which turns them into stars, closes the gap and sends one star with
 * the total to the tier view. UpdateView sets the bar up again from the controller's tiles and
 * raises _round, so that a removal still under way doesn't shift the new tiles.
 */
using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Tiles;

/// <summary>The bar that holds the tiles drawn by the player.</summary>
public sealed class TileMatchingTileContainerView : LoungeModule<BaseTileMatchingController>, ITileContainerView
{
    private const int TILE_MATCH_AMOUNT = 3;
    /// <summary>
    /// The layer of the bar's animator that holds the locked or unlocked look of the last place,
    /// apart from the layer on which "failure" plays.
    /// </summary>
    private const int EXPANDED = 1;

    private const double DrawTime = 0.42;
    private const double ShiftTime = 0.22;
    private const double TwinDelayBefore = 0.22;
    private const double TwinDelayAfter = 0.45;
    private const double StarsPause = 0.15;
    private const double GatherTime = 0.3;
    private const double StarFlightTime = 0.48;
    private const double FallGap = 0.04;

    private static readonly Ease Way = Ease.Bezier(.45f, 0, .2f, 1);

    [FromView]
    private readonly TileMatchingTileItemView[] _tilesView = null!;

    [FromView]
    private readonly Node _starsDeliveryContainer = null!,
        _starsUnifiedPos = null!;

    [FromView]
    private readonly TileMatchingStarView _starView = null!;

    [FromView]
    private readonly Template _flyingStar = null!;

    /// <summary>
    /// Undoes the latest PullUIForFtue. It is an empty action while the bar isn't lifted, so it can
    /// be called without a check.
    /// </summary>
    private Action _putBack = () => { };

    /// <summary>How often the whole bar has been shown anew, so that an outdated animation doesn't move the new tiles.</summary>
    private int _round;

    private Animator Anim => Node.Get<Animator>()!;

    public TileMatchingTileItemView? GetTileView(int index)
    {
        if (index >= 0 && index < _tilesView.Length)
            return _tilesView[index];
        QuillmarLogger.Error(
            $"{GetType().Name} GetTileView called with invalid index:{index}, tilesViewCount:{_tilesView.Length}"
        );
        return null;
    }

    /// <summary>
    /// Callers through the interface get the bar's own node for an invalid index, after the error
    /// has been logged, and so never null.
    /// </summary>
    Node ITileContainerView.GetTileView(int index) => GetTileView(index)?.Node ?? Node;

    /// <summary>
    /// Expects the snapshot as it is after the shift. With fromIndex 2 and two tiles, places 3 and
    /// 4 show snapshot[3] and snapshot[4], which slide in from places 2 and 3. Place 2 keeps its
    /// old look until the new tile is put there.
    /// </summary>
    public IEnumerator ShiftTilesRight(int fromIndex, int shiftedTilesAmount, List<TileMatchingTileModel> snapshot) =>
        Together(
            Enumerable
                .Range(fromIndex + 1, shiftedTilesAmount)
                .Select(i =>
                {
                    _tilesView[i].SetupTileData(snapshot[i]);
                    return _tilesView[i].SlideFrom(_tilesView[i - 1].position, ShiftTime, Way);
                })
        );

    /// <summary>
    /// Expects the snapshot as it was before the removal. With eight places, firstEmptyIndex 2 and
    /// shiftedAmount 3, places 2 to 4 take the tiles of places 5 to 7, which become empty. Math.Max
    /// covers a gap that reaches past the end, since Range throws on a negative count.
    /// </summary>
    public IEnumerator ShiftTilesLeft(int firstEmptyIndex, int shiftedAmount, List<TileMatchingTileModel> snapshot) =>
        Together(
            Enumerable
                .Range(firstEmptyIndex, Math.Max(0, _tilesView.Length - shiftedAmount - firstEmptyIndex))
                .Select(i =>
                {
                    var from = _tilesView[i + shiftedAmount];
                    _tilesView[i].SetupTileData(snapshot[i + shiftedAmount]);
                    from.ResetDataToEmpty();
                    return _tilesView[i].SlideFrom(from.position, ShiftTime, Way);
                })
        );

    public IEnumerator PlaceNewTile(int stackIndex, int placementIndex, TileMatchingTileModel tileData)
    {
        // Without towers the tile starts from its own place, so it just appears there.
        if (controller.GetSubView<ITileStacksView>() is not { } stacks)
            return DrawTile(placementIndex, tileData, _tilesView[placementIndex].position, isOpen: true);
        // The tower's tile is hidden as the drawn one sets off, so that it isn't seen twice.
        // Restocking runs as a routine of its own, and the returned routine covers only the
        // flight.
        var from = stacks.GetNextTilePosition(stackIndex);
        stacks.HideNextTile(stackIndex);
        services.StartRoutine(stacks.DoRestockAnimationRoutine(stackIndex));
        return DrawTile(placementIndex, tileData, from, isOpen: controller.progress?.nextTile != null);
    }

    public IEnumerator PlaceTwinTileFromBooster(int placementIndex, TileMatchingTileModel tileData) =>
        DrawTile(
            placementIndex,
            tileData,
            controller.GetSubView<ITwinTileBoosterButtonView>()?.Node.WorldCenter ?? Node.WorldCenter,
            isOpen: false
        );

    /// <summary>
    /// Takes 0.22 + 0.45 = 0.67 seconds; the tile's data is swapped between the two waits, while
    /// "twin_reveal" is playing.
    /// </summary>
    public IEnumerator RevealTwins(int index, TileMatchingTileModel tileData) =>
        _tilesView[index].RevealTwin(tileData, TwinDelayBefore, TwinDelayAfter);

    public IEnumerator DeliverBoosterToDuplicateBar(int index, Node target) =>
        _tilesView[index].FlyAway(target, DrawTime, Way);

    public IEnumerator DoTileGoodsAnimation(int index) => _tilesView[index].PlayMiniJackpotDisppearAnimation();

    public IEnumerator DeliverSingleToTier(int index, List<TileMatchingTileModel> snapshot, int tierProgressDelta) =>
        HandleStarsTilesSequence(index, 1, snapshot, isMinijackpot: true, tierProgressDelta);

    public IEnumerator DeliverMatchThreeToTier(
        int startIndex,
        List<TileMatchingTileModel> snapshot,
        int tierProgressDelta
    )
    {
        // This method isn't an iterator, so the sound plays when it is called, not when the
        // returned routine is first run.
        services.PlaySound(TileMatchingLounge.SOUND_MATCH_THREEE);
        return HandleStarsTilesSequence(
            startIndex,
            TILE_MATCH_AMOUNT,
            snapshot,
            isMinijackpot: false,
            tierProgressDelta
        );
    }

    /// <summary>Turns all tiles into stars. The last place is left out while it is locked.</summary>
    public IEnumerator DeliverAllTilesOnRevive(List<TileMatchingTileModel> snapshot, int tierProgressDelta) =>
        HandleStarsTilesSequence(
            0,
            controller.isExtraTileEnabled ? snapshot.Count : snapshot.Count - 1,
            snapshot,
            isMinijackpot: false,
            tierProgressDelta
        );

    public IEnumerator ShowFailAnimationRoutine()
    {
        Anim.Play("failure");
        // Falls start one after another without being waited for. Empty places still take up their
        // 0.04 seconds, so place 3 starts after about 0.12 whatever lies before it.
        foreach (var tile in _tilesView[..^1])
        {
            if (!tile.tileData.isEmpty)
                services.StartRoutine(tile.PlayFailurFallAnimation());
            yield return Wait.Seconds(FallGap);
        }
        // The last place is played even when empty, and its end is the end of the whole routine.
        yield return _tilesView[^1].PlayFailurFallAnimation();
    }

    public IEnumerator ShowUsePlusOneUnlockAnimation() =>
        Anim.PlaySingleState("expanded_transition_off_to_on", EXPANDED);

    public IEnumerator ShowHammerBoosterTileBreakAnimation(int tileIndex)
    {
        _tilesView[tileIndex].Node.MoveToFront();
        return _tilesView[tileIndex].PlayHammerBreakAnimation();
    }

    public void ShowTilesForHammerSelection()
    {
        PullUIForFtue();
        foreach (var tile in _tilesView)
            if (!tile.tileData.isEmpty)
                tile.TurnOnSelection();
    }

    public void DisableTilesHammerSelection()
    {
        RestoreUIAfterFtue();
        foreach (var tile in _tilesView)
            if (!tile.tileData.isEmpty)
                tile.TurnOffSelection();
    }

    /// <summary>Lifts the bar above the darkness that covers the rest of the lounge.</summary>
    public void PullUIForFtue()
    {
        // Undoes an earlier lift first; its undo action would otherwise be overwritten and lost.
        _putBack();
        _putBack = Node.PullUIForFtue(1);
    }

    public void RestoreUIAfterFtue()
    {
        _putBack();
        _putBack = () => { };
    }

    protected override void OnModel()
    {
        Anim.KeepStateOnDisable(true);
        // Has to come before UpdateView: Init stores the controller and the resting position that
        // each place needs to show a tile.
        foreach (var tile in _tilesView)
            tile.Init(controller);
        Listen(controller.onPlanChanged, UpdateView);
        Listen(controller.refreshTilesAfterFtue, UpdateView);
        Listen(controller.resyncTilesAfterDrawSequenceEnd, UpdateView);
        UpdateView();
    }

    private void UpdateView()
    {
        _round++;
        _starsDeliveryContainer.DestroyChildren();
        _starView.Node.Active = false;
        InitializeTileViews();
        Anim.Play(controller.isExtraTileEnabled ? "expanded_idle_on" : "expanded_idle_off", EXPANDED);
    }

    private void InitializeTileViews()
    {
        // Without tiles from the controller, or with a wrong number of them, the places keep what
        // they show.
        if (controller.lastBarContainerTiles is not { } tiles)
            return;
        if (tiles.Count != _tilesView.Length)
        {
            QuillmarLogger.Error(
                $"{GetType().Name} InitializeTileViews tiles models and views count mismatch,tilesViews count:{_tilesView.Length} tilesModels.Count:{tiles.Count}"
            );
            return;
        }
        for (var i = 0; i < tiles.Count; i++)
        {
            // The loop variable is shared by all the click handlers, so without this copy each
            // would report tiles.Count instead of its own place.
            var index = i;
            _tilesView[i].Initialize(tiles[i], () => controller.OnTileClick(index));
        }
    }

    private IEnumerator DrawTile(int placementIndex, TileMatchingTileModel tileData, SKPoint origin, bool isOpen)
    {
        _tilesView[placementIndex].SetupTileData(tileData);
        return _tilesView[placementIndex].DrawTileMovement(origin, DrawTime, Way, isOpen);
    }

    private IEnumerator HandleStarsTilesSequence(
        int startIndex,
        int amount,
        List<TileMatchingTileModel> snapshot,
        bool isMinijackpot,
        int tierProgressDelta
    )
    {
        // The steps run strictly in turn: the stars pause for 0.15 seconds, gather for 0.3 and fly
        // as one for 0.48, so the tier's bar starts to fill after about 0.93. Without a tier view
        // the stars just vanish over the bar.
        yield return TurnIntoStars(startIndex, amount, snapshot, isMinijackpot);
        if (controller.GetSubView<ITileMatchingTierView>() is not { } tier)
            yield break;
        yield return DeliverStarToTier(tier, tierProgressDelta);
        yield return tier.StartStarsDeliveryRoutine();
    }

    /// <summary>Turns tiles into stars, which gather over the bar and vanish there.</summary>
    /// <param name="snapshot">The tiles in all places of the bar.</param>
    public IEnumerator TurnIntoStars(
        int startIndex,
        int amount,
        List<TileMatchingTileModel> snapshot,
        bool isMinijackpot
    )
    {
        // Stars are created first, because they take their positions from tiles that TakeAway is
        // about to animate and empty.
        var stars = CreateStars(startIndex, amount, snapshot);
        // Nothing here waits for this routine, so the end of TurnIntoStars doesn't mean that the
        // gap is closed.
        services.StartRoutine(TakeAway(startIndex, amount, snapshot, isMinijackpot));
        yield return Wait.Seconds(StarsPause);
        yield return Together(
            stars.ConvertAll(star => Yield(star.Tween().MoveWorld(_starsUnifiedPos.WorldCenter, GatherTime, Way)))
        );
        stars.ForEach(star => star.Destroy());
    }

    /// <summary>Removes tiles that have turned into stars, and closes the gap.</summary>
    private IEnumerator TakeAway(int startIndex, int amount, List<TileMatchingTileModel> snapshot, bool isMinijackpot)
    {
        var round = _round;
        yield return Together(
            _tilesView
                .Skip(startIndex)
                .Take(amount)
                .Select(tile => isMinijackpot ? tile.PlayMiniJackpotDisppearAnimation() : tile.PlayDisappearAnimation())
        );
        // If UpdateView has run in the meantime, the snapshot is outdated and shifting would
        // overwrite the new tiles.
        if (round == _round)
            yield return ShiftTilesLeft(startIndex, amount, snapshot);
    }

    private List<Node> CreateStars(int startIndex, int amount, List<TileMatchingTileModel> snapshot) =>
        _tilesView
            .Skip(startIndex)
            .Take(amount)
            .Select(
                (tile, i) =>
                {
                    var star = _flyingStar.Create<TileMatchingStarView>(_starsDeliveryContainer);
                    star.Node.WorldPosition = tile.starsPosition;
                    // The index i counts from the first removed tile, so with startIndex 2 the
                    // first star reads snapshot[2].
                    star.SetupStars(snapshot[startIndex + i]);
                    return star.Node;
                }
            )
            .ToList();

    private IEnumerator DeliverStarToTier(ITileMatchingTierView tier, int amount)
    {
        var star = _starView.Node;
        star.Active = true;
        _starView.SetAmount(amount);
        star.WorldPosition = _starsUnifiedPos.WorldCenter;
        // Not waited for: the star grows during the first 0.16 seconds of its flight.
        star.Tween().Scale(1, 0.16, Ease.OutBack, from: 0.5);
        yield return star.Tween().MoveWorld(tier.starsDeliveryPosition, StarFlightTime, Way);
        star.Active = false;
    }

    /// <summary>Runs several routines at once, and ends with the last one.</summary>
    private IEnumerator Together(IEnumerable<IEnumerator> routines)
    {
        // ToList starts all routines before the first wait; a lazy sequence would start each only
        // after the one before had ended. The set-up inside the shift methods' selectors also runs
        // here, not when those methods are called.
        foreach (var routine in routines.Select(services.StartRoutine).ToList())
            yield return routine;
    }

    /// <summary>
    /// Wraps a tween as a routine, the only form that Together accepts.
    /// </summary>
    private static IEnumerator Yield(Tween tween)
    {
        yield return tween;
    }
}
