/*
 * Links the dice board's controller to the server through short message codes. The constructor
 * ties each incoming code to a parser and to the controller method that takes the parsed model,
 * and the Send methods use the same codes for requests. Answers therefore reach the controller
 * through these handlers, while a returned promise only tells that the request is settled. Q2 and
 * QB have no request here and arrive without a status.
 */
namespace Kestrune.Client.Features.DiceBoard;

/// <summary>Sends the dice board's requests to the game's server.</summary>
public sealed class MonopolySocketComms : BaseSocketComms, IMonopolyCommunications
{
    /// <summary>
    /// Public because BgMonopolyController compares the code of a failed request with it, to close
    /// the gumball machine.
    /// </summary>
    public const string GO_PRIZE = "Q7";

    /// <summary>
    /// Both prizes are collected with Q6, and this number tells the server which one is meant.
    /// </summary>
    private const int TierPrize = 0;
    private const int PlanPrize = 1;
    /// <summary>
    /// Delays in seconds. A cheat that needs both answers asks for the plan at 0.5 and for the
    /// progress at 1, so the plan is requested first.
    /// </summary>
    private const float Soon = 0.5f;
    private const float Later = 1;

    private readonly BaseMonopolyController _board;

    public MonopolySocketComms(BaseMonopolyController board)
        : base(board)
    {
        _board = board;
        HasPlan("Q1", MonopolyParser.ParsePlanCommand, board.OnPlanMessageReceived);
        On("Q2", MonopolyParser.ParseAwardItemsCommand, board.OnAwardDataReceived, hasStatus: false);
        HasTables("Q3");
        On("Q4", MonopolyParser.ParseProgressCommand, board.OnPlanProgressMessageReceived);
        On("Q5", MonopolyParser.ParseMonopolyRollDiceCommand, board.OnRollDiceMessageReceived);
        On("Q6", MonopolyParser.ParseMonopolyCollectionCommand, board.OnCollectionMessageReceived);
        On(GO_PRIZE, MonopolyParser.ParseMonopolyGoCollectCommand, board.OnGoCollectMessageReceived);
        On("Q8", MonopolyParser.ParseMonopolyPayPrisonGemsCommand, board.OnPayPrisonGemsMessageReceived);
        On("Q9", MonopolyParser.ParseMonopolyFtueCommand, board.OnFtueMessageReceived);
        On(
            "QB",
            MonopolyParser.ParseAwardedMonopolyRollCommand,
            board.OnAwardedMonopolyRollsMessageReceived,
            hasStatus: false
        );
    }

    public void SendGetMonopolyPlanCommand() => Send("Q1");

    public IPromise SendGetPlanProgressCommand() => Send("Q4");

    public void SendGetTableConfigCommand() => Send("Q3");

    public IPromise SendRollDiceCommand() => Send("Q5");

    /// <summary>
    /// The active plan is read at the moment of sending, so a plan that arrived after construction
    /// is used.
    /// </summary>
    public IPromise SendCollectTierCommand() => SendInPlan(_board.activePlan, "Q6", TierPrize);

    public IPromise SendCollectPlanCommand() => SendInPlan(_board.activePlan, "Q6", PlanPrize);

    public void SendGoCollectCommand() => SendInPlan(_board.activePlan, GO_PRIZE);

    public IPromise SendPrisonPayGemCommand() => Send("Q8");

    /// <summary>Tells the server, which doesn't answer, that the player has seen the introduction to the board.</summary>
    public void SendFtueEndCommand() => Send(QuillmarMessages.Create("Q9"));

    /// <summary>
    /// The number of rolls is in the plan as diceBalance and in the progress as diceAmount, so both
    /// are asked for again.
    /// </summary>
    public void SendSetRollsCheatCommand(int rollsAmount) =>
        Cheat(MonopolyDebugCommand.SetRolls(rollsAmount), planIn: Soon, progressIn: Later);

    public void SendSetBossHpCheatCommand(int bossHealth) =>
        Cheat(MonopolyDebugCommand.SetBossHp(bossHealth), progressIn: Later);

    public void SendSetUserTierCheatCommand(int tier) =>
        Cheat(MonopolyDebugCommand.SetUserTier(tier), planIn: Soon, progressIn: Later);

    /// <summary>
    /// Nothing is reloaded, as the value only shows in the answer to the next roll.
    /// </summary>
    public void SendSetNextDiceValueCheatCommand(int diceValue) =>
        Cheat(MonopolyDebugCommand.SetNextDiceValue(diceValue));

    public void SendPurgeUserPlanCheatCommand() => Cheat(MonopolyDebugCommand.PurgeUserPlan(), planIn: Soon);

    public void SendSetGoBarFillPercentageCheatCommand(int goBarFillAmount) =>
        Cheat(MonopolyDebugCommand.SetGoBarFillPercentage(goBarFillAmount), progressIn: Soon);

    public void SendSetGoBarFillWithItemsCheatCommand(int amount) =>
        Cheat(MonopolyDebugCommand.SetGoBarFillWithItems(amount), progressIn: Soon);

    public void SendFillInGameBarCheatCommand(int amount) =>
        Cheat(MonopolyDebugCommand.FillInGameBar(amount), progressIn: Soon);

    /// <summary>
    /// Sends a cheat. The plan and the progress are asked for after the given seconds, or not at all for null.
    /// </summary>
    private void Cheat(MMessage cheat, float? planIn = null, float? progressIn = null)
    {
        Send(cheat);
        if (planIn is { } planDelay)
            Timer.Delay(planDelay, SendGetMonopolyPlanCommand);
        // The lambda drops the promise, since the timer's callback returns nothing.
        if (progressIn is { } progressDelay)
            Timer.Delay(progressDelay, () => SendGetPlanProgressCommand());
    }
}
