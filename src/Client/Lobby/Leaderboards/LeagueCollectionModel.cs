namespace Kestrune.Client.Lobby;

/// <summary>
/// The records of the older leagues, in which countries competed, too. Only the cheat panel fills them, to log today's
/// league in their form.
/// </summary>
public class LeagueCollectionModel
{
    private List<LeaderBoardRowModel> _leaguePlayersLeaderboard = [];
    private List<LeaderBoardRowModel> _leagueCountriesLeaderboard = [];

    public Action? onLeagueLeaderboardDataUpdate { get; set; }

    public List<LeaderBoardRowModel> leaguePlayersLeaderboard
    {
        get => _leaguePlayersLeaderboard;
        set
        {
            _leaguePlayersLeaderboard = value;
            onLeagueLeaderboardDataUpdate.SafeInvoke();
        }
    }

    public List<LeaderBoardRowModel> leagueCountriesLeaderboard
    {
        get => _leagueCountriesLeaderboard;
        set
        {
            _leagueCountriesLeaderboard = value;
            onLeagueLeaderboardDataUpdate.SafeInvoke();
        }
    }

    public LeaderBoardRowModel? endLeaguePlayerRewardData { get; set; }

    public LeaderBoardRowModel? endLeagueCountryRewardData { get; set; }

    public int endedWithRewardLeagueId { get; set; }

    public bool showLeaguePlayerRewardPopup { get; set; }

    public bool showLeagueCountryRewardPopup { get; set; }
}
