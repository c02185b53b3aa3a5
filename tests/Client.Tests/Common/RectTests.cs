/*
 * Checks rectangle and line geometry against one fixed box, and the conversion between a node's
 * own place and its place on the screen. The geometry tests turn their results into text with Text
 * or by hand, so that a row can state a whole rectangle or point. The node test is one sequence in
 * which each step relies on the place left by the one before.
 */
using SkiaSharp;

namespace Kestrune.Client.Tests;

/// <summary>Calculations with rectangles, lines and the places of nodes.</summary>
public sealed class RectTests : IDisposable
{
    private static readonly SKRect Box = SKRect.Create(0, 0, 100, 50);

    private readonly Headless _stage = new();

    public void Dispose() => _stage.Dispose();

    /// <summary>
    /// A shared edge at x = 100 counts as no overlap, and the common rectangle is then empty.
    /// </summary>
    [Theory]
    [InlineData(10, 10, 20, 20, true, "10 10 20 20")]
    [InlineData(100, 0, 20, 20, false, "0 0 0 0")]
    [InlineData(90, 40, 20, 20, true, "90 40 10 10")]
    [InlineData(-10, -10, 200, 200, true, "0 0 100 50")]
    public void Rectangles_overlap_unless_they_only_touch(
        float x,
        float y,
        float width,
        float height,
        bool expected,
        string common
    )
    {
        var overlap = Box.Intersects(SKRect.Create(x, y, width, height), out var found);

        Assert.Equal((expected, common), (overlap, Text(found)));
    }

    /// <summary>
    /// A line that misses the box comes back with its end points unchanged, so the result must be
    /// checked before the points are used.
    /// </summary>
    [Theory]
    [InlineData(10, 10, 20, 20, "10 10", "20 20", true)]
    [InlineData(-50, 25, 150, 25, "0 25", "100 25", true)]
    [InlineData(50, 25, 50, 75, "50 25", "50 50", true)]
    [InlineData(-50, 60, 150, 60, "-50 60", "150 60", false)]
    public void A_line_is_cut_at_the_edges(
        float x1,
        float y1,
        float x2,
        float y2,
        string from,
        string to,
        bool expected
    )
    {
        var meets = Box.IntersectsLine(new SKPoint(x1, y1), new SKPoint(x2, y2), out var p1, out var p2);

        Assert.Equal((expected, from, to), (meets, $"{p1.X} {p1.Y}", $"{p2.X} {p2.Y}"));
    }

    /// <summary>
    /// The third row is cut to 90..100, only 10 wide, and then grows to the left until it spans
    /// 70..100.
    /// </summary>
    [Theory]
    [InlineData(-80, 10, 20, 20, 30, "0 10 30 20", RectConstraintsAdjustment.ADJUSTED_TO_MEET_CONSTRAINTS)]
    [InlineData(10, 10, 30, 20, 30, "10 10 30 20", RectConstraintsAdjustment.NONE)]
    [InlineData(90, 10, 30, 20, 30, "70 10 30 20", RectConstraintsAdjustment.ADJUSTED_TO_MEET_CONSTRAINTS)]
    [InlineData(60, 10, 10, 20, 30, "60 10 10 20", RectConstraintsAdjustment.ADJUSTED_BUT_FAILED_TO_MEET_CONSTRAINTS)]
    public void What_is_too_narrow_grows_within_its_bounds(
        float x,
        float y,
        float width,
        float height,
        float least,
        string expected,
        RectConstraintsAdjustment outcome
    )
    {
        var found = SKRect
            .Create(x, y, width, height)
            .ClosestIntersectionThatMeetsConstraints(Box, least, 5, out var fitted);

        Assert.Equal((outcome, expected), (found, Text(fitted)));
    }

    [Fact]
    public void A_node_takes_any_place_of_the_scene_and_keeps_it_under_other_anchors()
    {
        var parent = new Node("parent", _stage.Root).At(100, 100, 400, 400);
        parent.Scale = new SKPoint(2, 2);
        var node = new Node("node", parent).At(10, 10, 50, 50);

        // The parent is scaled by 2, so 200 by 100 on the screen means a size of 100 by 50 for the
        // node itself.
        node.SetScreenRect(SKRect.Create(300, 200, 200, 100));
        Assert.Equal("300 200 200 100", Text(node.GetScreenRect()));

        node.SetAnchorsWithCurrentScreenRect(new SKPoint(0, 0), new SKPoint(1, 1));
        Assert.Equal("300 200 200 100", Text(node.GetScreenRect()));

        var other = new Node("other", _stage.Root).At(700, 20, 80, 60);
        node.BecomeParentAndDriverOf(other);
        node.Position += new SKPoint(50, 0);
        // The driven node follows on the screen: 50 units under a parent scaled by 2 move it by
        // 100, from 700 to 800, without changing its size.
        Assert.Equal("800 20 80 60", Text(other.GetScreenRect()));
    }

    private static string Text(SKRect r) =>
        $"{MathF.Round(r.Left, 2)} {MathF.Round(r.Top, 2)} {MathF.Round(r.Width, 2)} {MathF.Round(r.Height, 2)}";
}
