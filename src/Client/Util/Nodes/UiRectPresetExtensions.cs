using SkiaSharp;

namespace Kestrune.Client.Util;

/// <summary>The usual ways to anchor a node in its parent.</summary>
public enum AnchorPresets
{
    TopLeft = 0,
    TopCenter = 1,
    TopRight = 2,
    MiddleLeft = 3,
    MiddleCenter = 4,
    MiddleRight = 5,
    BottomLeft = 6,
    BottonCenter = 7,
    BottomRight = 8,
    BottomStretch = 9,
    VertStretchLeft = 10,
    VertStretchRight = 11,
    VertStretchCenter = 12,
    HorStretchTop = 13,
    HorStretchMiddle = 14,
    HorStretchBottom = 15,
    StretchAll = 16,
}

/// <summary>The usual pivots of a node.</summary>
public enum PivotPresets
{
    TopLeft = 0,
    TopCenter = 1,
    TopRight = 2,
    MiddleLeft = 3,
    MiddleCenter = 4,
    MiddleRight = 5,
    BottomLeft = 6,
    BottomCenter = 7,
    BottomRight = 8,
}

/// <summary>Sets the anchors and pivots of nodes to the usual ones.</summary>
public static class UiRectPresetExtensions
{
    /// <summary>
    /// The left, top, right and bottom anchor of each preset that stretches a node, as shares of the parent's size.
    /// </summary>
    private static readonly Dictionary<AnchorPresets, SKRect> Stretched = new()
    {
        [AnchorPresets.BottomStretch] = new SKRect(0, 1, 1, 1),
        [AnchorPresets.VertStretchLeft] = new SKRect(0, 0, 0, 1),
        [AnchorPresets.VertStretchRight] = new SKRect(1, 0, 1, 1),
        [AnchorPresets.VertStretchCenter] = new SKRect(.5f, 0, .5f, 1),
        [AnchorPresets.HorStretchTop] = new SKRect(0, 0, 1, 0),
        [AnchorPresets.HorStretchMiddle] = new SKRect(0, .5f, 1, .5f),
        [AnchorPresets.HorStretchBottom] = new SKRect(0, 1, 1, 1),
        [AnchorPresets.StretchAll] = new SKRect(0, 0, 1, 1),
    };

    public static void SetAnchor(this Node source, AnchorPresets allign, float offsetX = 0, float offsetY = 0)
    {
        var point = PointOf((int)allign);
        var anchors = Stretched.GetOrDefault(allign, new SKRect(point.X, point.Y, point.X, point.Y));
        source.Position = new SKPoint(offsetX, offsetY);
        source.AnchorMin = new SKPoint(anchors.Left, anchors.Top);
        source.AnchorMax = new SKPoint(anchors.Right, anchors.Bottom);
    }

    public static void SetPivot(this Node source, PivotPresets preset) => source.Pivot = PointOf((int)preset);

    /// <summary>
    /// The point of a preset, from 0 to 1 in both directions. Only the first nine presets, which go row by row from the top
    /// left, have one.
    /// </summary>
    private static SKPoint PointOf(int preset) => new(preset % 3 / 2f, preset / 3 / 2f);
}
