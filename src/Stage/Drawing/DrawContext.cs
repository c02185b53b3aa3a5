using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>What a graphic draws with: the canvas, set to the node's coordinates, and what is inherited from above.</summary>
public sealed class DrawContext
{
    internal DrawContext(SKCanvas canvas, SKMatrix view, float alpha = 1)
    {
        Canvas = canvas;
        View = view;
        Alpha = alpha;
    }

    public SKCanvas Canvas { get; }

    /// <summary>Opacity of all that stands above, to be multiplied into what is drawn.</summary>
    public float Alpha { get; internal set; }

    /// <summary>From the scene's units to the pixels of the canvas.</summary>
    public SKMatrix View { get; }

    /// <summary>Whether the drawing is kept and shown again, so that nothing in it may be provisional.</summary>
    public bool IsKept { get; internal init; }

    /// <summary>Pixels that one unit of the current node covers.</summary>
    public float PixelsPerUnit => ScaleOf(Canvas.TotalMatrix);

    /// <summary>Pixels that one unit covers on a node that isn't scaled itself.</summary>
    public float UsualPixelsPerUnit => ScaleOf(View);

    /// <summary>The colour with the inherited opacity in it.</summary>
    public SKColor Fade(SKColor color) => color.WithAlpha((byte)(color.Alpha * Alpha + 0.5f));

    /// <summary>Rounded finely, so that turning a node doesn't change its scale.</summary>
    private static float ScaleOf(SKMatrix m) =>
        MathF.Round(MathF.Sqrt(m.ScaleX * m.ScaleX + m.SkewY * m.SkewY) * 65536) / 65536;

    internal void Draw(Node node, bool asRoot = false)
    {
        if (!node.Active || node.Alpha <= 0)
            return;
        if (node.SortingOrder.HasValue && !asRoot)
        {
            Lifted.Add((node, Alpha));
            return;
        }
        var alpha = Alpha;
        Alpha *= node.Alpha;
        var count = Canvas.SaveCount;
        if (Begin(node))
        {
            foreach (var component in node.Components)
                if (component is Graphic { IsLive: true } graphic)
                    Draw(graphic);
            foreach (var child in node.Children)
                Draw(child);
        }
        End(node);
        Canvas.RestoreToCount(count);
        Alpha = alpha;
    }

    /// <summary>Nodes with a sorting order of their own wait here until the rest is drawn.</summary>
    internal List<(Node Node, float Alpha)> Lifted { get; private set; } = [];

    private readonly Stack<(List<(Node Node, float Alpha)> Lifted, float Alpha)> _groups = new();

    /// <summary>What is lifted from now on is drawn with the end of the group.</summary>
    internal void BeginGroup()
    {
        _groups.Push((Lifted, Alpha));
        Lifted = [];
    }

    internal void EndGroup()
    {
        DrawLifted();
        (Lifted, Alpha) = _groups.Pop();
    }

    internal void DrawLifted()
    {
        while (Lifted.Count > 0)
        {
            var next = Lifted.OrderBy(l => l.Node.SortingOrder).ToList();
            Lifted.Clear();
            foreach (var (node, alpha) in next)
            {
                Alpha = alpha;
                Draw(node, asRoot: true);
            }
        }
        Alpha = 1;
    }

    internal void Enter(Node node) => Canvas.SetMatrix(View.PreConcat(node.ToWorld));

    internal void Draw(Graphic graphic)
    {
        try
        {
            Enter(graphic.Node);
            var reach = graphic.Node.Bounds;
            reach.Inflate(graphic.Bleed, graphic.Bleed);
            if (!Canvas.QuickReject(reach))
                graphic.Draw(this);
        }
        catch (Exception error)
        {
            GiveUp(graphic, error);
        }
    }

    /// <summary>What can't be drawn now would fail again with every frame.</summary>
    private static void GiveUp(Component component, Exception error)
    {
        component.Scene.Report(error, component);
        component.Enabled = false;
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
                    wrapper.End(this);
                }
                catch (Exception error)
                {
                    GiveUp(wrapper, error);
                }
    }
}
