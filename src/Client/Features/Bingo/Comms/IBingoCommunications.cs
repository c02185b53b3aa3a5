namespace Kestrune.Client.Features.Bingo;

/// <summary>
/// The bingo's requests, which are answered by the game's server, by one over HTTP, or by the client itself. The answers go to
/// the controller, and a promise is settled when they were handled, or none came.
/// </summary>
public interface IBingoCommunications
{
    void SendGetBingoPlanCommand();

    IPromise SendGetPlanProgressCommand();

    /// <param name="amount">How many balls to draw: one, or the number of a multiple draw.</param>
    IPromise SendDrawBallCommand(int amount);

    IPromise SendCollectTierCommand(int tierIndex);

    IPromise SendCollectPlanCommand();

    IPromise SendUseJokerCommand(int tierIndex, int tileIndex);

    IPromise SendUseMagnetCommand(int tierIndex, int tileIndex_1, int tileIndex_2);

    IPromise SendUseBlockBreakerCommand(int tierIndex, int tileIndex);

    /// <summary>Tells the server that the player has seen the introduction.</summary>
    void SendFtueEndCommand();

    // The requests of cheats.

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
