using System.Collections;
using System.Diagnostics.CodeAnalysis;
using SkiaSharp;

namespace Kestrune.Client.Features.Snakes;

/// <summary>The base of both boards of snakes and ladders: the regular one, and that of the exclusive stage.</summary>
public abstract class BaseBoardView : LoungeModule<BaseSnLController>, ISnLBoard
{
    /// <summary>The types of tiles whose content the board doesn't animate when the token lands on them.</summary>
    private static readonly HashSet<string> QuietTypes =
    [
        TileTypes.LADDER,
        TileTypes.JUMPER,
        TileTypes.SPIN,
        TileTypes.EMPTY,
        TileTypes.ONE_WAY_TELEPORT,
        TileTypes.START,
        TileTypes.END,
        TileTypes.GOOD_CHEST,
        TileTypes.DICE_MANIA,
        TileTypes.REAL_GOOD,
        TileTypes.RANDOM_PACK,
        TileTypes.SNAKE,
        TileTypes.TELEPORT,
        TileTypes.BANANA,
        TileTypes.PRISON,
    ];

    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Node _links = null!;

    public int tilesAmount => tiles.Count;

    /// <summary>
    /// The node that holds the snakes, the ladders and the exits of teleports, over all tiles and under the token.
    /// </summary>
    public Node links => _links;

    /// <summary>The tiles from the first to the last, in a new list each time the board is laid out.</summary>
    protected IReadOnlyList<SnLTileView> tiles { get; private set; } = [];

    protected Node container => _container;

    public virtual void InitializeBoard()
    {
        ClearBoard();
        tiles = GenerateBoard();
        foreach (var tile in tiles)
            tile.OnBoardFinishGenerating(this);
    }

    public bool TryGetTile(
        int index,
        [NotNullWhen(true)] out ICharacterBoardGameTileView? tile,
        bool showWarning = true
    )
    {
        var isThere = TryFind(index, out var found, showWarning);
        tile = found;
        return isThere;
    }

    public void OnTilePassed(int index)
    {
        if (TryFind(index, out var tile))
            tile.PlayPassedAnimation();
    }

    public IEnumerator OnTileLand(int index, bool wasAwardedGoods)
    {
        if (!TryFind(index, out var tile))
            yield break;
        yield return tile.PlayLandAnimation();
        if (ShouldPlayTileGoodsAnimationOnTile(tile.tileType))
            yield return tile.PlayTileGoodsAnimationCoro(wasAwardedGoods);
    }

    public IReadOnlyList<SKPoint>? GetRoute(int from, int to) => TryFind(from, out var tile) ? tile.Route : null;

    public static bool ShouldPlayTileGoodsAnimationOnTile(string tileType) => !QuietTypes.Contains(tileType);

    /// <summary>Lays out the tiles that the progress describes, and returns them from the first to the last.</summary>
    protected abstract IReadOnlyList<SnLTileView> GenerateBoard();

    protected virtual void ClearBoard() => tiles = [];

    /// <summary>Hides the tiles above and below the part of the ground that is in sight, and shows the others.</summary>
    /// <param name="middle">The height of the middle of the visible part, in the scene.</param>
    protected void TryDoCullingYAxis(float middle, float halfHeight)
    {
        foreach (var tile in tiles)
            tile.SetCullingState(MathF.Abs(tile.tileIcon.WorldCenter.Y - middle) > halfHeight);
    }

    /// <summary>
    /// Sets a parameter of the tiles' animators to true, beginning at one tile and spreading in both directions.
    /// </summary>
    protected IEnumerator SetTilesAnimationBoolAsyncFromOriginTileExpanding(
        string name,
        float waitBeforeEffect,
        int origin,
        float waitBetweenTiles,
        Func<SnLTileView, bool> isTileValid
    )
    {
        yield return Wait.Seconds(waitBeforeEffect);
        var all = tiles;
        for (var distance = 0; distance < all.Count; distance++)
        {
            var wave = all.Where(tile => Math.Abs(tile.index - origin) == distance).ToArray();
            if (wave.Length == 0)
                yield break;
            SetTilesAnimationBool(name, true, wave.Where(isTileValid));
            if (wave.Any(isTileValid))
                yield return Wait.Seconds(waitBetweenTiles);
        }
    }

    protected static void SetTilesAnimationBool(string name, bool value, IEnumerable<SnLTileView> tiles)
    {
        foreach (var tile in tiles)
            tile.tileAnimator?.Set(name, value);
    }

    private bool TryFind(int index, [NotNullWhen(true)] out SnLTileView? tile, bool showWarning = true)
    {
        tile = index >= 0 && index < tiles.Count ? tiles[index] : null;
        if (tile == null && showWarning)
            QuillmarLogger.Error($"Missing tile with index:{index} tiles amount:{tilesAmount}");
        return tile != null;
    }
}
