using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Bingo;

/// <summary>
/// A card: its tiles, its prize, and the dial of its full lines. It shows what the model says, and what changes in it, in the
/// order in which the controller asks for it.
/// </summary>
public sealed class BingoCardView : MovingView, IProgressRequester
{
    private const string BINGO_ROW_PREFIX = "Row:";
    private const string BINGO_COLUMN_PREFIX = "Columns:";
    private const string BINGO_DOWNWARD_DIAGNOAL = "Downward Diagonal";
    private const string BINGO_UPWARD_DIAGNOAL = "Upward Diagonal";

    /// <summary>As long as a magnet takes, and the checker after it.</summary>
    private const float _waitDurationAfterMarkingTiles = 0.7f;
    private const float WaitForBomb = 1;

    /// <summary>Until what a crate held doesn't fly over the numbers any more.</summary>
    private const float WaitForCrate = 1.3f;
    private const float _waitBetweenTileMarkBingo = 0.1f;
    private const float _waitAtBingoMarkEnd = 0.1f;

    /// <summary>Units a second.</summary>
    private const float _particleSpeed = 900;
    private const float _delayBetweenNeighborTileExplosion = 0.05f;
    private const float _delayBetweenParticleExit = 0.3f;
    private const float _delayAfterFinalParticle = 1;

    private const float _magnetPulseDelay_min = 6;
    private const float _magnetPulseDelay_max = 10;

    private readonly List<BingoTileView> _tiles = [];

    /// <summary>The lines by their names, in the order in which they are shown.</summary>
    private readonly OrderedDictionary<string, int[]> _bingoIndexesMap = [];

    /// <summary>Those that were shown.</summary>
    private readonly List<string> _markedBingos = [];

    private readonly List<SKColor> _colors = [];

    [FromView]
    private readonly CardGridLayout _cardGridLayout = null!;

    [FromView]
    private readonly Template _particleTemplate = null!;

    [FromView]
    private readonly Node _particles = null!,
        _previewGoodsContainer = null!,
        _previewCoins = null!,
        _previewGoods = null!,
        _cardTierOrigin = null!;

    [FromView]
    private readonly BingoElevatorView _requiredBingoView = null!;

    private BaseBingoController _iBingo = null!;
    private int _tierIndex;
    private int _lastMagnetIndex;

    public int cap => _iBingo.GetRequiredBingos(_tierIndex);

    public int balance => Math.Min(_iBingo.GetCurrentBingos(_tierIndex), cap);

    public float progression => cap > 0 ? (float)balance / cap : 0;

    public IBaseFeature baseFeature => _iBingo.baseFeature;

    protected override IBaseFeature services => baseFeature;

    /// <summary>Where the star of a collected card begins to fly.</summary>
    public SKPoint CardTierOrigin => _cardTierOrigin.WorldCenter;

    private Animator Anim => Node.Get<Animator>()!;

    public void Initialize(BaseBingoController bingo, int tierIndex)
    {
        (_iBingo, _tierIndex) = (bingo, tierIndex);
        Anim.KeepsState = true;
        BuildBingosMap();
        UpdateBingos(_markedBingos);
        CreateTiles();
        _requiredBingoView.Init(this);
        var goods = bingo.GetTierGoods(tierIndex) ?? new();
        baseFeature.PopulateSmallPrize(_previewGoodsContainer, _previewCoins, _previewGoods, goods, eGoodsPrize.tier);
        ShowState(bingo.GetTierState(tierIndex));
    }

    /// <summary>Marks, melts and bursts; the model is still as it was before.</summary>
    public IEnumerator MarkCard(TierUpdateDataModel update)
    {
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
        yield return Wait.Seconds(_waitDurationAfterMarkingTiles);
        if (update.explodedBombs.Exists(bomb => changed.Contains(bomb.index)))
            yield return Wait.Seconds(WaitForBomb);
        if (update.daubedTiles.Exists(tile => _iBingo.GetTileGoods(_tierIndex, tile) != null))
            yield return Wait.Seconds(WaitForCrate);
    }

    /// <summary>Shows the lines that the model has more than before.</summary>
    public IEnumerator UpdateNewBingoes()
    {
        var found = UpdateBingos(_markedBingos);
        foreach (var line in found)
            yield return DoBingoAnimation(line);
        if (found.Count > 0)
            baseFeature.PlaySound("bingo_elevator_progress");
        yield return _requiredBingoView.UpdateView();
    }

    /// <summary>Adds the full lines that a list doesn't have yet.</summary>
    /// <returns>Those that it lacked.</returns>
    public List<string> UpdateBingos(List<string> known)
    {
        var marked = _iBingo.GetMarkedTiles(_tierIndex)!;
        var found = _bingoIndexesMap
            .Where(line => !known.Contains(line.Key) && IndexesHasBingo(line.Value, marked))
            .Select(line => line.Key)
            .ToList();
        known.AddRange(found);
        return found;
    }

    /// <summary>The card is full: it turns to gold.</summary>
    public IEnumerator SetAsReadyToCollect()
    {
        baseFeature.PlaySound("bingo_elevator_complete");
        Anim.Play("ready_to_collect");
        yield return BlastRandomTiles();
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

    public IEnumerator MeltTile(int tileIndex) => _tiles[tileIndex].MeltIce();

    public void HighlightTile(int tileIndex) => _tiles[tileIndex].Highlight();

    public void RemoveHighlightFromTile(int tileIndex) => _tiles[tileIndex].RemoveHighlight();

    public void PlayReadyForSelection(int tileIndex) => _tiles[tileIndex].SetAsReadyForSelection();

    /// <summary>Two tiles are a pair from now on, and wear its colour.</summary>
    public IEnumerator MagnetizeTiles(int tileIndex_1, int tileIndex_2)
    {
        var (one, other) = (_tiles[tileIndex_1], _tiles[tileIndex_2]);
        one.RemoveHighlight();
        other.RemoveHighlight();
        var color = GetColor();
        Move(one.Magnetize(color));
        yield return other.Magnetize(color);
    }

    /// <summary>Shows where the chosen booster can be used.</summary>
    public void SetBoosterSelectionState()
    {
        foreach (var (index, tile) in _tiles.Index())
            if (_iBingo.IsTileValidForBoosterClick(_tierIndex, index))
                tile.SetAsReadyForSelection();
    }

    public void HideBoosterSelectionState() => _tiles.ForEach(tile => tile.SetAsSelectionIdle());

    public SKPoint GetTilePosition(int tileIndex) => _tiles[tileIndex].Node.WorldCenter;

    private void ShowState(string state)
    {
        if (state == BingoTierModel.STATE_COMPLETE)
            _tiles.ForEach(tile => tile.SetBlasted());
        Anim.Play(state == BingoTierModel.STATE_COLLECTED ? "collected_idle" : "idle");
    }

    private void BuildBingosMap()
    {
        for (var row = 0; row < _cardGridLayout.rows; row++)
            _bingoIndexesMap.Add($"{BINGO_ROW_PREFIX}{row}", _cardGridLayout.GetRowItemsIndexes(row));
        for (var column = 0; column < _cardGridLayout.columns; column++)
            _bingoIndexesMap.Add($"{BINGO_COLUMN_PREFIX}{column}", _cardGridLayout.GetColumnItemsIndexes(column));
        _bingoIndexesMap.Add(BINGO_DOWNWARD_DIAGNOAL, _cardGridLayout.GetDownwardDiagonalItemsIndexes());
        _bingoIndexesMap.Add(BINGO_UPWARD_DIAGNOAL, _cardGridLayout.GetUpwardDiagonalItemsIndexes());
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
            if (card.magnetizedTiles[index] is >= 0 and var partner)
            {
                if (!pairs.TryGetValue(partner, out var color))
                    color = GetColor();
                pairs[index] = color;
                tile.SetMagnet(true, color);
            }
            if (card.bombedTiles[index] is { } bomb)
                Move(tile.SetBomb(true, bomb.id));
            tile.SetIce(card.blockedTiles[index]);
            tile.SetStar(card.starTiles[index] && !isInBingo);
        }
    }

    private bool IsTileInBingo(int tileIndex, bool[] marked) =>
        _bingoIndexesMap.Values.Any(line => line.Contains(tileIndex) && IndexesHasBingo(line, marked));

    private static bool IndexesHasBingo(int[] line, bool[] marked) => Array.TrueForAll(line, index => marked[index]);

    private BingoTileView.eTileHitType HitOf(int index, TierUpdateDataModel update, bool isInPattern) =>
        update.explodedBombs.Exists(bomb => bomb.index == index) ? BingoTileView.eTileHitType.Bomb
        : isInPattern ? BingoTileView.eTileHitType.BombPattern
        : _iBingo.IsTileMagnetized(_tierIndex, index) ? BingoTileView.eTileHitType.Magnet
        : BingoTileView.eTileHitType.Normal;

    private IEnumerator DoBingoAnimation(string line)
    {
        baseFeature.PlaySound("bingo_bingo");
        foreach (var index in _bingoIndexesMap[line])
        {
            _tiles[index].StartBingoAnimation();
            yield return Wait.Seconds(_waitBetweenTileMarkBingo);
        }
        yield return Wait.Seconds(_waitAtBingoMarkEnd);
    }

    /// <summary>
    /// The next colour for a pair, the same ones when a card is shown again. None comes twice before all were there. Two cards side
    /// by side begin at different ends, so that no pair looks like one of the other card.
    /// </summary>
    private SKColor GetColor()
    {
        if (_colors.Count == 0)
        {
            _colors.AddRange(_iBingo.GetColorPalette());
            new Random(_tierIndex / 2).Shuffle(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_colors));
            if (_tierIndex % 2 == 1)
                _colors.Reverse();
        }
        var color = _colors[^1];
        _colors.RemoveAt(_colors.Count - 1);
        return color;
    }

    private IEnumerator BlastRandomTiles()
    {
        foreach (var group in BlastGroups())
        {
            Move(BlastTileAndNeighbors(group));
            yield return Wait.Seconds(_delayBetweenParticleExit);
        }
        yield return Wait.Seconds(_delayAfterFinalParticle);
    }

    /// <summary>Any tile with those around it, then any of the rest, until none is left.</summary>
    private List<List<int>> BlastGroups()
    {
        var (columns, rows) = (_cardGridLayout.columns, _cardGridLayout.rows);
        (int X, int Y)[] around = [(-1, 0), (-1, 1), (0, 1), (1, 1), (1, 0), (1, -1), (0, -1), (-1, -1)];
        var left = Enumerable.Range(0, columns * rows).ToList();
        var groups = new List<List<int>>();
        while (left.Count > 0)
        {
            var middle = left[Random.Shared.Next(left.Count)];
            var (x, y) = (middle % columns, middle / columns);
            List<int> group =
            [
                middle,
                .. around
                    .Select(way => (X: x + way.X, Y: y + way.Y))
                    .Where(at => at.X >= 0 && at.X < columns && at.Y >= 0 && at.Y < rows)
                    .Select(at => at.Y * columns + at.X)
                    .Where(left.Contains),
            ];
            left.RemoveAll(group.Contains);
            groups.Add(group);
        }
        return groups;
    }

    private IEnumerator BlastTileAndNeighbors(List<int> group)
    {
        yield return SendParticleToTile(_tiles[group[0]].Node);
        yield return _tiles[group[0]].Shake();
        foreach (var index in group)
        {
            _tiles[index].StartBlastAnimation();
            yield return Wait.Seconds(_delayBetweenNeighborTileExplosion);
        }
    }

    private IEnumerator SendParticleToTile(Node tile)
    {
        var particle = _particleTemplate.Create(_particles);
        var way = tile.WorldCenter - particle.WorldCenter;
        yield return particle.Tween().MoveWorld(tile.WorldCenter, way.Length / _particleSpeed, Ease.InSine);
        particle.Destroy();
    }

    protected override void OnEnable() => Run(MagnetPulseTicker());

    private IEnumerator MagnetPulseTicker()
    {
        while (true)
        {
            yield return Wait.Seconds(
                _magnetPulseDelay_min + Random.Shared.NextSingle() * (_magnetPulseDelay_max - _magnetPulseDelay_min)
            );
            if (Scene.IsWatched)
                PulseMagnets();
        }
    }

    /// <summary>One pair after the other reminds the player that it is one.</summary>
    private void PulseMagnets()
    {
        var partners = _iBingo.GetMagnetTiles(_tierIndex) ?? [];
        var pairs = partners.Index().Where(pair => pair.Item > pair.Index && pair.Item < _tiles.Count).ToArray();
        if (pairs.Length == 0)
            return;
        var (one, other) = pairs[_lastMagnetIndex++ % pairs.Length];
        _tiles[one].DoMagentPulse();
        _tiles[other].DoMagentPulse();
    }
}
