using SkiaSharp;

namespace Kestrune.Client.Tournaments;

/// <summary>The player has won a tournament, or a round of it. The view is a <c>cup-won</c>.</summary>
public abstract class CupWonPopupBase : TournamentSummaryPopupBase, ICoinTarget
{
    protected CupWonPopupBase()
    {
        // The trophy stands on the upper rail.
        scaleFromCenterOffset = new(0, 47);
    }

    public SKPoint? coinTarget => Cup.coinTarget;

    protected CupWonView Cup => field ??= Node.Get<CupWonView>()!;

    private static string Score =>
        tournament.IsSeries
            ? LangTools.ToScore(activeRound.playerWinsCount, activeRound.opponentWinsCount)
            : Bg.M.text.GetText("tournament first place", activeRound.numPlayers);

    protected override void Init()
    {
        base.Init();
        // In a series every game has counted by itself.
        if (tournament.IsRegular)
            Bg.M.player.Win();
        Bg.C.sound.PlaySfx("WIN");
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        if (HasXp)
            ShowXp();
        ShowCoins();
        ShowShare();
        Cup.ShowPlayers(Score);
    }

    protected override void OnEnterAnimationComplete()
    {
        base.OnEnterAnimationComplete();
        if (isFirstTimeAdded)
            Cup.Begin(coinsWon, xpWon);
    }
}
