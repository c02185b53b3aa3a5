namespace Kestrune.Client.Features.Milestone;

/// <summary>The milestone road's controller in the game. It remembers in which game the wheel was shown.</summary>
public sealed class BgMilestoneController : BaseMilestoneController
{
    private const string SAVE_KEY_TRACKED_GAME_ID = "Milestone_tracked_game_id";
    private const string SAVE_KEY_TURN_STATE = "Milestone_turn_state";
    private const int STATE_WHEEL_SHOWN = -1;

    public BgMilestoneController() =>
        onPlanComplete.Add(() => Bg.C.ims.TriggerEvent(BgIMSConsts.TRIGGER_MILESTONE_COMPLETED, false));

    /// <summary>Raised when the wheel has appeared in a game.</summary>
    public Signal onInGameWheelEntered { get; } = new();

    /// <summary>Raised when the wheel has gone, and its steps have landed in the tray.</summary>
    public Signal onInGameWheelLeft { get; } = new();

    /// <summary>
    /// The id of the last game in which the wheel was shown; empty when there is none, or the opponent has had a turn in a later
    /// game.
    /// </summary>
    public string lastWheelShownGameId => turnState == STATE_WHEEL_SHOWN ? trackedGameId : "";

    protected override int FeatureMinLevel => Bg.M.lobby.MilestoneMinLevel;

    private string trackedGameId => baseFeature.LoadStringValue(SAVE_KEY_TRACKED_GAME_ID);

    /// <summary>
    /// How many turns the opponent has had in the tracked game, or <see cref="STATE_WHEEL_SHOWN"/> once the wheel was shown.
    /// </summary>
    private int turnState => baseFeature.LoadIntValue(SAVE_KEY_TURN_STATE);

    public void MarkWheelShownForGameId(string gameId) => Save(gameId, STATE_WHEEL_SHOWN);

    /// <summary>
    /// How many turns the opponent has had in a game, including those before the program was closed; 0 once the wheel was shown.
    /// </summary>
    public int LoadOpponentTurnsSeen(string gameId) =>
        gameId != "" && gameId == trackedGameId ? Math.Max(0, turnState) : 0;

    public void SaveOpponentTurnsSeen(string gameId, int count)
    {
        if (gameId == "" || gameId != lastWheelShownGameId)
            Save(gameId, count);
    }

    public override void OnPlanProgressMessageReceived(MilestoneProgressModel received)
    {
        base.OnPlanProgressMessageReceived(received);
        // The lounge can show only tables that the lobby knows.
        if (tables.Count > 0)
            Bg.C.tables.ResquestTablesAsync(tables).DoneQuietly();
    }

    protected override IBaseFeature CreateBaseFeature() => new MilestoneBaseFeature(this);

    private void Save(string gameId, int state)
    {
        baseFeature.SaveStringValue(SAVE_KEY_TRACKED_GAME_ID, gameId);
        baseFeature.SaveIntValue(SAVE_KEY_TURN_STATE, state);
    }
}
