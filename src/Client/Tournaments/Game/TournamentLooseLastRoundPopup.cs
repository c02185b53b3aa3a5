namespace Kestrune.Client.Tournaments;

/// <summary>Shown when the player is out of the tournament.</summary>
public class TournamentLooseLastRoundPopup : TournamentSummaryPopupBase
{
    /// <summary>Whether the player has come second in a knock-out tournament.</summary>
    private static bool IsSecond => tournament.IsRegular && activeRound.finalRound && activeRound.CurrentSet(0) == 0;

    private static bool HasChampion => IsSecond || (tournament.IsSeries && activeRound.id == tournament.rounds![^1].id);

    /// <summary>The server's letter for the way in which the player lost the last game.</summary>
    public string LossType { get; set; } = "";

    public static TournamentLooseLastRoundPopup Create(int coins, int xp, Node? parent = null)
    {
        var popup = Bg.assets.templates.tourneyLoose.Instantiate<TournamentLooseLastRoundPopup>(parent);
        popup.SetModel(coins, xp);
        return popup;
    }

    protected override void Init()
    {
        base.Init();
        // Matches of a series don't count among the player's losses.
        if (tournament.IsRegular)
            Bg.M.player.Loose();
        Bg.C.sound.PlaySfx("LOSE");
    }

    protected override string GetScore()
    {
        if (tournament.IsSeries)
            return base.GetScore();
        if (IsSecond)
            return Bg.M.text.GetText("tournament second place", activeRound.numPlayers);
        return activeRound.finalRound
            ? Bg.M.text.GetText(TournamentRoundModel.KeyOfStage(activeRound.CurrentSet(0)))
            : Bg.M.text.GetText("tournaments round title", activeRound.roundIndex + 1);
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _view.prizeImg!.Active = IsSecond;
        Cup.ShowLoss(IsSecond, HasChampion && HasOpponent, SummaryReason.Explain(LossType, hasWon: false));
        if (IsSecond)
            Cup.word.SetTextMapping("tournament so close");
        Cup.ringSteps.Show(tournament, ringKey, trophy: null);
    }
}
