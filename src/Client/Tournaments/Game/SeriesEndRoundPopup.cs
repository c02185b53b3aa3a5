namespace Kestrune.Client.Tournaments;

/// <summary>Shown to the loser of a match. A won match is shown by the popups that all tournaments have.</summary>
public class SeriesEndRoundPopup : TournamentLooseLastRoundPopup
{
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
}
