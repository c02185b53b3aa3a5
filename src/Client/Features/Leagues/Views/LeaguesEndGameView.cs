namespace Kestrune.Client.Features.Leagues;

/// <summary>Shows at the end of a game how many league points it has brought.</summary>
public sealed class LeaguesEndGameView : BgViewBehaviour
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Label _amountText = null!;

    protected override void OnAdded()
    {
        base.OnAdded();
        // The points are often told after the game's end.
        listeners.Add(Bg.C.leagues.onAwardDataChanged, Show);
        Show();
    }

    private void Show()
    {
        var isShown =
            Bg.C.leagues.awardedLeaguePointsModel is { awardedFeatureCurrency: > 0 } award
            && award.gameId == Bg.M.game.gameId;
        SwappingContainer.Set(Node, _container, isShown);
        if (!isShown)
            return;
        _amountText.Text = $"+{Bg.C.leagues.awardedLeaguePointsModel!.awardedFeatureCurrency}";
        Node.Get<Animator>()!.Play("enter");
    }
}
