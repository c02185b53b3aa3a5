/*
 * Pairs each of the board's requests with the command name to send, a MonopolyRestParser method
 * that reads the reply and a board callback that receives the result. The sending itself is done
 * by FeatureRestComms. Some methods return a promise so that the board can wait, while the others
 * let the request run on its own. Failures arrive in OnError, which passes them to the board
 * before the base class. Cheats go through their own path prefix, and most of them then request
 * the plan or the progress again, so that the board shows the changed state.
 */
using System.Text.Json.Nodes;

namespace Kestrune.Embedding;

/// <summary>Sends the dice board's commands over HTTP, when the board runs inside another program.</summary>
/// <param name="host">The address to which the commands' paths are added.</param>
/// <param name="board">Handles the replies.</param>
public sealed class MonopolyRestComms(string host, BaseMonopolyController board)
    : FeatureRestComms(host, "Monopoly", "monopoly"),
        IMonopolyCommunications
{
    private const string COMMAND_CHEATS_PREFIX = "monopoly/cheats";
    /// <summary>
    /// Both the request and the check in OnError use this key, so the special error handling
    /// depends on the two staying equal.
    /// </summary>
    private const string FtueDone = "handleFtueDone";
    /// <summary>
    /// Collect sends this number or PlanPrize as "jTe". The reply names the type with a letter
    /// instead, "T" or "P".
    /// </summary>
    private const int TierPrize = 0;
    private const int PlanPrize = 1;

    /// <summary>
    /// Looked up anew on each use, so a request carries the id of the host present at that moment,
    /// or -1 when there is none.
    /// </summary>
    private static (string, JsonNode?) AppStoreId => ("aSId", GameAdapter.Instance?.GetAppStoreID() ?? -1);

    public void SendGetMonopolyPlanCommand() => SendGetMonopolyPlanCommandTask().DoneQuietly();

    public IPromise SendGetPlanProgressCommand() => ToAnswer(SendGetPlanProgressCommandTask());

    public void SendGetTableConfigCommand() =>
        Send("getInGameConfigurations", MonopolyRestParser.ParseTablePlanConfig, board.OnConfigDataReceived);

    public IPromise SendRollDiceCommand() =>
        Send("rollDice", MonopolyRestParser.ParseDiceModel, board.OnRollDiceMessageReceived);

    public IPromise SendCollectTierCommand() => Collect(TierPrize);

    public IPromise SendCollectPlanCommand() => Collect(PlanPrize);

    public void SendGoCollectCommand() =>
        Send("goCompleted", MonopolyRestParser.ParseGOCollectionModel, board.OnGoCollectMessageReceived);

    /// <summary>
    /// The reply is read for one number only, the gem balance under "gBe", which is also its key in
    /// the progress reply.
    /// </summary>
    public IPromise SendPrisonPayGemCommand() =>
        Send(
            "handleOutOfPrison",
            answer => new MonopolyPrisonPayGemModel(answer.Int("gBe")),
            board.OnPayPrisonGemsMessageReceived
        );

    /// <summary>
    /// With neither a parser nor a callback, a successful reply changes nothing on the board; only
    /// a failure has an effect, through OnError.
    /// </summary>
    public void SendFtueEndCommand() => SendCommandTask<object>(FtueDone, null, null).DoneQuietly();

    /// <summary>
    /// The dice balance is part of both the plan and the progress, so both are requested again.
    /// </summary>
    public void SendSetRollsCheatCommand(int rollsAmount) =>
        SendCheat(
            "setRollsBalance",
            [SendGetMonopolyPlanCommandTask, SendGetPlanProgressCommandTask],
            ("rBl", rollsAmount)
        );

    public void SendSetBossHpCheatCommand(int bossHealth) =>
        SendCheat("setBossHpBalance", [SendGetPlanProgressCommandTask], ("bHb", bossHealth));

    public void SendSetUserTierCheatCommand(int tier) =>
        SendCheat("setTierOrderId", [SendGetMonopolyPlanCommandTask], ("tOd", tier), AppStoreId);

    /// <summary>Sets the next value of the dice. The service answers as if the player had rolled.</summary>
    public void SendSetNextDiceValueCheatCommand(int diceValue) =>
        SendCommandTask(
                "setNextRollValue",
                COMMAND_CHEATS_PREFIX,
                MonopolyRestParser.ParseDiceModel,
                board.OnRollDiceMessageReceived,
                ("nRl", diceValue)
            )
            .DoneQuietly();

    public void SendPurgeUserPlanCheatCommand() => SendCheat("purgeUserPlan", [SendGetMonopolyPlanCommandTask]);

    public void SendSetGoBarFillPercentageCheatCommand(int goBarFillAmount) =>
        SendCheat("fillGoBarCheat", [SendGetPlanProgressCommandTask], ("fLr", goBarFillAmount));

    public void SendSetGoBarFillWithItemsCheatCommand(int amount) =>
        SendCheat("setUpGoBar", [SendGetPlanProgressCommandTask], ("gBi", amount));

    public void SendFillInGameBarCheatCommand(int amount) =>
        SendCheat("setInGameItemsBar", [SendGetPlanProgressCommandTask], ("mIGi", amount));

    protected override void OnError(string commandKey, Response response, string text)
    {
        // The end of the introduction is reported through OnRequestFailed, and other commands
        // through OnErrorReceived.
        if (commandKey == FtueDone)
        {
            // Replaces the text for the base class as well, which is called last in both cases.
            text = GetFtueErrorMessage(response);
            // An error would ask for the progress, which brings the introduction back at once.
            board.OnRequestFailed(commandKey, text);
        }
        else
            board.OnErrorReceived(commandKey, text);
        base.OnError(commandKey, response, text);
    }

    /// <summary>
    /// A reply that is no JSON object, or an empty one, gives the "is null" message. Otherwise
    /// "eNr" decides: 2 gives 'Internal Error', while 7 gives the message about an unfamiliar
    /// status 7.
    /// </summary>
    private static string GetFtueErrorMessage(Response response) =>
        response.JsonNode is not JsonObject { Count: > 0 } answer
            ? "Quillmar Monopoly Server response for FTUE end is null."
            : answer.Int("eNr") switch
            {
                1 => "Quillmar Monopoly Server returned for FTUE end 'Plan Does Not Exist' error",
                2 => "Quillmar Monopoly Server returned for FTUE end 'Internal Error'",
                var other =>
                    $"Quillmar Monopoly Server returned for FTUE end error status {other} which is unfamiliar to the client.",
            };

    private IPromise<Response> SendGetMonopolyPlanCommandTask() =>
        SendCommandTask("getActivePlan", MonopolyRestParser.ParsePlanModel, board.OnPlanMessageReceived, AppStoreId);

    private IPromise<Response> SendGetPlanProgressCommandTask() =>
        SendCommandTask(
            "getUserPlanProgress",
            MonopolyRestParser.ParsePlanProgress,
            answer =>
            {
                // Set before the progress is handed over, so that the callback finds the
                // introduction from the same reply. Null clears an earlier one.
                board.ftue = answer.Ftue;
                board.OnPlanProgressMessageReceived(answer.Progress);
            },
            AppStoreId
        );

    private IPromise Collect(int prize) =>
        Send(
            "collectPrize",
            MonopolyRestParser.ParseCollectionModel,
            board.OnCollectionMessageReceived,
            ("jTe", prize)
        );

    /// <summary>Sends a cheat and then asks for the new state, whether the cheat worked or not.</summary>
    private void SendCheat(
        string command,
        Func<IPromise<Response>>[] refresh,
        params (string Name, JsonNode? Value)[] values
    )
    {
        // The caller gets control back without waiting for the cheat or the requests that follow
        // it.
        SendAndLook().DoneQuietly();

        async IPromise SendAndLook()
        {
            // Waiting here keeps the following requests from reading the state before the cheat
            // took effect. They then run one at a time, in the order of the array.
            await SendCommandTask<object>(command, COMMAND_CHEATS_PREFIX, null, null, values);
            foreach (var look in refresh)
                await look();
        }
    }
}
