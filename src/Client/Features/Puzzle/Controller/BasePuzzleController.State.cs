namespace Kestrune.Client.Features.Puzzle;

/// <summary>How things stand. Without a plan there is nothing.</summary>
public abstract partial class BasePuzzleController
{
    public const int UNLOCKED_PIECE_COST = -1;
    public const int PUZZLE_FIRST_TIER = 1;

    private int _viewTier;

    /// <summary>In the purse, where it is counted however it comes.</summary>
    public int puzzlePieceBalance => Bg.M.purse[GoodPuzzle.CODE];

    public string planState => progress?.planState ?? "";

    public string tierState => progress?.tierState ?? "";

    public int totalTiers => progress?.numTiersToPrize ?? 0;

    /// <summary>The present picture, counted from 1; it is the first one again when all of them begin anew.</summary>
    public int currentTierOrderId =>
        totalTiers == 0 ? actualCurrentTier : (actualCurrentTier - 1) % totalTiers + PUZZLE_FIRST_TIER;

    /// <summary>All pictures were finished, and begin anew.</summary>
    public bool isInReactivation => totalTiers < actualCurrentTier;

    public bool isInFirstTier => currentTierOrderId == PUZZLE_FIRST_TIER;

    /// <summary>The great prize was just won; until the player leaves, all pictures hang there finished.</summary>
    public bool isPlanComplete { get; private set; }

    /// <summary>The picture that the main screen shows; the present one until another was chosen in the gallery.</summary>
    public int currentViewTierIndex
    {
        get => _viewTier == 0 ? currentTierOrderId : _viewTier;
        private set => _viewTier = value;
    }

    /// <summary>That picture is finished.</summary>
    public bool isInCompletedView => isPlanComplete || currentViewTierIndex != currentTierOrderId;

    public int currentPuzzlePieceCount => currentPuzzleCosts.Count;

    /// <summary>For the badge in the lobby.</summary>
    public override int indicatorCount => isPlanActive && CanAffordAnyPiece() ? 1 : 0;

    /// <summary>The first one of the lowest cost.</summary>
    public int lowestCostPieceIndex
    {
        get
        {
            var costs = currentPuzzleCosts;
            return costs.Count == 0 ? 0 : costs.IndexOf(costs.Min());
        }
    }

    private List<int> currentPuzzleCosts => progress?.puzzleBlockCosts ?? activePlan?.puzzleBlockCosts ?? [];

    private int actualCurrentTier => progress?.currentTierOrderId ?? 0;

    public int GetPieceCost(int pieceIndex)
    {
        if (currentPuzzleCosts.ContainsIndex(pieceIndex))
            return currentPuzzleCosts[pieceIndex];
        QuillmarLogger.Error($"{GetType().Name} {nameof(GetPieceCost)} piece index {pieceIndex} not valid");
        return UNLOCKED_PIECE_COST;
    }

    public bool CanAffordPiece(int pieceIndex) => puzzlePieceBalance >= GetPieceCost(pieceIndex);

    public bool IsPieceUnlocked(int pieceIndex) => GetPieceCost(pieceIndex) == UNLOCKED_PIECE_COST;

    public bool CanAffordAnyPiece() =>
        currentPuzzleCosts.Exists(cost => cost != UNLOCKED_PIECE_COST && cost <= puzzlePieceBalance);

    public bool HasPlayerOpenedAnyPiece() => currentPuzzleCosts.Contains(UNLOCKED_PIECE_COST);

    public bool IsAllPuzzlePiecesUnlocked() => currentPuzzleCosts.TrueForAll(cost => cost == UNLOCKED_PIECE_COST);

    /// <summary>Finished pictures of this round.</summary>
    public int GetCompletedTiers() => isPlanComplete ? totalTiers : Math.Max(0, currentTierOrderId - PUZZLE_FIRST_TIER);

    /// <summary>From 0 to 1.</summary>
    public float GetCurrentProgression() => totalTiers == 0 ? 0 : (float)GetCompletedTiers() / totalTiers;

    /// <param name="tierIndex">Counted from 1.</param>
    public PuzzleGalleryState GetTierState(int tierIndex) =>
        isPlanComplete || tierIndex < currentTierOrderId ? PuzzleGalleryState.Completed
        : tierIndex == currentTierOrderId ? PuzzleGalleryState.Current
        : PuzzleGalleryState.Locked;

    public QuillmarGoodsList? GetTierPrizes() => progress?.tierJackpot;

    public QuillmarGoodsList? GetPlanPrizes() => progress?.planJackpot;
}
