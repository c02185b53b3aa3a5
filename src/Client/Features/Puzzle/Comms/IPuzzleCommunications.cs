namespace Kestrune.Client.Features.Puzzle;

/// <summary>Sends the requests of the picture puzzle. The controller receives the answers.</summary>
public interface IPuzzleCommunications
{
    void SendGetPlanCommand();

    void SendGetTableConfigCommand();

    IPromise SendGetPlanProgressCommand();

    /// <param name="puzzleBlockIndex">The number of the piece, from 0.</param>
    /// <returns>A promise that is settled when the answer was handled, or when none comes.</returns>
    IPromise SendUnlockPuzzlePieceCommand(int puzzleBlockIndex);

    // Requests for cheats.

    void SetTier(int tier);

    void PurgeUserPlan();

    void AlmostCompleteTier();

    void SetPuzzlePieceBalance(int balance);
}
