namespace Kestrune.Client.Tournaments;

/// <summary>Shown when the player has won the tournament.</summary>
public class TournamentWinPopup : CupWonPopupBase
{
    [FromView]
    private readonly Button _nextButton = null!;

    [FromView]
    private readonly TextField _nextName = null!;

    public static TournamentWinPopup Create(int coins, int xp, Node? parent = null)
    {
        var popup = Bg.assets.templates.tourneyWin.Instantiate<TournamentWinPopup>(parent);
        popup.SetModel(coins, xp);
        return popup;
    }

    protected override FaceookShareEventId ShareEvent =>
        tournament.IsSeries ? FaceookShareEventId.SERIE_WIN_EVENT : FaceookShareEventId.TOURAMENT_WIN_EVENT;

    /// <summary>The next more expensive tournament; null when there is none, or the player can't enter it yet.</summary>
    private static TableModel? Next
    {
        get
        {
            var tables = tournament.room?.tables ?? [];
            var bet = tables.Find(table => table.id == tournament.id)?.bet ?? long.MaxValue;
            var next = tables.Where(table => table.bet > bet).MinBy(table => table.bet);
            return next is { unLocked: true } ? next : null;
        }
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        // The points that decided the last match would look like those of the whole tournament.
        Cup.ShowMatch(0, HasCoins);
        Cup.ringSteps.Show(tournament, ringKey, Cup.trophy);
        if (Next is not { } next)
            return;
        _nextName.text = TournamentName.Local(TournamentName.Shown(next.touramentName ?? ""));
        _nextButton.Node.Active = true;
        listeners.Add(
            _nextButton.OnClick,
            () => LeaveFor(() => Bg.C.tables.OnPlayClick(next, true, OpenTableRequestOrigin.Unknown))
        );
    }
}
