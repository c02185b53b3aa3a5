namespace Kestrune.Client.Features.Leagues;

/// <summary>The leagues' controller in the game. It finds the names of leagues and the pictures of competitors.</summary>
public sealed class BgLeaguesController : BaseLeaguesController
{
    private readonly CompetitorPictures _competitors = new();

    protected override BgIMSController.EventDataRequestId? messagesOnLeaving =>
        BgIMSController.EventDataRequestId.IMS_LEAGUES_CLOSE_LOUNGE;

    protected override int FeatureMinLevel => Bg.M.lobby.leaguesMinLevel;

    public override string GetLeagueName(int rank) =>
        Bg.M.text.GetText($"leagues league name {Math.Clamp(rank, MIN_LEAGUE_RANK, maxLeagueRank)}");

    public override void GetCurrentPlayerImage(Action<Sprite?> onLoaded) => onLoaded(Bg.M.player.profilePicture);

    public override void GetOpponentImage(string fbId, string avatarId, Action<Sprite?> onLoaded) =>
        _competitors.Get(fbId, avatarId, onLoaded);

    protected override IBaseFeature CreateBaseFeature() => new LeaguesBaseFeature(this);
}
