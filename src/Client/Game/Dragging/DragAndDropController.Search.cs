using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>Finds the area from which a gesture takes an element, and the one to which it brings the element.</summary>
public partial class DragAndDropController
{
    private DragAndDropArea? FindDragArea(SKPoint point)
    {
        var (found, last) = ((DragAndDropArea?)null, (DragAndDropArea?)null);
        foreach (var area in _areas)
        {
            if (!area.isDragabble || area.isEmpty || !area.Contains(point))
                continue;
            last = area;
            if (area.CanDrag() && IsBefore(area, found))
                found = area;
        }
        // Asking an area also prepares the moves from it, so the area that was found must be the last one asked.
        if (found != last)
            found?.CanDrag();
        return found;
    }

    private DragAndDropArea? FindTwoTapDropArea(DragAndDropArea from, SKPoint point)
    {
        var element = from.GetLast();
        DragAndDropArea? found = null;
        foreach (var area in _areas)
            if (
                area.isDropable
                && area != from
                && area.Contains(point)
                && area.CanDrop(element)
                && IsBefore(area, found)
            )
                found = area;
        return found;
    }

    /// <summary>The area into which the carried element would drop now.</summary>
    private DragAndDropArea? FindDropArea()
    {
        var element = _currentTarget!;
        var place = element.WorldPosition;
        DragAndDropArea? found = null;
        var most = Math.Max(minIntersection, 0);
        foreach (var area in _areas)
        {
            if (area == _currentArea || !area.isDropable)
                continue;
            if (determineDropByInteresction)
            {
                var covered = area.Intersection(element);
                if (covered <= most || !area.CanDrop(element))
                    continue;
                most = covered;
                found = area;
            }
            else if (area.Contains(place) && area.CanDrop(element) && IsBefore(area, found))
                found = area;
        }
        return found;
    }

    private static bool IsBefore(DragAndDropArea area, DragAndDropArea? other) =>
        other == null || area.Node.Index > other.Node.Index;
}
