/*
 * Builds one card from the model and then plays the changes to it. Create makes the card from the
 * skin's template, and Initialize notes the lines that are already full, lays out the tiles and
 * sets up the dial. MarkCard plays marks ahead of the model, whereas UpdateNewBingoes reads the
 * marks from the model, so the model has to take an update between the two. The tile list, the
 * line map and the model's arrays share one tile index.
 */
using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Bingo;

/// <summary>
/// A card: its tiles, its prize, and the dial of its full lines. Changes are shown when the controller asks for it.
/// </summary>
public sealed partial class BingoCardView : MovingView, IProgressRequester
{
    /// <summary>The seconds to wait after tiles were hit, so that even a tile with a magnet has got its mark.</summary>
    private const float _waitDurationAfterMarkingTiles = 0.7f;
    private const float WaitForBomb = 1;

    /// <summary>The additional seconds to wait after a crate was hit, while its goods fly over the card.</summary>
    private const float WaitForCrate = 1.3f;

    /// <summary>
    /// The position in this list is the tile index, counted row by row: with 5 columns, tile 7 lies
    /// in column 2 of row 1, both counted from 0.
    /// </summary>
    private readonly List<BingoTileView> _tiles = [];

    [FromView]
    private readonly CardGridLayout _cardGridLayout = null!;

    [FromView]
    private readonly Node _previewGoodsContainer = null!,
        _previewCoins = null!,
        _previewGoods = null!,
        _cardTierOrigin = null!;

    [FromView]
    private readonly BingoElevatorView _requiredBingoView = null!;

    private BaseBingoController _iBingo = null!;
    private int _tierIndex;

    public int cap => _iBingo.GetRequiredBingos(_tierIndex);

    /// <summary>
    /// Lines beyond the required number don't count: with 3 required and 4 full, this stays 3 and
    /// the progression 1.
    /// </summary>
    public int balance => Math.Min(_iBingo.GetCurrentBingos(_tierIndex), cap);

    /// <summary>
    /// The cast keeps the fraction, so 2 of 3 gives about 0.67 and not 0. The check for a cap of 0
    /// avoids 0 / 0, which would be NaN.
    /// </summary>
    public float progression => cap > 0 ? (float)balance / cap : 0;

    public IBaseFeature baseFeature => _iBingo.baseFeature;

    protected override IBaseFeature services => baseFeature;

    /// <summary>The place in the scene from which the star of a collected card flies.</summary>
    public SKPoint CardTierOrigin => _cardTierOrigin.WorldCenter;

    private Animator Anim => Node.Get<Animator>()!;

    /// <summary>Creates a card with the looks of the present plan.</summary>
    public static BingoCardView Create(BaseBingoController bingo, int tierIndex, Node parent)
    {
        var card = bingo.skin!.viewTemplates["card"].Create<BingoCardView>(parent);
        card.Initialize(bingo, tierIndex);
        // Comes after Initialize, when the tiles have been created as well.
        ImageUtils.PopulateDynamicImages(card.Node, bingo.skin.sprites);
        return card;
    }

    /// <summary>
    /// Call this once for a card, since adding the same line names to the map again would throw.
    /// The order matters: the line map is needed to find full lines and to show the tiles, and the
    /// tiles must exist before the state is shown.
    /// </summary>
    public void Initialize(BaseBingoController bingo, int tierIndex)
    {
        (_iBingo, _tierIndex) = (bingo, tierIndex);
        Anim.KeepsState = true;
        BuildBingosMap();
        // The result is ignored on purpose: lines that are full from the start count as shown, so
        // UpdateNewBingoes animates later ones only.
        UpdateBingos(_markedBingos);
        CreateTiles();
        _requiredBingoView.Init(this);
        var goods = bingo.GetTierGoods(tierIndex) ?? new();
        baseFeature.PopulateSmallPrize(_previewGoodsContainer, _previewCoins, _previewGoods, goods, eGoodsPrize.tier);
        ShowState(bingo.GetTierState(tierIndex));
    }

    /// <summary>
    /// Shows which tiles are marked or lose their ice, and which bombs go off, before the model has these changes.
    /// </summary>
    public IEnumerator MarkCard(TierUpdateDataModel update)
    {
        // Each tile is hit once, in ascending order. With daubed tiles 7 and 3 and melted tiles 7
        // and 12 this gives 3, 7, 12; tile 7 ends as marked, since daubing wins, and 12 only loses
        // its ice.
        int[] changed = [.. update.daubedTiles.Concat(update.meltedTiles).Distinct().Order()];
        if (changed.Length == 0)
            yield break;
        var patterns = _iBingo.GetBombPatterns(_tierIndex, update.explodedBombs)!;
        foreach (var index in changed)
        {
            if (_iBingo.IsTileMarked(_tierIndex, index))
            {
                QuillmarLogger.Error("Tile is already marked");
                continue;
            }
            var isMarked = update.daubedTiles.Contains(index);
            _tiles[index]
                .MarkTile(
                    isMarked ? BingoTileView.eTileFinalState.Marked : BingoTileView.eTileFinalState.Unblocked,
                    HitOf(index, update, patterns[index])
                );
        }
        // MarkTile is not waited for, so these pauses give the animations their time. They add up:
        // a bomb and a crate in the same update make 0.7 + 1 + 1.3 = 3 seconds.
        yield return Wait.Seconds(_waitDurationAfterMarkingTiles);
        if (update.explodedBombs.Exists(bomb => changed.Contains(bomb.index)))
            yield return Wait.Seconds(WaitForBomb);
        // Only daubed tiles count here; a crate on a tile that merely loses its ice adds no pause.
        if (update.daubedTiles.Exists(tile => _iBingo.GetTileGoods(_tierIndex, tile) != null))
            yield return Wait.Seconds(WaitForCrate);
    }

    public void SetCollected() => Anim.Play("collected_idle");

    public IEnumerator UpdateBombOnTile(BombedTile bomb) => _tiles[bomb.index].SetBomb(true, bomb.id);

    public void DisableBomb(int tileIndex) => _tiles[tileIndex].DisableBomb();

    public void PopulateCrateTile(int tileIndex, QuillmarGoodsList? goods)
    {
        if (goods != null)
            _tiles[tileIndex].SetCrateGoods(goods);
    }

    public void AddNewCrateTile(int tileIndex, QuillmarGoodsList? goods)
    {
        if (goods != null)
            _tiles[tileIndex].SetNewCrateGoods(goods);
    }

    public IEnumerator RepeatMark(int tileIndex) => _tiles[tileIndex].RepeatMark();

    public IEnumerator MeltTile(int tileIndex) => _tiles[tileIndex].MeltIce();

    public void HighlightTile(int tileIndex) => _tiles[tileIndex].Highlight();

    public void RemoveHighlightFromTile(int tileIndex) => _tiles[tileIndex].RemoveHighlight();

    public void PlayReadyForSelection(int tileIndex) => _tiles[tileIndex].SetAsReadyForSelection();

    /// <summary>Shows on which tiles the chosen booster can be used.</summary>
    public void SetBoosterSelectionState()
    {
        foreach (var (index, tile) in _tiles.Index())
            if (_iBingo.IsTileValidForBoosterClick(_tierIndex, index))
                tile.SetAsReadyForSelection();
    }

    /// <summary>
    /// Resets every tile, not just the valid ones, so it doesn't depend on what the model calls
    /// valid by now.
    /// </summary>
    public void HideBoosterSelectionState() => _tiles.ForEach(tile => tile.SetAsSelectionIdle());

    public SKPoint GetTilePosition(int tileIndex) => _tiles[tileIndex].Node.WorldCenter;

    /// <summary>
    /// A card that is already complete gets its golden tiles at once, without the bursts of
    /// SetAsReadyToCollect. States other than collected share the idle animation.
    /// </summary>
    private void ShowState(string state)
    {
        if (state == BingoTierModel.STATE_COMPLETE)
            _tiles.ForEach(tile => tile.SetBlasted());
        Anim.Play(state == BingoTierModel.STATE_COLLECTED ? "collected_idle" : "idle");
    }

    private void CreateTiles()
    {
        var template = _iBingo.skin!.viewTemplates["tile"];
        var data = new NormalTileData();
        for (var i = 0; i < _iBingo.GetTileNumbers(_tierIndex)!.Length; i++)
        {
            var tile = template.Create<BingoTileView>(_cardGridLayout.Node);
            tile.Init(i, _tierIndex, data, _iBingo);
            _tiles.Add(tile);
        }
        // Needs the full list, since it walks over all tiles and sets each from the model.
        ShowTiles(_iBingo.GetTier(_tierIndex)!);
        _cardGridLayout.SetTilesPosition();
    }

    private void ShowTiles(BingoTierModel card)
    {
        var pairs = new Dictionary<int, SKColor>();
        foreach (var (index, tile) in _tiles.Index())
        {
            var isInBingo = IsTileInBingo(index, card.markedTiles);
            tile.SetMark(card.markedTiles[index]);
            if (isInBingo)
                tile.SetInLine();
            if (card.cratedTiles[index] is { } goods)
                tile.SetCrateGoods(goods);
            // The value is the partner's index, and a negative one means no link. If 3 and 8 are
            // linked, tile 3 finds no colour under 8, takes a new one and stores it under 3; tile
            // 8 then finds it there, so both match.
            if (card.magnetizedTiles[index] is >= 0 and var partner)
            {
                if (!pairs.TryGetValue(partner, out var color))
                    color = GetColor();
                pairs[index] = color;
                tile.SetMagnet(true, color);
            }
            // This method is no routine and can't wait, so the bomb's routine is started on its
            // own.
            if (card.liveBombs.FirstOrDefault(bomb => bomb.index == index) is { } bomb)
                Move(tile.SetBomb(true, bomb.id));
            tile.SetIce(card.blockedTiles[index]);
            // A tile in a full line shows no star, even if the model still has one there.
            tile.SetStar(card.starTiles[index] && !isInBingo);
        }
    }

    /// <summary>
    /// The first match wins: a tile whose own bomb goes off counts as Bomb even if it also lies in
    /// a pattern, and a linked tile within a pattern counts as BombPattern, not Magnet.
    /// </summary>
    private BingoTileView.eTileHitType HitOf(int index, TierUpdateDataModel update, bool isInPattern) =>
        update.explodedBombs.Exists(bomb => bomb.index == index) ? BingoTileView.eTileHitType.Bomb
        : isInPattern ? BingoTileView.eTileHitType.BombPattern
        : _iBingo.IsTileMagnetized(_tierIndex, index) ? BingoTileView.eTileHitType.Magnet
        : BingoTileView.eTileHitType.Normal;
}
