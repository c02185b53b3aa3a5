using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>A path along which things can move at an even speed.</summary>
public sealed class MotionPath
{
    /// <summary>The number of straight lines that make up a curve between two points.</summary>
    private const int Pieces = 16;

    private readonly List<SKPoint> _points = [];
    private readonly List<float> _lengths = [0];

    private MotionPath(SKPoint start)
    {
        _points.Add(start);
    }

    public float Length => _lengths[^1];

    /// <summary>A path of straight lines between the points.</summary>
    public static MotionPath Lines(params IReadOnlyList<SKPoint> points)
    {
        var path = new MotionPath(points[0]);
        for (var i = 1; i < points.Count; i++)
            path.LineTo(points[i]);
        return path;
    }

    /// <summary>A smooth curve through all points.</summary>
    public static MotionPath Through(params IReadOnlyList<SKPoint> points)
    {
        var path = new MotionPath(points[0]);
        for (var i = 1; i < points.Count; i++)
        {
            var third = SKPoint.Distance(points[i - 1], points[i]) / 3;
            path.CurveTo(
                points[i - 1] + Mix.Point(default, Direction(points, i - 1), third),
                points[i] - Mix.Point(default, Direction(points, i), third),
                points[i]
            );
        }
        return path;
    }

    /// <summary>A path of cubic curves: the start, then for each curve two control points and its end.</summary>
    public static MotionPath Bezier(params IReadOnlyList<SKPoint> points)
    {
        var path = new MotionPath(points[0]);
        for (var i = 3; i < points.Count; i += 3)
            path.CurveTo(points[i - 2], points[i - 1], points[i]);
        return path;
    }

    /// <summary>The place after a share of the path, from 0 to 1.</summary>
    public SKPoint At(float share)
    {
        var way = share * Length;
        var next = _lengths.BinarySearch(way);
        next = Math.Clamp(next < 0 ? ~next : next, 1, Math.Max(1, _points.Count - 1));
        if (_points.Count == 1)
            return _points[0];
        var piece = _lengths[next] - _lengths[next - 1];
        return Mix.Point(_points[next - 1], _points[next], piece > 0 ? (way - _lengths[next - 1]) / piece : 1);
    }

    private void LineTo(SKPoint to)
    {
        _lengths.Add(Length + SKPoint.Distance(_points[^1], to));
        _points.Add(to);
    }

    private void CurveTo(SKPoint handle1, SKPoint handle2, SKPoint to)
    {
        var from = _points[^1];
        for (var i = 1; i <= Pieces; i++)
        {
            var t = i / (float)Pieces;
            var (a, b) = (Mix.Point(from, handle1, t), Mix.Point(handle1, handle2, t));
            var c = Mix.Point(handle2, to, t);
            LineTo(Mix.Point(Mix.Point(a, b, t), Mix.Point(b, c, t), t));
        }
    }

    /// <summary>
    /// The direction of the curve at a point, from the point before to the one after. Its length is 1 on a straight way and less
    /// at a turn, so that the curve makes no loops there.
    /// </summary>
    private static SKPoint Direction(IReadOnlyList<SKPoint> points, int i)
    {
        var (before, after) = (points[Math.Max(0, i - 1)], points[Math.Min(points.Count - 1, i + 1)]);
        var way = SKPoint.Distance(before, points[i]) + SKPoint.Distance(points[i], after);
        return way > 0 ? Mix.Point(default, after - before, 1 / way) : default;
    }
}
