namespace Kestrune.Client.Tournaments;

/// <summary>
/// Shown when the player has won a round before the last one. A ticket for the next round can be used now or later.
/// </summary>
public class TournamentWinRoundPopup : CupWonPopupBase
{
    [FromView]
    private readonly MultiImage _ticketImage = null!;

    [FromView]
    private readonly Button _saveTicketButton = null!;

    /// <summary>
    /// The index of the won ticket's level in <see cref="TournamentModel.levelsArr"/>. Gold leads to the last round.
    /// </summary>
    private static int TicketLevel =>
        tournament.IsSeries ? tournament.levelsArr.Length + activeRound.roundIndex - tournament.rounds!.Count
        : tournament.rounds!.Count == activeRound.roundIndex + 2 ? 2
        : 1;

    /// <summary>Whether the opponent has given up the match, which then ended before the player had all points.</summary>
    private static bool HasResigned => tournament.IsSeries && activeRound.playerWinsCount < activeRound.matchTo;

    public static TournamentWinRoundPopup Create(int coins, int xp, Node? parent = null)
    {
        var popup = Bg.assets.templates.tourneyWinRound.Instantiate<TournamentWinRoundPopup>(parent);
        popup.SetModel(coins, xp);
        return popup;
    }

    protected override void ExecuteBuyIn() =>
        Bg.C.tournament.BuyIn(tournament.rounds![activeRound.roundIndex + 1], true);

    protected override FaceookShareEventId ShareEvent => FaceookShareEventId.TOURAMENT_ROUND_WIN_EVENT;

    protected override void OnAdded()
    {
        base.OnAdded();
        Cup.word.SetTextMapping("tournament win round title", activeRound.roundIndex + 1);
        Cup.ShowPrice(0);
        if (HasResigned)
            _view.mainTitle.SetTextMapping("series end round resigned");
        // Some rounds of a series bring no ticket.
        if (tournament.IsSeries && !activeRound.winnerGetTicket)
        {
            _ticketImage.Node.Active = false;
            Cup.ringSteps.Show(tournament, ringKey, trophy: null);
            return;
        }
        Cup.ringSteps.Hide();
        _ticketImage.SetTicketSprite(TicketLevel, small: false);
        _saveTicketButton.SetText(Bg.M.text.GetText("tournament win round button save ticket") + " ");
        _saveTicketButton.GetRichText()?.InsertSpriteAsset($"ticket_{tournament.levelsArr[TicketLevel]}");
        _saveTicketButton.Node.Active = true;
        listeners.Add(_saveTicketButton.OnClick, OnCloseClick);
    }
}
