using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// Finds out, before a drawing, which parts of the picture are out of date: for each change, the pixels that the node covered
/// when it was last drawn and those that it covers now. Nodes without <see cref="News"/> are skipped, unless a change to a node
/// above affects them.
/// </summary>
/// <param name="isInPicture">Whether this is the survey of a <see cref="Still"/>'s picture, and not of the scene's.</param>
internal sealed class Survey(bool isInPicture = false)
{
    /// <summary>
    /// The pixels added on each side of a changed area: one since copied pixels may lie beside their place, and one for soft
    /// edges.
    /// </summary>
    private const float Slack = 2;

    private SKMatrix _view;

    /// <summary>The number of the scene's current drawing; 0 in the survey of a kept picture.</summary>
    public long Round { get; private set; }

    public Patches Patches { get; } = new();

    /// <summary>
    /// The changed nodes, with the areas to draw anew. When a node leaves its parent or changes its order, the parent is listed.
    /// </summary>
    public List<(Node Node, SKRectI Place)> Changes { get; } = [];

    /// <summary>Forgets the changes, once the picture is up to date.</summary>
    public void Clear()
    {
        Patches.Clear();
        Changes.Clear();
    }

    /// <summary>
    /// Finds the areas of the scene's picture that are out of date, and adds them to the <see cref="Patches"/>.
    /// </summary>
    public void Run(Node root, SKMatrix view, SKSizeI pixels)
    {
        Round++;
        _view = view;
        var window = SKRectI.Create(pixels);
        Look(root, window, window, isAnew: false);
    }

    /// <summary>Finds the areas of a kept picture that are out of date, and adds them to the <see cref="Patches"/>.</summary>
    public void Run(IReadOnlyList<Node> nodes, SKMatrix view, SKSizeI pixels) =>
        Run(nodes, view, pixels, isAnew: false);

    /// <summary>Records which pixels each node covers, just before a kept picture is painted as a whole.</summary>
    public void Begin(IReadOnlyList<Node> nodes, SKMatrix view, SKSizeI pixels)
    {
        Run(nodes, view, pixels, isAnew: true);
        Clear();
    }

    private void Run(IReadOnlyList<Node> nodes, SKMatrix view, SKSizeI pixels, bool isAnew)
    {
        _view = view;
        var picture = SKRectI.Create(pixels);
        foreach (var node in nodes)
            Look(node, picture, picture, isAnew);
    }

    /// <summary>
    /// Marks the place where a node was last drawn as out of date, when the node is hidden, leaves its parent or changes its
    /// order.
    /// </summary>
    /// <param name="node">The node that was drawn there.</param>
    /// <param name="place">The node to list in <see cref="Changes"/>.</param>
    public void Lose(Node node, Node place)
    {
        Add(place, node.Trace.All);
        node.Trace.Leave();
    }

    /// <param name="node">The node to visit, with everything below it.</param>
    /// <param name="room">The part of the picture in which the node can be visible.</param>
    /// <param name="group">The part of the picture in which nodes lifted by a sorting order can be visible.</param>
    /// <param name="isAnew">
    /// Whether the node is visited even without news, since a node above has changed or the whole picture is painted.
    /// </param>
    private void Look(Node node, SKRectI room, SKRectI group, bool isAnew)
    {
        ref var trace = ref node.Trace;
        var (news, before) = (trace.News, trace.All);
        if (news == News.None && !isAnew)
            return;
        trace.News = News.None;
        if (node.SortingOrder.HasValue)
            room = group;
        var isMoved = isAnew || news.HasFlag(News.Place);
        if (!node.Active || node.Alpha <= 0)
            Hide(node, news);
        else if (node.Get<Still>() is { IsLive: true } still && !(isInPicture && still.Blur == 0))
            LookAt(still, news, room, ref isMoved);
        else
            LookInto(node, news, room, group, ref isMoved);
        if (!isMoved || isAnew)
            return;
        Add(node, before);
        Add(node, trace.All);
    }

    private void LookInto(Node node, News news, SKRectI room, SKRectI group, ref bool isMoved)
    {
        ref var trace = ref node.Trace;
        GroundView? ground = null;
        var isSeen = false;
        foreach (var component in node.Components)
            if (component is Wrapper { IsLive: true } wrapper)
            {
                // A wrapper that has changed makes everything below its node look different.
                isMoved |= news.HasFlag(News.Looks);
                if (wrapper.Cut is { } cut)
                    room = room.Within(PixelsOf(node, cut));
                if (wrapper is Still still)
                    room = LookThrough(still, news).Within(room);
                if (wrapper.SortsWithin)
                    group = room;
                ground ??= wrapper as GroundView;
            }
            else if (component is Graphic)
                isSeen = true;
        if (isMoved && isSeen)
            Measure(ref trace, node);
        if (isMoved || (news & (News.Looks | News.Again)) != 0)
        {
            var own = ReachOf(node).Within(room);
            if (!isMoved)
            {
                Add(node, trace.Own);
                Add(node, own);
            }
            trace.Own = own;
        }
        var all = trace.Own;
        foreach (var child in node.Children)
        {
            if (ground?.Sees(child) ?? true)
                Look(child, room, group, isMoved);
            else
                Hide(child, child.Trace.News);
            all = all.With(child.Trace.All);
        }
        trace.All = all;
    }

    /// <summary>
    /// Visits a <see cref="Still"/> inside the picture of another one. Once its content has changed, the content is drawn
    /// straight into the outer picture.
    /// </summary>
    private SKRectI LookThrough(Still still, News news)
    {
        still.Leave();
        if ((news & (News.Looks | News.Below)) != 0)
            still.Spoil();
        return PixelsOf(still.Node, still.Area);
    }

    /// <summary>
    /// Adds what has changed in the picture of a <see cref="Still"/>: the whole picture, unless the changed parts are known.
    /// </summary>
    private void LookAt(Still still, News news, SKRectI room, ref bool isMoved)
    {
        var node = still.Node;
        ref var trace = ref node.Trace;
        if (isMoved)
            Measure(ref trace, node);
        if (isInPicture || !still.Follow(news))
        {
            foreach (var child in node.Children)
                Settle(child);
            if ((news & (News.Looks | News.Below)) != 0)
                still.Spoil();
        }
        if (isInPicture)
            isMoved |= news != News.None;
        else if (!still.Refresh())
            isMoved |= news.HasFlag(News.Again) && still.IsStretched;
        else if (still.Survey == null || still.IsStretched)
            isMoved = true;
        else
            foreach (var change in still.Changes)
                Add(node, PixelsOf(node, change).Within(room));
        trace.Own = trace.All = PixelsOf(node, still.Area).Within(room);
    }

    private void Hide(Node node, News news)
    {
        node.Trace.News = news;
        Settle(node);
        Lose(node, node);
    }

    private void Add(Node node, SKRectI place)
    {
        if (place.Area() == 0)
            return;
        Patches.Add(place);
        Changes.Add((node, place));
    }

    /// <summary>Clears the news of a node that is hidden or part of a kept picture, and of the nodes below it.</summary>
    private static void Settle(Node node)
    {
        var news = node.Trace.News;
        if (news == News.None)
            return;
        node.Trace.News = News.None;
        if ((news & (News.Looks | News.Below)) != 0)
            node.Get<Still>()?.Spoil();
        foreach (var child in node.Children)
            Settle(child);
    }

    private void Measure(ref Trace trace, Node node)
    {
        var scale = isInPicture ? trace.Scale : DrawContext.ScaleOf(_view.PreConcat(node.ToWorld));
        if (scale == trace.Scale)
            return;
        trace.Scale = scale;
        trace.RescaledIn = Round;
    }

    private SKRectI ReachOf(Node node)
    {
        var all = SKRectI.Empty;
        foreach (var component in node.Components)
            if (component is Graphic { IsLive: true } graphic)
                try
                {
                    all = all.With(PixelsOf(node, graphic.Reach));
                }
                catch (Exception error)
                {
                    DrawContext.GiveUp(graphic, error);
                }
        return all;
    }

    private SKRectI PixelsOf(Node node, SKRect area)
    {
        if (area.Width <= 0 || area.Height <= 0)
            return SKRectI.Empty;
        var shown = _view.PreConcat(node.ToWorld).MapRect(area);
        // Far outside the picture, whole numbers would overflow.
        const float far = 1 << 20;
        return new SKRectI(
            (int)MathF.Floor(Math.Clamp(shown.Left - Slack, -far, far)),
            (int)MathF.Floor(Math.Clamp(shown.Top - Slack, -far, far)),
            (int)MathF.Ceiling(Math.Clamp(shown.Right + Slack, -far, far)),
            (int)MathF.Ceiling(Math.Clamp(shown.Bottom + Slack, -far, far))
        );
    }
}
