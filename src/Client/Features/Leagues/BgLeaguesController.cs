namespace Kestrune.Client.Features.Leagues;

/// <summary>The leagues' controller in the game. It finds the names of leagues and the pictures of competitors.</summary>
public sealed class BgLeaguesController : BaseLeaguesController
{
    private const string Kept = "leaguesResult";

    private readonly CompetitorPictures _competitors = new();

    protected override BgIMSController.EventDataRequestId? messagesOnLeaving =>
        BgIMSController.EventDataRequestId.IMS_LEAGUES_CLOSE_LOUNGE;

    protected override int FeatureMinLevel => Bg.M.lobby.leaguesMinLevel;

    /// <summary>
    /// Also takes up the last cycle's result if the program was closed before the lobby could tell it, since the server sends it only
    /// once.
    /// </summary>
    public override void OnPlanMessageReceived(LeaguesPlanModel plan)
    {
        if (Bg.M.localData.LoadForPlayer<KeptResult>(Kept) is { } kept && kept.Season == plan.planId)
            endCyclePopupModel ??= kept.Result;
        // The result of a season's last cycle comes before the plan.
        if (activePlan == null)
            Keep(endCyclePopupModel, plan.planId);
        base.OnPlanMessageReceived(plan);
    }

    public override void OnEndCyclePopupMessageReceived(LeaguesEndCyclePopupModel result)
    {
        Keep(result, activePlan?.planId);
        base.OnEndCyclePopupMessageReceived(result);
    }

    public override void ClearEndCyclePopup()
    {
        NoteToldResult();
        base.ClearEndCyclePopup();
    }

    /// <summary>Notes that the player has seen the last cycle's result, which is then not told after another start.</summary>
    public void NoteToldResult() => Bg.M.localData.SaveForPlayer<KeptResult>(Kept, null);

    public override string GetLeagueName(int rank) =>
        Bg.M.text.GetText($"leagues league name {Math.Clamp(rank, MIN_LEAGUE_RANK, maxLeagueRank)}");

    public override void GetCurrentPlayerImage(Action<Sprite?> onLoaded) => onLoaded(Bg.M.player.profilePicture);

    public override void GetOpponentImage(string fbId, string avatarId, Action<Sprite?> onLoaded) =>
        _competitors.Get(fbId, avatarId, onLoaded);

    protected override IBaseFeature CreateBaseFeature() => new LeaguesBaseFeature(this);

    /// <summary>Stores a result for the next start, except one with a prize, which the server tells as long as it waits.</summary>
    private static void Keep(LeaguesEndCyclePopupModel? result, int? season) =>
        Bg.M.localData.SaveForPlayer(
            Kept,
            result is { isEligibleForJackpot: false } && season is { } id ? new KeptResult(id, result) : null
        );

    private sealed record KeptResult(int Season, LeaguesEndCyclePopupModel Result);
}
