using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// What a graphic needs to draw itself: the canvas, set to the node's coordinates, and the opacity with which it has to draw.
/// </summary>
public sealed class DrawContext
{
    private readonly Stack<(List<(Node Node, float Alpha)> Lifted, float Alpha, float AlphaOfGroup)> _groups = new();

    /// <summary>The nodes with a sorting order of their own, which are drawn after all others of their group.</summary>
    private List<(Node Node, float Alpha)> _lifted = [];

    /// <summary>The node that is being drawn.</summary>
    private Node? _node;

    internal DrawContext(SKCanvas canvas, SKMatrix view)
    {
        Canvas = canvas;
        View = view;
    }

    /// <summary>The part of the window that is being drawn, in pixels. Not used when <see cref="IsKept"/>.</summary>
    internal SKRectI Patch { get; init; }

    /// <summary>The number of this drawing among those of the scene.</summary>
    internal long Round { get; init; }

    /// <summary>
    /// The node that divides the drawing into two halves: one ends before this node, the other begins with it. Null draws
    /// everything.
    /// </summary>
    internal Node? Border { get; init; }

    /// <summary>Whether the half behind the <see cref="Border"/> is drawn, and not the half in front.</summary>
    internal bool IsBehind { get; init; }

    internal bool IsBorderMet { get; private set; }

    public SKCanvas Canvas { get; }

    /// <summary>
    /// The opacity that a graphic has to multiply into everything it draws: that of its node and of all nodes above. What a
    /// <see cref="FadeGroup"/> or a <see cref="Still"/> applies to its whole picture is left out.
    /// </summary>
    public float Alpha { get; internal set; } = 1;

    /// <summary>
    /// The opacity that a <see cref="FadeGroup"/> gives to its picture as a whole. Nodes that are drawn after that picture need
    /// it too.
    /// </summary>
    internal float AlphaOfGroup { get; set; } = 1;

    /// <summary>Converts the scene's units to the pixels of the canvas.</summary>
    public SKMatrix View { get; }

    /// <summary>Whether the drawing is kept and shown again, so that nothing in it may be provisional.</summary>
    public bool IsKept { get; internal init; }

    /// <summary>
    /// Whether the current node has another scale than when it was last drawn, or is drawn for the first time. A graphic that is
    /// slow to paint may then stretch an old image and call <see cref="DrawAgain"/>. Always false when <see cref="IsKept"/>.
    /// </summary>
    public bool IsRescaling => !IsKept && _node?.Trace.RescaledIn == Round;

    /// <summary>Asks to draw the current node again in the next frame, since this time it was drawn only provisionally.</summary>
    public void DrawAgain()
    {
        if (!IsKept)
            _node?.Report(News.Again);
    }

    /// <summary>The number of pixels that one unit of the current node covers.</summary>
    public float PixelsPerUnit => ScaleOf(Canvas.TotalMatrix);

    /// <summary>The number of pixels that one unit of the scene covers, whatever the scale of the current node.</summary>
    public float UsualPixelsPerUnit => ScaleOf(View);

    /// <summary>The colour with <see cref="Alpha"/> multiplied into its opacity.</summary>
    public SKColor Fade(SKColor color) => color.WithAlpha((byte)(color.Alpha * Alpha + 0.5f));

    /// <summary>The number of pixels per unit under a matrix, rounded so that turning a node doesn't change it.</summary>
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
        // In the half that isn't drawn, only nodes that lead to the border or may be lifted into the other half matter.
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

    /// <summary>Begins a group of nodes. Nodes of the group that have a sorting order of their own are drawn last.</summary>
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
    /// Switches off a component that can't be drawn, since it would fail again in every frame. This happens only after the
    /// drawing, because the report of the error may change the tree.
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
