namespace Kestrune.Client.Game;

/// <summary>
/// The part of the board that locks points in lessons, so that the player can only make the move that is explained.
/// </summary>
public partial class BoardView
{
    public void LockAllTriangles()
    {
        foreach (var triangle in GetTriangles())
        {
            triangle.SetInteractable(false);
            triangle.area.isDragabble = false;
        }
    }

    /// <param name="exceptFrom">The only point from which the player can take a checker.</param>
    /// <param name="exceptTo">The only point on which the player can put the checker; below 0 for none.</param>
    /// <param name="lockClickId">Given by the lessons, but not used.</param>
    public void LockTriangles(int exceptFrom, int exceptTo, int lockClickId)
    {
        foreach (var triangle in GetTriangles())
            triangle.SetInteractable(triangle.id == exceptFrom);
        if (exceptTo < 0 || GetTriangle(exceptTo) is not { } target)
            return;
        target.SetInteractable(true);
        target.area.isDropable = true;
        target.area.isDragabble = false;
    }

    public void LockAllTriangleExcept(int id)
    {
        foreach (var triangle in GetTriangles())
        {
            triangle.SetInteractable(triangle.id == id);
            triangle.area.isDragabble = triangle.id == id;
        }
        _controller.allowResetingOfDoubleTapSelection = false;
        _controller.stopDragging = true;
    }

    public void UnlockTriangles()
    {
        foreach (var triangle in GetTriangles())
        {
            triangle.SetInteractable(true);
            triangle.area.isDragabble = triangle.area.isDropable = true;
        }
        _controller.allowResetingOfDoubleTapSelection = true;
        _controller.stopDragging = false;
    }

    public void FTUEOnlyAllowDragging(bool isOn) => _controller.onlyAllowDragging = isOn;
}
