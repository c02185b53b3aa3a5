/*
 * Keeps one view for each small card and plays what happens to it: marking, flying away and being
 * replaced. The group finds a card by its tier index and creates views only when the plan has more
 * cards than before, reusing the rest. Each card rebuilds its tiles from the model whenever Init
 * runs, so marks shown early by MarkCard last only until then unless the model has stored them.
 */
using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Bingo;

/// <summary>The small cards beside the large ones.</summary>
public sealed class BingoMiniTierBoosterGroupView : BingoLoungeModuleBase, IMiniTierGroupView
{
    /// <summary>
    /// The position in this list is the tier index. Views are added at the end and never removed,
    /// which keeps the indices stable.
    /// </summary>
    private readonly List<BingoMiniTierBoosterView> _miniTiers = [];

    /// <summary>The node whose children are the places of the small cards.</summary>
    [FromView]
    private readonly Node _miniTiersParents = null!;

    public IEnumerator MarkCard(TierUpdateDataModel update)
    {
        // An index without a view gives null here, and an update without tiles is skipped, so
        // neither costs the waiting time of the card's own routine.
        if (update.daubedTiles.Count > 0 && _miniTiers.ElementAtOrDefault(update.tierIndex) is { } card)
            yield return card.MarkCard(update.daubedTiles);
    }

    public IEnumerator CollectTier(int index, QuillmarGoodsList? goods)
    {
        if (_miniTiers.ElementAtOrDefault(index) is not { } card)
            yield break;
        // The flight runs as a routine of its own, so the delivery below starts while the card is
        // still leaving. Without goods this method ends at once and doesn't wait for the flight.
        services.StartRoutine(card.FlyAway());
        services.PlaySound("bingo_lightbulb_fly");
        if (goods?.Goods.Count > 0 && controller.GetBoosterDelivery() is { } delivery)
            yield return delivery.DeliverBooster(goods, card.worldPosition);
    }

    public void UpdateNewMiniTier(int index) => _miniTiers.ElementAtOrDefault(index)?.Init(controller, index);

    protected override void OnSetModel() => UpdateView();

    protected override void OnPlanChanged() => UpdateView();

    private void UpdateView()
    {
        var places = _miniTiersParents.Children;
        // Creates only the missing views, and no more than there are places: with 2 views, 4 cards
        // and 3 places, just the view for index 2 is added.
        for (var i = _miniTiers.Count; i < Math.Min(controller.miniTierCount, places.Count); i++)
            _miniTiers.Add(controller.skin!.viewTemplates["miniCard"].Create<BingoMiniTierBoosterView>(places[i]));
        foreach (var (index, card) in _miniTiers.Index())
        {
            // Views beyond the present number of cards are hidden, ready for a later plan that has
            // more.
            card.Node.Active = index < controller.miniTierCount;
            if (card.Node.Active)
                card.Init(controller, index);
        }
    }
}

/// <summary>A small card with wings. When one of its lines is full, it flies away and leaves a booster.</summary>
public sealed class BingoMiniTierBoosterView : BaseEnterExitAnimatedView
{
    private const float _waitDurationAfterMarkingTiles = 0.5f;

    private readonly List<BingoTileView> _tiles = [];

    [FromView]
    private readonly CardGridLayout _cardGridLayout = null!;

    [FromView]
    private readonly Picture _goods = null!;

    private BaseBingoController _iBingo = null!;
    private int _index;

    public SKPoint worldPosition => _goods.Node.WorldCenter;

    private Animator Anim => Node.Get<Animator>()!;

    public void Init(BaseBingoController bingo, int index)
    {
        (_iBingo, _index) = (bingo, index);
        BuildTiles();
        if (isInside)
            Anim.Play(ANIMATION_NAME_ENTER);
        else
            TryPlayEnterAnimation();
        BeatWings();
        var goods = bingo.GetMiniTierGoods(index);
        // Without goods the sprite is set to null, since a reused view would otherwise keep the
        // picture of its earlier card.
        _goods.Sprite = goods?.Goods.Count > 0 ? bingo.GetGoodsSprite(goods) : null;
    }

    /// <summary>
    /// Not an iterator itself, so the wings start to beat as soon as this is called; only the exit
    /// animation waits for the returned routine to run.
    /// </summary>
    public IEnumerator FlyAway()
    {
        BeatWings();
        return TryPlayExitAnimationCoro();
    }

    /// <summary>Shows marks that aren't stored in the model yet.</summary>
    public IEnumerator MarkCard(List<int> tiles)
    {
        // Tiles that the model already has as marked are left alone, so their marks aren't played
        // again.
        var marked = _iBingo.GetBingoMiniTierModel(_index)?.markedTiles ?? [];
        foreach (var tile in tiles)
            if (marked.ElementAtOrDefault(tile) == false)
                _tiles[tile].MarkTile(BingoTileView.eTileFinalState.Marked, BingoTileView.eTileHitType.Normal);
        BeatWings();
        yield return Wait.Seconds(_waitDurationAfterMarkingTiles);
    }

    private void BeatWings() => Anim.Play("wings", 1);

    private void BuildTiles()
    {
        // The old tiles leave the layout at once, before new ones join the same node.
        BingoLoungeModuleBase.RemoveAll(_cardGridLayout.Node);
        _tiles.Clear();
        if (_iBingo.GetBingoMiniTierModel(_index) is not { } card)
            return;
        var data = new MiniTierTileData();
        for (var i = 0; i < card.numberedTiles.Length; i++)
        {
            var tile = _iBingo.skin!.viewTemplates["tile"].Create<BingoTileView>(_cardGridLayout.Node);
            tile.Init(i, _index, data, _iBingo);
            tile.SetMark(card.markedTiles[i]);
            _tiles.Add(tile);
        }
        // The grid is sized from the tiles just built, so this has to come after the loop.
        var (rows, columns) = CardGridLayout.GetSquareRowsAndColumns(_tiles.Count);
        _cardGridLayout.SetRowsAndColumns(rows, columns);
        _cardGridLayout.SetTilesPosition();
    }
}
