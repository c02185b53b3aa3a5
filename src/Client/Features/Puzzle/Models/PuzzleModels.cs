namespace Kestrune.Client.Features.Puzzle;

/// <summary>A plan of the picture puzzle: some pictures, each in pieces.</summary>
public sealed class PuzzlePlanModel : FeaturePlan<PuzzlePlanProgressModel>
{
    /// <summary>Pieces that the player has, until his progress is known.</summary>
    public int puzzlePieceBalance { get; set; }

    /// <summary>Pieces with which he has begun.</summary>
    public int ftueAwardedPuzzlePiece { get; set; }

    /// <inheritdoc cref="PuzzlePlanProgressModel.puzzleBlockCosts"/>
    public List<int> puzzleBlockCosts { get; set; } = [];

    /// <summary>What the last opened piece has brought.</summary>
    public PuzzleUnlockPieceModel? unlockPieceModel { get; set; }
}

/// <summary>How the player stands in the plan.</summary>
public sealed class PuzzlePlanProgressModel
{
    public string planState { get; set; } = "";

    public string tierState { get; set; } = "";

    public int puzzlePieceBalance { get; set; }

    /// <summary>What each piece of the present picture costs; -1 when it is open.</summary>
    public List<int> puzzleBlockCosts { get; set; } = [];

    /// <summary>The picture, counted from 1, and on when all of them begin anew.</summary>
    public int currentTierOrderId { get; set; }

    public QuillmarGoodsList? planJackpot { get; set; }

    public QuillmarGoodsList? tierJackpot { get; set; }

    /// <summary>How many pictures the plan has.</summary>
    public int numTiersToPrize { get; set; }
}

/// <summary>A piece was opened.</summary>
public sealed class PuzzleUnlockPieceModel
{
    /// <summary>Pieces that are left, with those of the prizes.</summary>
    public int puzzlePieceBalance { get; set; }

    /// <inheritdoc cref="PuzzlePlanProgressModel.puzzleBlockCosts"/>
    public List<int> puzzleBlockCosts { get; set; } = [];

    /// <summary>Won with the last picture.</summary>
    public QuillmarGoodsList? planJackpot { get; set; }

    /// <summary>Won with the last piece of a picture.</summary>
    public QuillmarGoodsList? tierJackpot { get; set; }
}

/// <summary>How a picture hangs in the gallery.</summary>
public enum PuzzleGalleryState
{
    Locked = 0,
    Current = 1,
    Completed = 2,
}
