namespace Kestrune.Client.Features.Bingo;

/// <summary>
/// Sends the bingo's requests to the game's server, to a server over HTTP, or to a stand-in inside the client. The controller
/// gets the answers. A returned promise is settled when the answer was handled, or when none came.
/// </summary>
public interface IBingoCommunications
{
    void SendGetBingoPlanCommand();

    IPromise SendGetPlanProgressCommand();

    /// <param name="amount">How many balls to draw: 1, or as many as the plan's multiple draw has.</param>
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
