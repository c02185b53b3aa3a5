namespace Kestrune.Client.Tournaments;

/// <summary>The player has won the tournament.</summary>
public class TournamentWinPopup : TournamentSummaryPopupBase
{
    public static TournamentWinPopup Create(int coins, int xp, Node? parent = null)
    {
        var popup = Bg.assets.templates.tourneyWin.Instantiate<TournamentWinPopup>(parent);
        popup.SetModel(coins, xp);
        return popup;
    }

    protected override void ExecuteShare() => Bg.C.facebook.Share(FaceookShareEventId.TOURAMENT_WIN_EVENT);

    protected override void Init()
    {
        base.Init();
        Bg.M.player.Win();
        Bg.C.sound.PlaySfx("WIN");
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        ShowXp();
        ShowCoins();
        ShowBuyIn();
        if (tournament.trophyCurrSteps == 0)
        {
            _view.prizeImg.SetSprite(ringKey);
            _view.prizeImg.Node.Active = true;
        }
        ShowShare();
    }
}
