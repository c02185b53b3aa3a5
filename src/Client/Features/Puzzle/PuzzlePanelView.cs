namespace Kestrune.Client.Features.Puzzle;

/// <summary>
/// The picture puzzle during a game: checkers carry pieces, and give them when they move. Its bar counts how many have done so.
/// </summary>
public sealed class PuzzlePanelView : AwardGamePanelView
{
    /// <summary>Pieces of this game.</summary>
    protected override int rewardAmount => _awardModel?.awardedGameItemsAmount ?? 0;

    protected override int gameEventId => GameController.IN_GAME_EVENT_MOVE_CHECKER;

    protected override bool hasEventCap => false;

    protected override int cap => Math.Max(1, balance + Left);

    protected override int balance => (int)(rewardAmount / Math.Max(1, tableConfig?.itemsFactor ?? 1));

    private int Left => _awardModel?.moveCheckersNotYetCollected.Count ?? 0;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(controller.onPlanTimerEnd, Close);
    }
}
