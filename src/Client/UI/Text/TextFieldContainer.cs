using SkiaSharp;

namespace Kestrune.Client.UI;

/// <summary>Mirrors what stands in it for languages that are read from right to left.</summary>
public sealed class TextFieldContainer : BgViewBehaviour
{
    private LangDir _dir = LangDir.LTR;

    /// <summary>The children change sides, but what stands in them keeps its place.</summary>
    public bool perChild { get; set; }

    public void Layout(LangDir dir)
    {
        if (dir == _dir)
            return;
        _dir = dir;
        if (Node.Get<StackLayout>() is { Vertical: false } row)
        {
            row.Reversed = !row.Reversed;
            Node.RequestLayout();
        }
        else
            Mirror(Node);
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        Layout(Bg.M.text.dir);
    }

    private void Mirror(Node parent)
    {
        foreach (var child in parent.Children)
        {
            child.Pivot = new SKPoint(1 - child.Pivot.X, child.Pivot.Y);
            child.Position = new SKPoint(-child.Position.X, child.Position.Y);
            (child.AnchorMin, child.AnchorMax) = (
                new SKPoint(1 - child.AnchorMax.X, child.AnchorMin.Y),
                new SKPoint(1 - child.AnchorMin.X, child.AnchorMax.Y)
            );
            if (!perChild)
                Mirror(child);
        }
    }
}
