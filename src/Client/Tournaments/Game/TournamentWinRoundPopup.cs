namespace Kestrune.Client.Tournaments;

/// <summary>The player has won a round and holds a ticket for the next one, for now or later.</summary>
public class TournamentWinRoundPopup : TournamentSummaryPopupBase
{
    [FromView]
    private readonly MultiImage _ticketImage = null!;

    [FromView]
    private readonly Button _saveTicketButton = null!;

    /// <summary>1 is silver and 2 is gold: the ticket to the last round.</summary>
    private static int TicketLevel => tournament.rounds!.Count == activeRound.roundIndex + 2 ? 2 : 1;

    public static TournamentWinRoundPopup Create(int coins, int xp, Node? parent = null)
    {
        var popup = Bg.assets.templates.tourneyWinRound.Instantiate<TournamentWinRoundPopup>(parent);
        popup.SetModel(coins, xp);
        return popup;
    }

    protected override void ExecuteBuyIn() =>
        Bg.C.tournament.BuyIn(tournament.rounds![activeRound.roundIndex + 1], true);

    protected override void ExecuteShare() => Bg.C.facebook.Share(FaceookShareEventId.TOURAMENT_ROUND_WIN_EVENT);

    protected override void SetTitleText() =>
        _view.mainTitle.SetTextMapping("tournament win round title", activeRound.roundIndex + 1);

    protected override void Init()
    {
        base.Init();
        Bg.M.player.Win();
        Bg.C.sound.PlaySfx("WIN");
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        if (HasXp)
            ShowXp();
        ShowCoins();
        _ticketImage.SetTicketSprite(TicketLevel, small: false);
        _ticketImage.Node.Active = true;
        _ticketImage.Node.MoveToBack();
        _saveTicketButton.SetText(Bg.M.text.GetText("tournament win round button save ticket") + " ");
        _saveTicketButton.GetRichText()?.InsertSpriteAsset($"ticket_{tournament.levelsArr[TicketLevel]}");
        _saveTicketButton.Node.Active = true;
        listeners.Add(_saveTicketButton.OnClick, OnCloseClick);
        _view.actionButton.SetTextMapping("tournament win round button play now");
        ShowShare();
    }
}
