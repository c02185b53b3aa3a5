namespace Kestrune.Client.Game;

/// <summary>The tray of the checkers that one side has borne off.</summary>
public class BearingPlayerView : CheckersDragAndDropArea
{
    [FromView]
    private Node _numCheckersContainer = null!;

    [FromView]
    private TextField _numCheckersTxt = null!;

    public void UpdateCountText(int count)
    {
        _numCheckersContainer.Active = count != 0;
        _numCheckersTxt.text = Math.Abs(count).ToString(System.Globalization.CultureInfo.InvariantCulture);
    }

    protected override void Init()
    {
        base.Init();
        UpdateCountText(0);
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add<DragAndDropArea>(area, nameof(area.onElementsCountChanged), _ => UpdateCountText(checkerCount));
    }

    protected override bool CanDrag(DragAndDropArea area) => false;

    protected override bool CanDrop(DragAndDropArea area, Node? element) =>
        rules.bearoffMovesAvailible && board.bearing.OfColor(game.playerColor) == this;

    protected override void OnDrop(DragAndDropArea to, DragAndDropArea from, Node? element)
    {
        board.CommitBearoffMove(from.id, this, null);
        rules.ClearValidMoves();
    }
}
