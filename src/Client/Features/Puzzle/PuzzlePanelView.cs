namespace Kestrune.Client.Features.Puzzle;

/// <summary>The picture puzzle during a game: checkers carry pieces, and give them when they move. There is no bar to fill.</summary>
public sealed class PuzzlePanelView : AwardGamePanelView
{
    [FromView]
    private readonly Node _progressBar = null!,
        _mainIcon = null!;

    /// <summary>Pieces of this game.</summary>
    protected override int rewardAmount => _awardModel?.awardedGameItemsAmount ?? 0;

    protected override int gameEventId => GameController.IN_GAME_EVENT_MOVE_CHECKER;

    protected override bool hasEventCap => false;

    protected override void OnAdded()
    {
        _progressBar.Active = false;
        _mainIcon.Parent!.Size = Node.Size;
        _mainIcon.Parent.LocalPosition = new(Node.Width / 2, Node.Height / 2);
        base.OnAdded();
        listeners.Add(controller.onPlanTimerEnd, Close);
    }
}
