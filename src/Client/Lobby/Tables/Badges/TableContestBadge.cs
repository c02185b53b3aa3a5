/*
 * Looks up the contest by the table's id and shows its prize pool and time through the animation
 * and clock of the base class. Restart does the work once the node is in the scene; without a
 * contest it only stops the old animation and drops the listeners.
 */
namespace Kestrune.Client.Lobby;

/// <summary>The badge of a table where a contest runs, with the contest's prize pool and remaining time.</summary>
public sealed class TableContestBadge : TableBadgeBase
{
    [FromView]
    private readonly TextField _prizeTxt = null!,
        _timeTxt = null!;

    private TableModel? _tableModel;
    private ContestModel? _contestModel;

    public override int GetBadgeSecondsLeft() => (int)(_contestModel?.timeLeft ?? 0);

    public void SetModel(TableModel table)
    {
        (_tableModel, _contestModel) = (table, Bg.M.leaderboard.GetContestModelByTableId(table.id));
        if (isAddedToHierarchy)
            Restart();
    }

    protected override float GetAnimDuration() => 0.3f;

    protected override float GetHoldDuration() => 5;

    /// <summary>
    /// Runs before the base raises onBadgeTimerComplete, so the contest id is reset by the time
    /// TableBadgeGroupView chooses its badges again.
    /// </summary>
    protected override void HandleTimerComplete() => _tableModel?.SetTableBadgeContestId(0);

    protected override void OnAdded()
    {
        base.OnAdded();
        Restart();
    }

    private void Restart()
    {
        StopBadgeAnimation();
        // Otherwise each Restart would add another prize listener, and a former contest could
        // still trigger updates.
        listeners.Remove();
        if (_contestModel == null)
            return;
        listeners.Add(_contestModel, nameof(ContestModel.onContestPoolPrizeUpdate), UpdatePrizePool);
        UpdatePrizePool();
        _timerTxt = _timeTxt;
        _timeTxt.text = GetTimerText();
        StartBadgeAnimation();
    }

    private void UpdatePrizePool() => _prizeTxt.text = _contestModel!.DescribePrizePool();
}
