namespace Kestrune.Client.Lobby;

/// <summary>The prize pool of the contest for which the running game counts; it counts up while it is shown.</summary>
public sealed class PrizePoolView : BgViewBehaviour
{
    [FromView]
    private readonly TextField _txtPrizePoolTitle = null!,
        _txtPrizePoolVal = null!;

    protected override void OnAdded()
    {
        base.OnAdded();
        _txtPrizePoolTitle.SetTextMapping("contest prize pool");
        if (Bg.M.game.contestGameModel is not { } contest)
            return;
        listeners.Add(contest, nameof(ContestModel.onContestPoolPrizeUpdate), Show);
        Show();

        void Show() => _txtPrizePoolVal.text = contest.DescribePrizePool();
    }
}
