/*
 * Plays the server's part inside the client. A request of the game builds a mock answer with
 * BingoTester and passes it straight to the controller's handler, the same one that socket answers
 * reach. The handler has been called before the method returns, so callers get a promise that is
 * already resolved. The mock answers to draws, collections and boosters are built from the
 * controller's own progress or plan, which must be loaded first. Cheats have no mock and throw
 * NeedsServerException.
 */
namespace Kestrune.Client.Features.Bingo;

/// <summary>Answers the bingo's requests at once, without a server.</summary>
public sealed class TestBingoComms(BaseBingoController bingo) : IBingoCommunications
{
    private const int HighestBall = 99;

    /// <summary>
    /// The exclamation mark is no check at run time: the requests that read this rely on progress
    /// having been received.
    /// </summary>
    private BingoProgressModel Progress => bingo.progress!;

    public void SendGetBingoPlanCommand() => bingo.OnPlanMessageReceived(BingoTester.CreateMockPlan());

    public IPromise SendGetPlanProgressCommand()
    {
        // Hands the controller the progress it already holds, so no other cards are made. Without
        // progress there is no answer, but the promise is resolved all the same.
        if (bingo.progress is { } progress)
            bingo.OnPlanProgressMessageReceived(progress);
        return Promise.Resolved();
    }

    public IPromise SendDrawBallCommand(int amount)
    {
        // The upper bound of Next is exclusive, hence the + 1 that lets HighestBall be drawn. Each
        // ball is drawn independently, so a number can occur twice in one draw.
        bingo.OnDrawBallMessageReceived(
            BingoTester.GetMockDrawBallModel(
                Progress,
                [.. Enumerable.Range(0, amount).Select(_ => Random.Shared.Next(1, HighestBall + 1))]
            )
        );
        return Promise.Resolved();
    }

    public IPromise SendCollectTierCommand(int tierIndex)
    {
        bingo.OnTierCollectionMessageReceived(BingoTester.GetMockCollectTierModel(Progress, tierIndex));
        return Promise.Resolved();
    }

    public IPromise SendCollectPlanCommand()
    {
        bingo.OnPlanCollectionMessageReceived(BingoTester.GetMockCollectPlanModel(bingo.activePlan!));
        return Promise.Resolved();
    }

    public IPromise SendUseJokerCommand(int tierIndex, int tileIndex)
    {
        bingo.OnUseJokerBoosterMessageReceived(BingoTester.GetMockUseJokerBoosterModel(Progress, tierIndex, tileIndex));
        return Promise.Resolved();
    }

    public IPromise SendUseMagnetCommand(int tierIndex, int tileIndex_1, int tileIndex_2)
    {
        bingo.OnUseMagnetBoosterMessageReceived(
            BingoTester.GetMockUseMagnetBoosterModel(Progress, tierIndex, tileIndex_1, tileIndex_2)
        );
        return Promise.Resolved();
    }

    public IPromise SendUseBlockBreakerCommand(int tierIndex, int tileIndex)
    {
        bingo.OnUseBlockBreakerBoosterMessageReceived(
            BingoTester.GetMockUseBlockBreakerBoosterModel(Progress, tierIndex, tileIndex)
        );
        return Promise.Resolved();
    }

    public void SendFtueEndCommand() => bingo.OnFtueCompletedMessageReceived(true);

    public void PurgeUserPlan() => throw new NeedsServerException();

    public void ResetDuplicationBar() => throw new NeedsServerException();

    public void ResetMainFtue() => throw new NeedsServerException();

    public void DrawBalls(List<int> balls) => throw new NeedsServerException();

    public void SetBingoItems(int amount) => throw new NeedsServerException();

    public void SetBingoBooster(int boosterId, int amount) => throw new NeedsServerException();

    public void SetDuplicationBarBooster(string type, int id) => throw new NeedsServerException();

    public void SetDuplicationBarPoints(int points) => throw new NeedsServerException();

    public void AwardTiers(List<int> tierNumbers) => throw new NeedsServerException();
}
