namespace Kestrune.Client.Features.Puzzle;

/// <summary>What the picture puzzle asks; the answers go to the controller.</summary>
public interface IPuzzleCommunications
{
    void SendGetPlanCommand();

    void SendGetTableConfigCommand();

    void SendGetPlanProgressCommand();

    /// <param name="puzzleBlockIndex">The piece, counted from 0.</param>
    /// <returns>Settled when the answer was handled.</returns>
    IPromise SendUnlockPuzzlePieceCommand(int puzzleBlockIndex);

    // What developers can change.

    void SetTier(int tier);

    void PurgeUserPlan();

    void AlmostCompleteTier();

    void SetPuzzlePieceBalance(int balance);
}
