using Kestrune.Client.Game.Art;

namespace Kestrune.Client.Game;

/// <summary>The tray of the checkers that one side has borne off.</summary>
public class BearingPlayerView : CheckersDragAndDropArea
{
    /// <summary>The distance from the pile of checkers in a tray to the middle of the number that counts them.</summary>
    private const float AbovePile = 15.5f;
    private const int MostCounted = 15;

    [FromView]
    private readonly Node _numCheckersContainer = null!;

    [FromView]
    private readonly TextField _numCheckersTxt = null!;

    public void UpdateCountText(int count)
    {
        count = Math.Abs(count);
        // The last checker ends the game and needs no number.
        _numCheckersContainer.Active = count is > 0 and < MostCounted;
        if (count == 0)
            return;
        var isMine = Node.Name == "bottom";
        var last = BoardGeometry.SlabAt(isMine, count - 1);
        var well = isMine ? BoardGeometry.BottomWell : BoardGeometry.TopWell;
        var middle = (isMine ? last.Top - AbovePile : last.Bottom + AbovePile) - well.Top;
        _numCheckersContainer.At(
            0,
            middle - _numCheckersContainer.Height / 2,
            _numCheckersContainer.Width,
            _numCheckersContainer.Height
        );
        _numCheckersTxt.text = count.ToString(System.Globalization.CultureInfo.InvariantCulture);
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
