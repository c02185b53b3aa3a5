namespace Kestrune.Client.Tournaments;

/// <summary>A match is over. Who has lost it sees this; a won round and a won series look as in any other tournament.</summary>
public class SeriesEndRoundPopup : TournamentSummaryPopupBase
{
    [FromView]
    private readonly AvatarView _playerAvatar = null!,
        _opponentAvatar = null!;

    [FromView]
    private readonly TextField _matchToTxt = null!,
        _matchToValTxt = null!,
        _playerWinsTxt = null!,
        _opponentWinsTxt = null!;

    public static TournamentSummaryPopupBase Create(bool isWinner, bool isFinal, int xp, int coins, Node? parent = null)
    {
        if (isWinner)
            return isFinal
                ? TournamentWinPopup.Create(coins, xp, parent)
                : TournamentWinRoundPopup.Create(coins, xp, parent);
        var popup = Bg.assets.templates.seriesEndRound.Instantiate<SeriesEndRoundPopup>(parent);
        popup.SetModel(coins, xp);
        return popup;
    }

    protected override void Init()
    {
        base.Init();
        Bg.C.sound.PlaySfx("LOSE");
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        ShowScore();
        if (HasXp)
            ShowXp();
        ShowCoins();
        ShowBuyIn();
    }

    private void ShowScore()
    {
        _matchToTxt.SetTextMapping("series end round matchto");
        _matchToValTxt.text = $"{activeRound.matchTo}";
        _playerWinsTxt.text = $"{activeRound.playerWinsCount}";
        _opponentWinsTxt.text = $"{activeRound.opponentWinsCount}";
        _playerAvatar.SetModel(Bg.M.player);
        _opponentAvatar.SetModel(Bg.M.opponent);
    }
}
