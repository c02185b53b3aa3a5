namespace Kestrune.Client.Features.Milestone;

/// <summary>The road of milestones in the game. It remembers for which game the wheel was shown.</summary>
public sealed class BgMilestoneController : BaseMilestoneController
{
    private const string SAVE_KEY_TRACKED_GAME_ID = "Milestone_tracked_game_id";
    private const string SAVE_KEY_TURN_STATE = "Milestone_turn_state";
    private const int STATE_WHEEL_SHOWN = -1;

    public BgMilestoneController() =>
        onPlanComplete.Add(() => Bg.C.ims.TriggerEvent(BgIMSConsts.TRIGGER_MILESTONE_COMPLETED, false));

    /// <summary>Raised when the wheel has appeared in a game.</summary>
    public Signal onInGameWheelEntered { get; } = new();

    /// <summary>Raised when the wheel has gone, and what it brought is counted.</summary>
    public Signal onInGameWheelLeft { get; } = new();

    /// <summary>The id of the game in which the wheel was shown last; empty when another one has begun since.</summary>
    public string lastWheelShownGameId => turnState == STATE_WHEEL_SHOWN ? trackedGameId : "";

    protected override int FeatureMinLevel => Bg.M.lobby.MilestoneMinLevel;

    private string trackedGameId => baseFeature.LoadStringValue(SAVE_KEY_TRACKED_GAME_ID);

    /// <summary>How many turns the opponent has had so far; <see cref="STATE_WHEEL_SHOWN"/> after the wheel.</summary>
    private int turnState => baseFeature.LoadIntValue(SAVE_KEY_TURN_STATE);

    public void MarkWheelShownForGameId(string gameId) => Save(gameId, STATE_WHEEL_SHOWN);

    /// <summary>How many turns the opponent has had in a game, including those before the program was closed.</summary>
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
        if (tables.Count > 0)
            Bg.C.tables.ResquestTablesAsync(tables).DoneQuietly(); // The lounge shows those that the lobby has.
    }

    protected override IBaseFeature CreateBaseFeature() => new MilestoneBaseFeature(this);

    private void Save(string gameId, int state)
    {
        baseFeature.SaveStringValue(SAVE_KEY_TRACKED_GAME_ID, gameId);
        baseFeature.SaveIntValue(SAVE_KEY_TURN_STATE, state);
    }
}
