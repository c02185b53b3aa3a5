/*
 * Destroys nodes and components through SceneObjects, and pushes rectangles into bounds of 100 by
 * 100.
 */
using SkiaSharp;

namespace Kestrune.Client.Tests;

/// <summary>Tools that destroy nodes, and keep them within bounds.</summary>
public sealed class NodesTests : IDisposable
{
    private readonly Headless _stage = new();

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void What_is_destroyed_leaves_its_parent_at_once_and_ends_with_the_frame()
    {
        var parent = new Node("parent", _stage.Root);
        var component = SceneObjects.Create<Picture>(parent);
        var node = component.Node;
        _ = new Node("other", parent);

        // The variable is set to null by this call, which is why the node was taken from it
        // beforehand. Destroying that node again returns false.
        Assert.True(SceneObjects.Destroy(ref component!));
        Assert.False(SceneObjects.Destroy(node));
        SceneObjects.DestroyChildren(parent);

        Assert.Null(component);
        Assert.Empty(parent.Children);
        Assert.False(node.IsDestroyed);
        _stage.Run();
        Assert.True(SceneObjects.IsDestroyed(node));
    }

    [Theory]
    [InlineData(90, 20, 80)]
    [InlineData(-5, 20, 0)]
    [InlineData(10, 120, -20)]
    public void A_rectangle_is_pushed_into_its_bounds(float x, float width, float expected)
    {
        var rect = SKRect.Create(x, 0, width, 10);
        // 90 + 20 passes the right edge by 10, so the left becomes 80. A width of 120 can't fit:
        // the right edges are aligned and the left becomes 100 - 120 = -20.
        SKRect.Create(100, 100).Constrain(ref rect);

        Assert.Equal((expected, width), (rect.Left, rect.Width));
    }
}
