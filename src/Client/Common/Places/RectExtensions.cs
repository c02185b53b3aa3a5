using System.Numerics;
using SkiaSharp;

namespace Kestrune.Client.Common;

/// <summary>The edges of a rectangle, of which several can be combined.</summary>
[Flags]
public enum EdgeFlags
{
    None = 0,
    Left = 1,
    Top = 2,
    Right = 4,
    Bottom = 8,
}

/// <summary>Whether the common part of two rectangles had to be enlarged to reach a certain size.</summary>
public enum RectConstraintsAdjustment
{
    NONE = 0,
    ADJUSTED_TO_MEET_CONSTRAINTS = 1,
    ADJUSTED_BUT_FAILED_TO_MEET_CONSTRAINTS = 2,
}

/// <summary>Compares rectangles, cuts them, and fits them into each other.</summary>
public static class RectExtensions
{
    private const float CoverTolerance = 0.0001f;

    public static SKRect LerpTo(this SKRect r, SKRect r2, float pct) => r.LerpToUnclamped(r2, Math.Clamp(pct, 0, 1));

    public static SKRect LerpToUnclamped(this SKRect r, SKRect r2, float pct) =>
        SKRect.Create(
            r.Left + (r2.Left - r.Left) * pct,
            r.Top + (r2.Top - r.Top) * pct,
            r.Width + (r2.Width - r.Width) * pct,
            r.Height + (r2.Height - r.Height) * pct
        );

    public static float Area(this SKRect r) => r.Width * r.Height;

    /// <summary>
    /// Whether a rectangle contains another one. Right and lower edges don't count, so no rectangle contains itself.
    /// </summary>
    public static bool Contains(this SKRect r, SKRect r2) =>
        r.Contains(r2.Left, r2.Top) && r.Contains(r2.Right, r2.Bottom);

    /// <summary>Converts left, top, width and height to a rectangle.</summary>
    public static SKRect ToRect(this Vector4 v) => SKRect.Create(v.X, v.Y, v.Z, v.W);

    /// <summary>Gets the corners clockwise from the bottom left, in the order of <see cref="RectCorner"/>.</summary>
    public static void GetCorners(this SKRect r, SKPoint[] corners)
    {
        corners[0] = new SKPoint(r.Left, r.Bottom);
        corners[1] = new SKPoint(r.Left, r.Top);
        corners[2] = new SKPoint(r.Right, r.Top);
        corners[3] = new SKPoint(r.Right, r.Bottom);
    }

    /// <summary>The edges of a rectangle on which a point lies, also if the point is beyond an edge's ends.</summary>
    public static EdgeFlags GetEdges(this SKRect r, SKPoint p) =>
        (IsNear(p.X, r.Left) ? EdgeFlags.Left : 0)
        | (IsNear(p.Y, r.Top) ? EdgeFlags.Top : 0)
        | (IsNear(p.X, r.Right) ? EdgeFlags.Right : 0)
        | (IsNear(p.Y, r.Bottom) ? EdgeFlags.Bottom : 0);

    /// <summary>The position and size of a rectangle as shares of another one, whose upper left corner is (0, 0).</summary>
    public static SKRect InViewportCoordinatesOf(this SKRect r, SKRect r2)
    {
        if (r2.Width > 0 && r2.Height > 0)
            return SKRect.Create(
                (r.Left - r2.Left) / r2.Width,
                (r.Top - r2.Top) / r2.Height,
                r.Width / r2.Width,
                r.Height / r2.Height
            );
        QuillmarLogger.Warn($"RectExtensions::InViewportCoordinatesOf r2 is collapsed: {r2}");
        return SKRect.Create(1, 1);
    }

    public static SKRect Encapsulate(this SKRect r, SKRect r2) => SKRect.Union(r, r2);

    public static float GetAspect(this SKRect r)
    {
        if (!r.GetAspect(out var aspect))
            QuillmarLogger.Warn("RectExtensions::GetAspect height is not positive");
        return aspect;
    }

    public static bool GetAspect(this SKRect r, out float aspect)
    {
        aspect = r.Height > 0 ? r.Width / r.Height : float.NaN;
        return r.Height > 0;
    }

    /// <summary>Gets the common part of two rectangles. False when they only touch.</summary>
    public static bool Intersects(this SKRect r, SKRect r2, out SKRect intersection)
    {
        var (covers, isCovered) = (r.Covers(r2, CoverTolerance), r2.Covers(r, CoverTolerance));
        intersection =
            covers ? r2
            : isCovered ? r
            : r.IntersectsWith(r2) ? SKRect.Intersect(r, r2)
            : default;
        return covers || isCovered || r.IntersectsWith(r2);
    }

    public static bool Covers(this SKRect r, SKRect r2, float epsilon) =>
        r.Covers(new SKPoint(r2.Left, r2.Top), epsilon) && r.Covers(new SKPoint(r2.Right, r2.Bottom), epsilon);

    public static bool Covers(this SKRect r, SKPoint point, float epsilon) =>
        point.X >= r.Left - epsilon
        && point.X <= r.Right + epsilon
        && point.Y >= r.Top - epsilon
        && point.Y <= r.Bottom + epsilon;

    /// <summary>Moves a point to the nearest one in the rectangle. False when it is inside already.</summary>
    public static bool Clamp(this SKRect r, ref SKPoint p)
    {
        if (r.Contains(p))
            return false;
        p = new SKPoint(Math.Clamp(p.X, r.Left, r.Right), Math.Clamp(p.Y, r.Top, r.Bottom));
        return true;
    }

    /// <summary>Cuts a line down to the part within the rectangle. False when there is none.</summary>
    public static bool IntersectsLine(
        this SKRect r,
        SKPoint p1,
        SKPoint p2,
        out SKPoint p1WithinRect,
        out SKPoint p2WithinRect
    )
    {
        (p1WithinRect, p2WithinRect) = (p1, p2);
        var way = p2 - p1;
        var (first, last) = (0f, 1f);
        if (
            !Cut(p1.X, way.X, r.Left, r.Right, ref first, ref last)
            || !Cut(p1.Y, way.Y, r.Top, r.Bottom, ref first, ref last)
        )
            return false;
        if (first > 0)
            p1WithinRect = At(first);
        if (last < 1)
            p2WithinRect = At(last);
        return true;

        SKPoint At(float share) => new(p1.X + way.X * share, p1.Y + way.Y * share);
    }

    /// <summary>Whether a point lies on the line of an edge, even far outside the rectangle.</summary>
    public static bool IsOnEdge(this SKRect r, SKPoint point, float epsilon) =>
        Math.Abs(point.X - r.Left) <= epsilon
        || Math.Abs(point.X - r.Right) <= epsilon
        || Math.Abs(point.Y - r.Top) <= epsilon
        || Math.Abs(point.Y - r.Bottom) <= epsilon;

    public static bool Approximately(this SKRect r, SKRect r2, float epsilon) =>
        Math.Abs(r.Left - r2.Left) <= epsilon
        && Math.Abs(r.Top - r2.Top) <= epsilon
        && Math.Abs(r.Width - r2.Width) <= epsilon
        && Math.Abs(r.Height - r2.Height) <= epsilon;

    /// <summary>
    /// Finds the part of a rectangle that lies within the bounds, or a place at the edge of the bounds if there is no such part.
    /// If the result is smaller than the least size, the method tries to enlarge it.
    /// </summary>
    public static RectConstraintsAdjustment ClosestIntersectionThatMeetsConstraints(
        this SKRect r,
        SKRect bounds,
        float minWidth,
        float minHeight,
        out SKRect intersect
    )
    {
        if (!r.Intersects(bounds, out intersect))
        {
            var (x, y) = (
                Bring(r.Left, r.Right, bounds.Left, bounds.Right, minWidth),
                Bring(r.Top, r.Bottom, bounds.Top, bounds.Bottom, minHeight)
            );
            intersect = new SKRect(x.Start, y.Start, x.End, y.End);
            return RectConstraintsAdjustment.ADJUSTED_TO_MEET_CONSTRAINTS;
        }
        if (intersect.Width >= minWidth && intersect.Height >= minHeight)
            return RectConstraintsAdjustment.NONE;
        var wide = Widen(intersect.Left, intersect.Right, bounds.Left, bounds.Right, minWidth);
        var high = Widen(intersect.Top, intersect.Bottom, bounds.Top, bounds.Bottom, minHeight);
        intersect = new SKRect(wide.Start, high.Start, wide.End, high.End);
        return intersect.Width >= minWidth && intersect.Height >= minHeight
            ? RectConstraintsAdjustment.ADJUSTED_TO_MEET_CONSTRAINTS
            : RectConstraintsAdjustment.ADJUSTED_BUT_FAILED_TO_MEET_CONSTRAINTS;
    }

    private static bool IsNear(float a, float b) =>
        Math.Abs(b - a) < Math.Max(0.000001f * Math.Max(Math.Abs(a), Math.Abs(b)), 8 * float.Epsilon);

    /// <summary>
    /// Cuts a line down to the part between two parallels. The part's ends are given as shares of the line's length.
    /// </summary>
    private static bool Cut(float start, float way, float from, float to, ref float first, ref float last)
    {
        if (way == 0)
            return start >= from && start <= to;
        var (enter, leave) = ((from - start) / way, (to - start) / way);
        first = Math.Max(first, Math.Min(enter, leave));
        last = Math.Min(last, Math.Max(enter, leave));
        return first <= last;
    }

    private static (float Start, float End) Bring(float start, float end, float from, float to, float least) =>
        start >= to ? (to - least, to)
        : end <= from ? (from, from + least)
        : (start, end);

    private static (float Start, float End) Widen(float start, float end, float from, float to, float least)
    {
        if (end - start >= least)
            return (start, end);
        if (IsNear(start, from))
            return (start, from + least);
        if (IsNear(end, to))
            return (to - least, end);
        if (Math.Abs(start - from) >= Math.Abs(to - end))
            return (start, end);
        start = Math.Clamp(end - least, from, to);
        return (start, end - start < least ? to : end);
    }
}
