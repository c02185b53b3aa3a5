using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>Turns a node on its side, so that it covers its parent.</summary>
public class RotateStretchFix : Component
{
    [FromView(Optional = true)]
    private readonly Node? _myRect = null;

    public void Init(bool isLeft) => AlignAndStretch(isLeft);

    public void AlignAndStretch(bool isLeft) => Lay(_myRect, isLeft ? 1 : 0, isLeft ? 90 : -90, 0);

    internal static void Lay(Node? rect, float anchor, float rotation, float margin)
    {
        if (rect?.Parent is not { } parent)
            return;
        // In a mirrored parent, words would run the other way.
        parent.Mirrors = false;
        rect.AnchorMin = rect.AnchorMax = new SKPoint(anchor, 0.5f);
        // The middle of the lower edge, as y runs down.
        rect.Pivot = new SKPoint(0.5f, 1);
        rect.Rotation = -rotation;
        rect.SizeDelta = new SKSize(parent.Height, parent.Width);
        rect.Position = new SKPoint(-margin, 0);
    }
}

/// <summary>Turns a node on its side at the left edge of its parent, or farther to the left.</summary>
public class RotatedStretchFixRight : Component
{
    [FromView(Optional = true)]
    private readonly Node? _myRect = null;

    /// <summary>Whether <see cref="leftMargin"/> applies.</summary>
    public bool stickToLeftEdge { get; set; } = true;

    public float leftMargin { get; set; } = 650;

    public void AlignAndStretch() => RotateStretchFix.Lay(_myRect, 0, -90, stickToLeftEdge ? leftMargin : 0);

    protected override void OnStart() => AlignAndStretch();
}
