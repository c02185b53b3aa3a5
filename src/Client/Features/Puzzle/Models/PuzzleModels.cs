namespace Kestrune.Client.Features.Puzzle;

/// <summary>A plan of the picture puzzle: several pictures, each of which is covered by pieces.</summary>
public sealed class PuzzlePlanModel : FeaturePlan<PuzzlePlanProgressModel>
{
    /// <summary>How many puzzle pieces the player had when the server sent the plan.</summary>
    public int puzzlePieceBalance { get; set; }

    /// <summary>How many puzzle pieces the player gets to begin with.</summary>
    public int ftueAwardedPuzzlePiece { get; set; }

    /// <inheritdoc cref="PuzzlePlanProgressModel.puzzleBlockCosts"/>
    public List<int> puzzleBlockCosts { get; set; } = [];

    /// <summary>
    /// The server's answer for the last piece that was opened in the lounge; null when none was opened since the plan arrived.
    /// </summary>
    public PuzzleUnlockPieceModel? unlockPieceModel { get; set; }
}

/// <summary>The player's progress in a plan of the picture puzzle.</summary>
public sealed class PuzzlePlanProgressModel
{
    public string planState { get; set; } = "";

    public string tierState { get; set; } = "";

    public int puzzlePieceBalance { get; set; }

    /// <summary>The price of each piece of the present picture; -1 for an open one.</summary>
    public List<int> puzzleBlockCosts { get; set; } = [];

    /// <summary>
    /// The number of the present picture, from 1. It goes on rising when the player has finished all pictures and begins anew.
    /// </summary>
    public int currentTierOrderId { get; set; }

    public QuillmarGoodsList? planJackpot { get; set; }

    public QuillmarGoodsList? tierJackpot { get; set; }

    /// <summary>How many pictures the plan has.</summary>
    public int numTiersToPrize { get; set; }
}

/// <summary>The server's answer when the player has opened a piece.</summary>
public sealed class PuzzleUnlockPieceModel
{
    /// <summary>How many puzzle pieces the player has now, including those in the prizes of this answer.</summary>
    public int puzzlePieceBalance { get; set; }

    /// <inheritdoc cref="PuzzlePlanProgressModel.puzzleBlockCosts"/>
    public List<int> puzzleBlockCosts { get; set; } = [];

    /// <summary>The prize for finishing all pictures; null when this piece hasn't won it.</summary>
    public QuillmarGoodsList? planJackpot { get; set; }

    /// <summary>The prize for finishing the picture; null when this piece hasn't won it.</summary>
    public QuillmarGoodsList? tierJackpot { get; set; }
}

/// <summary>The state of a picture in the gallery.</summary>
public enum PuzzleGalleryState
{
    Locked = 0,
    Current = 1,
    Completed = 2,
}
