namespace Kestrune.Client.Tournaments;

/// <summary>Base of the popups for a won tournament, or a won round of it.</summary>
public abstract class CupWonPopupBase : TournamentSummaryPopupBase
{
    protected override string GetScore() =>
        tournament.IsSeries ? base.GetScore() : Bg.M.text.GetText("tournament first place", activeRound.numPlayers);

    protected override void Init()
    {
        base.Init();
        // Matches of a series don't count among the player's wins.
        if (tournament.IsRegular)
            Bg.M.player.Win();
        Bg.C.sound.PlaySfx("WIN");
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        ShowShare();
    }
}
