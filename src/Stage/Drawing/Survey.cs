using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// Finds out, before a drawing, which parts of the picture are out of date: for each change, the pixels that the node covered
/// when it was last drawn and those that it covers now. Nodes without <see cref="News"/> are skipped, unless a change
/// above affects them, too.
/// </summary>
/// <param name="isInPicture">Whether this is the survey of a <see cref="Still"/>'s picture, and not of the scene's.</param>
internal sealed class Survey(bool isInPicture = false)
{
    /// <summary>
    /// The number of pixels added around each node: copied pixels may lie up to one beside their place, and soft edges take
    /// another.
    /// </summary>
    private const float Slack = 2;

    private SKMatrix _view;

    /// <summary>The number of the scene's current drawing; 0 in the survey of a kept picture.</summary>
    public long Round { get; private set; }

    public Patches Patches { get; } = new();

    /// <summary>
    /// The nodes that have changed, with the places to draw anew. For a node that has left the tree, its former parent is listed.
    /// </summary>
    public List<(Node Node, SKRectI Place)> Changes { get; } = [];

    /// <summary>Forgets the changes, once the picture is up to date.</summary>
    public void Clear()
    {
        Patches.Clear();
        Changes.Clear();
    }

    /// <summary>Visits all nodes that have news, and collects the <see cref="Patches"/>.</summary>
    public void Run(Node root, SKMatrix view, SKSizeI pixels)
    {
        Round++;
        _view = view;
        var window = SKRectI.Create(pixels);
        Look(root, window, window, isAnew: false);
    }

    /// <summary>Visits the nodes of a kept picture that have news, and collects the <see cref="Patches"/>.</summary>
    public void Run(IReadOnlyList<Node> nodes, SKMatrix view, SKSizeI pixels) =>
        Run(nodes, view, pixels, isAnew: false);

    /// <summary>Records where all nodes stand, just before the picture is painted as a whole.</summary>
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
    /// <param name="place">The node in the tree that now stands for that place.</param>
    public void Lose(Node node, Node place)
    {
        Add(place, node.Trace.All);
        node.Trace.Leave();
    }

    /// <param name="node">The node to visit, with everything below it.</param>
    /// <param name="room">The part of the picture in which the node can be visible.</param>
    /// <param name="group">The part of the picture in which nodes lifted by a sorting order can be visible.</param>
    /// <param name="isAnew">Whether a node above has moved or looks different. The patches are then added for that node.</param>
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
                // A wrapper changes everything below its node too.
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
    /// Handles a picture inside another one. As soon as something in it changes, its content is drawn straight into the outer
    /// picture.
    /// </summary>
    private SKRectI LookThrough(Still still, News news)
    {
        still.Leave();
        if ((news & (News.Looks | News.Below)) != 0)
            still.Spoil();
        return PixelsOf(still.Node, still.Area);
    }

    /// <summary>
    /// Handles a kept picture. It changes only when it is painted anew: as a whole, unless it knows which parts have changed.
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

    /// <summary>Clears the news of nodes that are hidden or part of a kept picture, where positions don't matter.</summary>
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
