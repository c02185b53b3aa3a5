/*
 * Binds each message code to a parser and a controller callback in the constructor, while the send
 * methods only issue requests. Answers therefore reach the controller through those callbacks, not
 * through return values. The two collecting requests also return a promise, which the controller
 * uses to hold the lounge.
 */
namespace Kestrune.Client.Features.Leagues;

/// <summary>Sends the leagues' requests to the game's server.</summary>
public sealed class LeaguesSocketComms : BaseSocketComms, ILeaguesCommunications
{
    public const string PLAN = "IA";
    private const string TABLES = "IB";
    public const string PROGRESS = "IC";
    /// <summary>
    /// The controller matches errors by this code and ignores them, whereas an error under PLAN
    /// makes it forget the season.
    /// </summary>
    public const string END_OF_CYCLE = "ID";
    public const string CYCLE_PRIZE = "IE";
    public const string MILESTONE = "IF";
    private const string AWARDED_POINTS = "IG";
    private const string LOBBY_NOTIFICATIONS = "IH";

    /// <summary>
    /// Runs inside the controller's base constructor, before any derived constructor body, so it
    /// should only bind handlers and not read the season.
    /// </summary>
    public LeaguesSocketComms(BaseLeaguesController leagues)
        : base(leagues)
    {
        HasPlan(
            PLAN,
            LeaguesParser.ParseGetLeaguesPlanCommand,
            leagues.OnPlanMessageReceived,
            command: new LeaguesGetPlanCommand(leagues.OnPlanRetryRequested)
        );
        HasTables(TABLES, LeaguesParser.ParseTableConfigCommand);
        On(PROGRESS, LeaguesParser.ParseGetLeaguesPlanProgressCommand, leagues.OnPlanProgressMessageReceived);
        On(END_OF_CYCLE, LeaguesParser.ParseEndCyclePopupCommand, leagues.OnEndCyclePopupMessageReceived);
        On(CYCLE_PRIZE, LeaguesParser.ParseCollectJackpotCommand, leagues.OnCollectLeagueJackpotMessageReceived);
        On(MILESTONE, LeaguesParser.ParseCollectCommand, leagues.OnCollectProgressBarStageMessageReceived);
        // This code and the next are only listened for; no method here requests them.
        On(AWARDED_POINTS, LeaguesParser.ParseNotifyAwardedLPCommand, leagues.OnAwardedLeaguePointsMessageReceived);
        On(LOBBY_NOTIFICATIONS, LeaguesParser.ParseGetLobbyNotificationsCommand, leagues.OnLobbyNotificationsReceived);
    }

    public void SendGetLeaguesPlanCommand() => Send(PLAN);

    public void SendGetTableConfigCommand() => Send(TABLES);

    public void SendGetLeaguesPlanProgressCommand() => Send(PROGRESS);

    public void SendEndCyclePopupCommand() => Send(END_OF_CYCLE);

    public IPromise SendCollectLeagueJackpotCommand(int cycleId) => Send(CYCLE_PRIZE, cycleId);

    /// <summary>
    /// The id is the milestone's zero-based place in the progress list, so 2 means the third. The
    /// controller remembers it to mark that milestone as awarded when the answer comes.
    /// </summary>
    public IPromise SendCollectProgressBarStageCommand(int stageId) => Send(MILESTONE, stageId);

    public void PurgePlan() => Send(LeaguesDebugCommand.PurgePlan());

    public void SeedBucketWithOpponent(int numOpponents, int lpBalance) =>
        Send(LeaguesDebugCommand.SeedBucketWithOpponent(numOpponents, lpBalance));

    public void AddLpByPosition(int position, int lpDelta) =>
        Send(LeaguesDebugCommand.AddLpByPosition(position, lpDelta));
}

/// <summary>Reads the plan of a season, or calls back when the server can't tell it yet.</summary>
public sealed class LeaguesGetPlanCommand(Action onRetry) : QuillmarFeatureCommand<LeaguesPlanModel>
{
    public const int STATUS_RETRY = 3;

    public override void Execute(MMessage message)
    {
        // The length check comes first, so a message too short to hold a status goes to the base.
        // Status 3 skips the base and only asks for the plan again.
        if (message.Count > STATUS && message.TryGetInt(STATUS) == STATUS_RETRY)
            onRetry();
        else
            base.Execute(message);
    }
}
