/*
 * Connects the bingo to the game's server through message codes. The constructor ties each
 * incoming code to a parser and a handler of the controller, and the requests of the game are sent
 * under the same codes. The content of an answer thus reaches the controller through its handler
 * and not through the returned promise. Requests that belong to the running plan go through
 * SendInPlan with the controller's active plan, the others through Send.
 */
namespace Kestrune.Client.Features.Bingo;

/// <summary>Sends the bingo's requests to the game's server.</summary>
public sealed class BingoSocketComms : BaseSocketComms, IBingoCommunications
{
    private readonly BaseBingoController _bingo;

    public BingoSocketComms(BaseBingoController bingo)
        : base(bingo)
    {
        _bingo = bingo;
        HasPlan("H1", BingoParser.ParsePlanCommand, bingo.OnPlanMessageReceived);
        // Each code has to match the one its request uses below, such as H4 in
        // SendCollectTierCommand. Otherwise an answer would be read by the wrong parser.
        On("H2", BingoParser.ParseProgressCommand, bingo.OnPlanProgressMessageReceived);
        On("H3", BingoParser.ParseDrawBallCommand, bingo.OnDrawBallMessageReceived);
        On("H4", BingoParser.ParseBingoTierCollectionCommand, bingo.OnTierCollectionMessageReceived);
        On("H5", BingoParser.ParseBingoPlanCollectionCommand, bingo.OnPlanCollectionMessageReceived);
        On("H6", BingoParser.ParseUseBlockBreakerBoosterCommand, bingo.OnUseBlockBreakerBoosterMessageReceived);
        On("H7", BingoParser.ParseUseMagnetBoosterCommand, bingo.OnUseMagnetBoosterMessageReceived);
        On("H8", BingoParser.ParseUseJokerBoosterCommand, bingo.OnUseJokerBoosterMessageReceived);
        On("H9", BingoParser.ParseFtueCompletedBoosterCommand, bingo.OnFtueCompletedMessageReceived);
    }

    public void SendGetBingoPlanCommand() => Send("H1");

    public IPromise SendGetPlanProgressCommand() => Send("H2");

    /// <summary>
    /// Sends a switch and not the number: an amount of 1 becomes 0, and a larger one, such as 5,
    /// becomes 1.
    /// </summary>
    public IPromise SendDrawBallCommand(int amount) => SendInPlan(_bingo.activePlan, "H3", amount > 1 ? 1 : 0);

    public IPromise SendCollectTierCommand(int tierIndex)
    {
        var answer = SendInPlan(_bingo.activePlan, "H4", tierIndex);
        // Reported once the request is handed over, without waiting for the answer, so the event
        // counts attempts and not collected prizes.
        _bingo.ReportCollectTierEvent(tierIndex);
        return answer;
    }

    public IPromise SendCollectPlanCommand()
    {
        var answer = SendInPlan(_bingo.activePlan, "H5");
        _bingo.ReportCollectPlanEvent();
        return answer;
    }

    public IPromise SendUseBlockBreakerCommand(int tierIndex, int tileIndex) =>
        SendInPlan(_bingo.activePlan, "H6", tierIndex, tileIndex);

    /// <summary>
    /// Both tiles travel as one group after the card's index, which is how
    /// ParseUseMagnetBoosterCommand reads them back.
    /// </summary>
    public IPromise SendUseMagnetCommand(int tierIndex, int tileIndex_1, int tileIndex_2) =>
        SendInPlan(_bingo.activePlan, "H7", tierIndex, QuillmarMessages.Group(tileIndex_1, tileIndex_2));

    public IPromise SendUseJokerCommand(int tierIndex, int tileIndex) =>
        SendInPlan(_bingo.activePlan, "H8", tierIndex, tileIndex);

    public void SendFtueEndCommand() => Send("H9");

    public void PurgeUserPlan() => Send(BingoDebugCommand.PurgeUserPlan());

    public void ResetDuplicationBar() => Send(BingoDebugCommand.ResetDuplicationBar());

    public void ResetMainFtue() => Send(BingoDebugCommand.ResetFtue());

    public void DrawBalls(List<int> balls) => Send(BingoDebugCommand.DrawBalls(balls));

    public void SetBingoItems(int amount) => Send(BingoDebugCommand.SetBingoItems(amount));

    public void SetBingoBooster(int boosterId, int amount) =>
        Send(BingoDebugCommand.SetBingoBoosters(boosterId, amount));

    public void SetDuplicationBarBooster(string type, int id) =>
        Send(BingoDebugCommand.SetDuplicationBarBooster(type, id));

    public void SetDuplicationBarPoints(int points) => Send(BingoDebugCommand.SetDuplicationBarPoints(points));

    public void AwardTiers(List<int> tierNumbers) => Send(BingoDebugCommand.AwardTiers(tierNumbers));
}
