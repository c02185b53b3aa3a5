using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>What a graphic draws with: the canvas, set to the node's coordinates, and what is inherited from above.</summary>
public sealed class DrawContext
{
    private readonly Stack<(List<(Node Node, float Alpha)> Lifted, float Alpha, float AlphaOfGroup)> _groups = new();

    /// <summary>Nodes with a sorting order of their own wait here until the rest is drawn.</summary>
    private List<(Node Node, float Alpha)> _lifted = [];

    /// <summary>The one that is drawn just now.</summary>
    private Node? _node;

    internal DrawContext(SKCanvas canvas, SKMatrix view)
    {
        Canvas = canvas;
        View = view;
    }

    /// <summary>The part of the picture that is drawn; what lies elsewhere is left out.</summary>
    internal SKRectI Patch { get; init; }

    /// <summary>Number of the drawing.</summary>
    internal long Round { get; init; }

    /// <summary>Cuts the drawing in two: one half ends before this node, the other begins with it.</summary>
    internal Node? Border { get; init; }

    /// <summary>Of the two halves the one behind.</summary>
    internal bool IsBehind { get; init; }

    internal bool IsBorderMet { get; private set; }

    public SKCanvas Canvas { get; }

    /// <summary>Opacity of all that stands above, to be multiplied into what is drawn.</summary>
    public float Alpha { get; internal set; } = 1;

    /// <summary>Opacity that a <see cref="FadeGroup"/> gives to its picture as a whole: what is lifted out of it needs it, too.</summary>
    internal float AlphaOfGroup { get; set; } = 1;

    /// <summary>From the scene's units to the pixels of the canvas.</summary>
    public SKMatrix View { get; }

    /// <summary>Whether the drawing is kept and shown again, so that nothing in it may be provisional.</summary>
    public bool IsKept { get; internal init; }

    /// <summary>
    /// Whether the current node has the same size on the screen as in the last picture. While it grows or shrinks, what is
    /// slow to paint may be stretched; it then asks to <see cref="DrawAgain"/>.
    /// </summary>
    public bool Rests => IsKept || _node?.Trace.RescaledIn != Round;

    /// <summary>What is drawn for the current node will do for this frame, but not for longer.</summary>
    public void DrawAgain()
    {
        if (!IsKept)
            _node?.Report(News.Again);
    }

    /// <summary>Pixels that one unit of the current node covers.</summary>
    public float PixelsPerUnit => ScaleOf(Canvas.TotalMatrix);

    /// <summary>Pixels that one unit covers on a node that isn't scaled itself.</summary>
    public float UsualPixelsPerUnit => ScaleOf(View);

    /// <summary>The colour with the inherited opacity in it.</summary>
    public SKColor Fade(SKColor color) => color.WithAlpha((byte)(color.Alpha * Alpha + 0.5f));

    /// <summary>Rounded finely, so that turning a node doesn't change its scale.</summary>
    internal static float ScaleOf(SKMatrix m) =>
        MathF.Round(MathF.Sqrt(m.ScaleX * m.ScaleX + m.SkewY * m.SkewY) * 65536) / 65536;

    internal void Draw(Node node, bool asRoot = false)
    {
        var leads = Border != null && !IsBorderMet && (node == Border || Border.IsBelow(node));
        if (!node.Active || node.Alpha <= 0 || !(IsKept || leads || node.Trace.All.Meets(Patch)))
            return;
        if (node.SortingOrder.HasValue && !asRoot)
        {
            _lifted.Add((node, Alpha * AlphaOfGroup));
            return;
        }
        IsBorderMet |= node == Border;
        // In the half that isn't drawn only those count who lead to the other, or may be lifted into it.
        if (IsInOtherHalf && (IsBehind || (!leads && node.SortsWithin)))
            return;
        var isWrapped = leads || !IsInOtherHalf;
        var (alpha, alphaOfGroup) = (Alpha, AlphaOfGroup);
        Alpha *= node.Alpha;
        var count = Canvas.SaveCount;
        if (!isWrapped || Begin(node))
        {
            foreach (var component in node.Components)
                if (component is Graphic { IsLive: true } graphic && !IsInOtherHalf)
                    Draw(graphic);
            foreach (var child in node.Children)
                Draw(child);
        }
        if (isWrapped)
            End(node);
        Canvas.RestoreToCount(count);
        (Alpha, AlphaOfGroup) = (alpha, alphaOfGroup);
    }

    private bool IsInOtherHalf => Border != null && IsBorderMet == IsBehind;

    /// <summary>What is lifted from now on is drawn with the end of the group.</summary>
    internal void BeginGroup()
    {
        _groups.Push((_lifted, Alpha, AlphaOfGroup));
        (_lifted, AlphaOfGroup) = ([], 1);
    }

    internal void EndGroup()
    {
        DrawLifted();
        (_lifted, Alpha, AlphaOfGroup) = _groups.Pop();
    }

    internal void DrawLifted()
    {
        while (_lifted.Count > 0)
        {
            var next = _lifted.OrderBy(l => l.Node.SortingOrder).ToList();
            _lifted.Clear();
            foreach (var (node, alpha) in next)
            {
                (Alpha, AlphaOfGroup) = (alpha, 1);
                Draw(node, asRoot: true);
            }
        }
        Alpha = AlphaOfGroup = 1;
    }

    internal void Enter(Node node)
    {
        _node = node;
        Canvas.SetMatrix(View.PreConcat(node.ToWorld));
    }

    internal void Draw(Graphic graphic)
    {
        try
        {
            Enter(graphic.Node);
            if (IsKept ? !Canvas.QuickReject(graphic.Reach) : graphic.Node.Trace.Own.Meets(Patch))
                graphic.Draw(this);
        }
        catch (Exception error)
        {
            GiveUp(graphic, error);
        }
    }

    /// <summary>
    /// What can't be drawn now would fail again with every frame. Drawing only reads, so it is switched off and told of
    /// afterwards: whoever hears it may change the tree.
    /// </summary>
    internal static void GiveUp(Component component, Exception error)
    {
        var scene = component.Scene;
        scene.Main.Post(() =>
        {
            if (!component.Enabled)
                return;
            component.Enabled = false;
            scene.Report(error, component);
        });
    }

    private bool Begin(Node node)
    {
        foreach (var component in node.Components)
            if (component is Wrapper { IsLive: true } wrapper)
                try
                {
                    Enter(node);
                    if (!wrapper.Begin(this))
                        return false;
                }
                catch (Exception error)
                {
                    GiveUp(wrapper, error);
                }
        return true;
    }

    private void End(Node node)
    {
        for (var i = node.Components.Count - 1; i >= 0; i--)
            if (node.Components[i] is Wrapper { IsLive: true } wrapper)
                try
                {
                    Enter(node);
                    wrapper.End(this);
                }
                catch (Exception error)
                {
                    GiveUp(wrapper, error);
                }
    }
}
