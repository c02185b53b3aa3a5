namespace Kestrune.Client.Features.Puzzle;

/// <summary>The puzzle's looks: the plan's skin has a picture for each tier, and a board for each number of pieces.</summary>
public abstract partial class BasePuzzleController
{
    private const string NC_PUZZLE_IMAGE = "NC_Puzzle_Image_Tier_";
    private const string NC_PUZZLE_TEMPLATE = "NC_Puzzle_Template_";

    /// <summary>
    /// Loads the plan's skin from the content server, without using it for the lounge; null when the plan has none there.
    /// </summary>
    public IPromise<FeatureSkin?> LoadSkinAsync() =>
        assetPaths?.loungePath is { Length: > 0 } path
            ? Bg.C.assetBundles.remoteAssetManager.LoadFeatureSkin(Address(path))
            : Promise.Resolved<FeatureSkin?>(null);

    /// <summary>
    /// The names of the pictures and the board that the plan needs, but the skin lacks. The board depends on the number of
    /// pieces.
    /// </summary>
    public IEnumerable<string> FindMissingLooks(FeatureSkin worn) =>
        Enumerable
            .Range(1, totalTiers)
            .Select(tier => $"{NC_PUZZLE_IMAGE}{tier}")
            .Where(name => !worn.sprites.ContainsKey(name))
            .Concat(
                new[] { $"{NC_PUZZLE_TEMPLATE}{currentPuzzlePieceCount}" }.Where(name =>
                    !worn.viewTemplates.ContainsKey(name)
                )
            );

    public Sprite? GetSprite(string key) => skin?.sprites.GetValueOrDefault(key);

    /// <param name="tierOrderId">The number of the picture, from 1.</param>
    public Sprite? GetCurrentPuzzleImage(int tierOrderId) => GetSprite($"{NC_PUZZLE_IMAGE}{tierOrderId}");

    public Template? GetCurrentPuzzleTemplate()
    {
        var name = $"{NC_PUZZLE_TEMPLATE}{currentPuzzlePieceCount}";
        if (skin?.viewTemplates.GetValueOrDefault(name) is { } template)
            return template;
        QuillmarLogger.Error(
            $"{GetType().Name}: No template found for piece count: {currentPuzzlePieceCount} (looking for: {name})"
        );
        return null;
    }

    /// <summary>Creates a painter that lays the closed pieces over a small view of the present picture.</summary>
    public Painter DescribePieces() =>
        new PuzzleCoverPainter
        {
            Columns = PuzzlePiecesOrder.ColumnsOf(currentPuzzlePieceCount),
            Pieces = string.Concat(currentPuzzleCosts.Select(cost => cost == UNLOCKED_PIECE_COST ? '.' : 'x')),
        };

    // The frames look different once the player has finished all pictures and begins anew.

    public Sprite? GetMainBoardFrameSprite() => GetFrame("puzzle_main_board");

    public Sprite? GetGalleryFrameSprite() => GetFrame("gallery_frame_mini");

    public Sprite? GetTierPrizeFrame() => GetFrame("puzzle_tier_prize");

    public Sprite? GetPlanPrizeFrame() => GetFrame("puzzle_plan_prize");

    private Sprite? GetFrame(string name) => GetSprite($"{name}_{(isInReactivation ? "reactivation" : "regular")}");
}
