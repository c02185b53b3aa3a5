using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>The convex hull of points: the outline that a tight string around them would have.</summary>
internal sealed class Hull
{
    private readonly List<SKPoint> _points = [];
    private readonly List<SKPoint> _string = [];

    public void Clear() => _points.Clear();

    public void Add(SKPoint point) => _points.Add(point);

    public SKPath ToPath()
    {
        _points.Sort((a, b) => a.X != b.X ? a.X.CompareTo(b.X) : a.Y.CompareTo(b.Y));
        _string.Clear();
        Stretch(1);
        _points.Reverse();
        Stretch(_string.Count + 1);
        using var path = new SKPathBuilder();
        path.MoveTo(_string[0]);
        for (var i = 1; i < _string.Count; i++)
            path.LineTo(_string[i]);
        path.Close();
        return path.Detach();
    }

    /// <summary>Lays the outline along one side of the points. The first <c>fixedCount</c> points of the outline stay.</summary>
    private void Stretch(int fixedCount)
    {
        foreach (var point in _points)
        {
            while (_string.Count > fixedCount && !TurnsLeft(_string[^2], _string[^1], point))
                _string.RemoveAt(_string.Count - 1);
            _string.Add(point);
        }
    }

    private static bool TurnsLeft(SKPoint a, SKPoint b, SKPoint c) =>
        (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X) > 0;
}
