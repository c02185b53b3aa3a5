using SkiaSharp;

namespace Kestrune.Client.Common;

/// <summary>The corners of a rectangle, in the order of <see cref="RectExtensions.GetCorners"/>.</summary>
public enum RectCorner
{
    BottomLeft = 0,
    TopLeft = 1,
    TopRight = 2,
    BottomRight = 3,
}

/// <summary>The edges of a parent, next to which a child can be placed.</summary>
public enum RectEdge
{
    Left = 0,
    Right = 1,
    Top = 2,
    Bottom = 3,
}

/// <summary>Measures nodes, moves them and changes their size.</summary>
public static class LayoutRectExtensions
{
    private const float Same = 0.0001f;

    public static SKRect GetScreenRect(this Node rt) => rt.WorldBounds;

    public static SKRect GetWorldRect(this Node rt) => rt.WorldBounds;

    public static float GetScreenAspect(this Node rt)
    {
        if (!rt.GetScreenRect().GetAspect(out var aspect))
            QuillmarLogger.Warn($"[{rt.Scene.Clock.Frame}] height is not a positive number");
        return aspect;
    }

    public static bool ContainsScreenPoint(this Node rt, SKPoint screenPoint) =>
        rt.Bounds.Contains(rt.FromWorld(screenPoint));

    /// <summary>Moves and resizes a node so that it covers a rectangle of the scene.</summary>
    public static void SetScreenRect(this Node rt, SKRect tgtScreenRect)
    {
        if (tgtScreenRect.Width <= 0 || tgtScreenRect.Height <= 0)
            return;
        if (IsCollapsed(rt.GetScreenRect()))
            rt.SizeDelta = new SKSize(1, 1);
        var current = rt.GetScreenRect();
        if (IsCollapsed(current))
        {
            QuillmarLogger.Warn($"[{rt.Name}] Not implemented to work oncollapsed or inverted rect {current}");
            return;
        }
        if (current.Approximately(tgtScreenRect, Same))
            return;
        rt.ScaleBy(
            new SKPoint(tgtScreenRect.Width / current.Width, tgtScreenRect.Height / current.Height),
            adjustAnchoredPosition: false
        );
        if (rt.Parent is { } parent)
            rt.Position += parent.FromWorld(CenterOf(tgtScreenRect)) - parent.FromWorld(rt.WorldCenter);
    }

    /// <summary>Changes the anchors of a node, but keeps its place.</summary>
    public static void SetAnchorsWithCurrentScreenRect(this Node rt, SKPoint anchorMin, SKPoint anchorMax)
    {
        var place = rt.GetScreenRect();
        if (Math.Abs(anchorMax.X - anchorMin.X) < 0.01f || Math.Abs(anchorMax.Y - anchorMin.Y) < 0.1f)
            rt.SizeDelta = new SKSize(1, 1);
        rt.AnchorMax = anchorMax;
        rt.AnchorMin = anchorMin;
        rt.SetScreenRect(place);
    }

    /// <summary>
    /// Moves a node to the place of the target, and makes it the target's parent, so that both move together.
    /// </summary>
    public static void BecomeParentAndDriverOf(this Node thisRt, Node target)
    {
        thisRt.SetScreenRect(target.GetScreenRect());
        target.MoveTo(thisRt);
        target.Stretch().SetScale(1);
    }

    public static void ScaleBy(this Node rt, SKPoint scaleFactor, bool adjustAnchoredPosition)
    {
        rt.Size = new SKSize(rt.Width * scaleFactor.X, rt.Height * scaleFactor.Y);
        if (adjustAnchoredPosition)
            rt.Position = new SKPoint(rt.Position.X * scaleFactor.X, rt.Position.Y * scaleFactor.Y);
    }

    public static void ScaleBy(this Node rt, float scaleFactor, bool adjustAnchoredPosition) =>
        rt.ScaleBy(new SKPoint(scaleFactor, scaleFactor), adjustAnchoredPosition);

    public static float ScaleFactorToWorldHeight(this Node rt, float targetWorldHeight) =>
        targetWorldHeight / rt.GetWorldRect().Height;

    public static float ScaleFactorToScreenHeight(this Node rt, float tgtScreenHeight) =>
        tgtScreenHeight / rt.GetScreenRect().Height;

    public static void ScaleToWorldHeight(this Node rt, float targetWorldHeight) =>
        rt.ScaleBy(rt.ScaleFactorToWorldHeight(targetWorldHeight), adjustAnchoredPosition: true);

    public static void ScaleToScreenHeight(this Node rt, float tgtScreenHeight) =>
        rt.ScaleBy(rt.ScaleFactorToScreenHeight(tgtScreenHeight), adjustAnchoredPosition: true);

    public static SKPoint GetWorldCorner(this Node rt, RectCorner corner) =>
        rt.ToWorld.MapPoint(rt.GetLocalCorner(corner));

    public static SKPoint GetLocalCorner(this Node rt, RectCorner corner)
    {
        var corners = new SKPoint[4];
        rt.Bounds.GetCorners(corners);
        return corners[(int)corner];
    }

    /// <summary>
    /// The place of another node in the coordinates of this one. The size is the other node's own, whatever its scale.
    /// </summary>
    public static SKRect InverseTransformRect(this Node rt, Node rt2)
    {
        var corner = rt.FromWorld(rt2.GetWorldCorner(RectCorner.TopLeft));
        return SKRect.Create(corner, rt2.Size);
    }

    /// <summary>Gives a node the size and the place of another one.</summary>
    public static Node FillSpaceOf(this Node rt, Node rt2)
    {
        rt.Size = rt2.Size;
        rt.Position += rt.InverseTransformRect(rt2).Location;
        return rt;
    }

    public static Node FillParentSpace(this Node rt) => rt.FillSpaceOf(rt.Parent!);

    /// <summary>
    /// Places a node at a distance from an edge of its parent. The distance and the new size can't be larger than the node was
    /// before.
    /// </summary>
    public static void SetInsetAndSizeFromParentEdgeInterior(this Node rt, RectEdge edge, float inset, float size)
    {
        var isUpright = edge is RectEdge.Top or RectEdge.Bottom;
        var isFar = edge is RectEdge.Right or RectEdge.Bottom;
        var extent = isUpright ? rt.Height : rt.Width;
        var at = Math.Clamp(inset, 0, extent);
        var length = Math.Clamp(size - Math.Abs(inset - at), 0, extent);
        var anchor = isFar ? 1f : 0;
        var place = isFar ? -at - length * (1 - Along(rt.Pivot)) : at + length * Along(rt.Pivot);
        rt.AnchorMin = With(rt.AnchorMin, anchor);
        rt.AnchorMax = With(rt.AnchorMax, anchor);
        rt.Position = With(rt.Position, place);
        rt.SizeDelta = isUpright ? new SKSize(rt.SizeDelta.Width, length) : new SKSize(length, rt.SizeDelta.Height);

        float Along(SKPoint point) => isUpright ? point.Y : point.X;

        SKPoint With(SKPoint point, float value) =>
            isUpright ? new SKPoint(point.X, value) : new SKPoint(value, point.Y);
    }

    /// <summary>Converts a rectangle from a node's coordinates to those of the scene.</summary>
    public static SKRect TransformRect(this Node rt, SKRect r) => rt.ToWorld.MapRect(r);

    private static bool IsCollapsed(SKRect rect) => rect.Width <= 0 || rect.Height <= 0;

    private static SKPoint CenterOf(SKRect rect) => new(rect.MidX, rect.MidY);
}
