namespace Kestrune.Client.Tournaments;

/// <summary>The player is out of the tournament.</summary>
public class TournamentLooseLastRoundPopup : TournamentSummaryPopupBase
{
    public static TournamentLooseLastRoundPopup Create(int coins, int xp, Node? parent = null)
    {
        var popup = Bg.assets.templates.tourneyLoose.Instantiate<TournamentLooseLastRoundPopup>(parent);
        popup.SetModel(coins, xp);
        return popup;
    }

    protected override void Init()
    {
        base.Init();
        Bg.M.player.Loose();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        if (HasXp)
            ShowXp();
        ShowCoins();
        ShowBuyIn();
        _view.prizeImg!.Node.Active = activeRound.finalRound && activeRound.CurrentSet(0) == 0;
    }
}
