namespace Kestrune.Client.Features.Bingo;

/// <summary>
/// What the bingo asks, whoever answers: the game's server, one over HTTP, or nobody but the client itself. The answers go to
/// the controller. A promise settles when that was done.
/// </summary>
public interface IBingoCommunications
{
    void SendGetBingoPlanCommand();

    IPromise SendGetPlanProgressCommand();

    /// <param name="amount">One ball, or more than one for a multiple draw.</param>
    IPromise SendDrawBallCommand(int amount);

    IPromise SendCollectTierCommand(int tierIndex);

    IPromise SendCollectPlanCommand();

    IPromise SendUseJokerCommand(int tierIndex, int tileIndex);

    IPromise SendUseMagnetCommand(int tierIndex, int tileIndex_1, int tileIndex_2);

    IPromise SendUseBlockBreakerCommand(int tierIndex, int tileIndex);

    /// <summary>The player has seen how it goes.</summary>
    void SendFtueEndCommand();

    // What developers can change.

    void PurgeUserPlan();

    void ResetDuplicationBar();

    void ResetMainFtue();

    void DrawBalls(List<int> balls);

    void SetBingoItems(int amount);

    void SetBingoBooster(int boosterId, int amount);

    void SetDuplicationBarBooster(string type, int id);

    void SetDuplicationBarPoints(int points);

    void AwardTiers(List<int> tierNumbers);
}
