/*
 * Shows the full winners' list under a title, as soon as the view has been added and a tournament
 * has been set, in either order.
 */
namespace Kestrune.Client.Tournaments;

/// <summary>The list of a tournament's winners beside its rounds.</summary>
public class TourneyLobbySideBarView : BgViewBehaviour
{
    [FromView]
    private readonly TextField _header = null!;

    [FromView]
    private readonly TourneyLeaderboardView _leaderboardView = null!;

    private TournamentModel? _model;

    public void SetModel(TournamentModel tournament)
    {
        // The rows come from Bg.M.tournament; _model only tells that a tournament has been set.
        _model = tournament;
        if (isAddedToHierarchy)
            Show();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _header.SetTextMapping("tournaments side bar title");
        if (_model != null)
            Show();
    }

    private void Show() => _leaderboardView.ShowLeaderboard(-1);
}
