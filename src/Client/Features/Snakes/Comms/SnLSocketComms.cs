/*
 * Links the controller to the server through short message codes. The constructor ties codes to a
 * parser and to the controller method that takes the parsed model; the send methods then need
 * little more than the code, and the answer arrives through that registration. A new request
 * therefore needs both halves under the same code. Cheats go out as commands built by
 * SnLDebugCommand instead.
 */
namespace Kestrune.Client.Features.Snakes;

/// <summary>Sends the requests of snakes and ladders to the game's server.</summary>
public sealed class SnLSocketComms : BaseSocketComms, ISnLCommunications
{
    /// <summary>
    /// Kept so that the collect requests can read the active plan at the moment they are sent.
    /// </summary>
    private readonly BaseSnLController _snl;

    public SnLSocketComms(BaseSnLController snl)
        : base(snl)
    {
        _snl = snl;
        HasPlan("Z1", SnLParser.ParsePlanCommand, snl.OnPlanMessageReceived);
        // No method here asks for this message, and it is the only one registered through On with
        // hasStatus set to false.
        On("Z2", SnLParser.ParseAwardItemsCommand, snl.OnAwardDataReceived, hasStatus: false);
        HasTables("Z3");
        On("Z4", SnLParser.ParseProgressCommand, snl.OnPlanProgressMessageReceived);
        On("Z5", SnLParser.ParseSnLRollDiceCommand, snl.OnRollRegularDiceCommandReceived);
        On("Z6", SnLParser.ParseSnLExclusiveStageDataCommand, snl.OnExclusiveStageDataCommandReceived);
        // The answer's content isn't read: the parser returns true merely to have something to
        // hand on.
        On("Z7", _ => true, snl.OnCloseExclusiveStageCommandReceived);
        On("Z8", SnLParser.ParseCollectPrizeCommand, snl.OnCollectionMessageReceived);
        On("Z9", SnLParser.ParseSnLRollExclusiveDiceCommand, snl.OnRollExclusiveDiceCommandReceived);
        On("ZA", _ => true, _ => { });
    }

    public void SendGetPlanCommand()
    {
        // While the lobby shows the game as inactive, nothing is sent. The method returns nothing,
        // so the caller can't tell.
        if (Bg.M.lobby.isSnlActive)
            Send("Z1");
        else
            Bg.Report("SendGetPlanCommand snl is inactive,wont set plan command");
    }

    public void SendGetTableConfigCommand() => Send("Z3");

    public IPromise SendGetPlanProgressCommand() => Send("Z4");

    public IPromise SendRollDiceCommand() => Send("Z5");

    public IPromise SendGetExclusiveStageDataCommand() => Send("Z6");

    public IPromise SendCloseExclusiveStageCommand() => Send("Z7");

    public IPromise SendCollectTierCommand() => Collect(SnLCollectionModel.eCollectionType.tier, _snl.activePlan);

    public IPromise SendCollectPlanCommand() => Collect(SnLCollectionModel.eCollectionType.plan, _snl.activePlan);

    /// <summary>
    /// The plan is null both without an active plan and without an exclusive stage in it.
    /// </summary>
    public IPromise SendCollectExclusiveTierCommand() =>
        Collect(SnLCollectionModel.eCollectionType.exclusiveTier, _snl.activePlan?.exclusive);

    public IPromise SendRollExclusiveDiceCommand() => Send("Z9");

    /// <summary>
    /// The promise from Send is dropped, so callers can't wait for the answer.
    /// </summary>
    public void SendFinishFtueCommand() => Send("ZA");

    public void PurgeUserPlan() => Send(SnLDebugCommand.PurgeUserPlan());

    public void SetNextRollValue(int rollValue, bool isExclusive) =>
        Send(SnLDebugCommand.SetNextRoll(rollValue, isExclusive));

    public void SetTier(int tier, bool isExclusive) => Send(SnLDebugCommand.SetUserTier(tier, isExclusive));

    public void SetRollBalance(int rollsAmount) => Send(SnLDebugCommand.SetRollBalance(rollsAmount));

    public void SetNextDiceMania(IReadOnlyList<int> nextRolls) => Send(SnLDebugCommand.SetNextDiceMania(nextRolls));

    public void SetPlayerTileIndex(int tileIndex, bool isExclusive) =>
        Send(SnLDebugCommand.SetPlayerTileLocation(tileIndex, isExclusive));

    public void SetDiceManiaBalance(int balance) => Send(SnLDebugCommand.SetDiceManiaBalance(balance));

    public void SetExclusiveItemBalance(int balance) => Send(SnLDebugCommand.SetExclusiveItemBalance(balance));

    public void SetRandomGoodItemBalance(int balance) => Send(SnLDebugCommand.SetRandomGoodItemBalance(balance));

    /// <summary>
    /// The three prizes share one code and differ by the enum's number, which
    /// ParseCollectPrizeCommand also reads back from the answer. Renumbering the enum would change
    /// what is requested.
    /// </summary>
    private IPromise Collect(SnLCollectionModel.eCollectionType prize, object? plan) =>
        SendInPlan(plan, "Z8", (int)prize);
}
