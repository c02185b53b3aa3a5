namespace Kestrune.Client.Features.Puzzle;

/// <summary>The state of the puzzle: its pictures, the prices of the pieces, and the prizes.</summary>
public abstract partial class BasePuzzleController
{
    public const int UNLOCKED_PIECE_COST = -1;
    public const int PUZZLE_FIRST_TIER = 1;

    private int _viewTier;

    /// <summary>The puzzle pieces that the player can spend.</summary>
    public int puzzlePieceBalance => Bg.M.goods[GoodPuzzle.CODE];

    public string planState => progress?.planState ?? "";

    public string tierState => progress?.tierState ?? "";

    public int totalTiers => progress?.numTiersToPrize ?? 0;

    /// <summary>The number of the present picture among those of the plan, from 1; 0 until it is known.</summary>
    public int currentTierOrderId =>
        totalTiers == 0 ? actualCurrentTier : (actualCurrentTier - 1) % totalTiers + PUZZLE_FIRST_TIER;

    /// <summary>Whether the player has finished all pictures at least once, and goes through them again.</summary>
    public bool isInReactivation => totalTiers < actualCurrentTier;

    public bool isInFirstTier => currentTierOrderId == PUZZLE_FIRST_TIER;

    /// <summary>Whether the prize of all pictures was just won. All of them are shown finished until the player leaves.</summary>
    public bool isPlanComplete { get; private set; }

    /// <summary>The number of the picture on the main screen: the present one, until another is chosen in the gallery.</summary>
    public int currentViewTierIndex
    {
        get => _viewTier == 0 ? currentTierOrderId : _viewTier;
        private set => _viewTier = value;
    }

    /// <summary>Whether the main screen shows a finished picture, without pieces.</summary>
    public bool isInCompletedView => isPlanComplete || currentViewTierIndex != currentTierOrderId;

    public int currentPuzzlePieceCount => currentPuzzleCosts.Count;

    /// <summary>1 while the player can open a piece, otherwise 0.</summary>
    public override int indicatorCount => isPlanActive && CanAffordAnyPiece() ? 1 : 0;

    /// <summary>The index of the cheapest piece. Only right as long as no piece is open.</summary>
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

    /// <summary>The number of finished pictures in this round, with the one whose prize is being shown.</summary>
    public int GetCompletedTiers() =>
        isPlanComplete ? totalTiers
        : _isCompleting ? currentTierOrderId
        : Math.Max(0, currentTierOrderId - PUZZLE_FIRST_TIER);

    /// <summary>The share of this round's pictures that are finished, from 0 to 1.</summary>
    public float GetCurrentProgression() => totalTiers == 0 ? 0 : (float)GetCompletedTiers() / totalTiers;

    /// <param name="tierIndex">The number of the picture, from 1.</param>
    public PuzzleGalleryState GetTierState(int tierIndex) =>
        isPlanComplete || tierIndex < currentTierOrderId ? PuzzleGalleryState.Completed
        : tierIndex == currentTierOrderId ? PuzzleGalleryState.Current
        : PuzzleGalleryState.Locked;

    public QuillmarGoodsList? GetTierPrizes() => progress?.tierJackpot;

    public QuillmarGoodsList? GetPlanPrizes() => progress?.planJackpot;
}
