/*
 * Looks up which node lies under a point after the stacking, visibility or clipping of three
 * overlapping nodes has changed. The steps named in the test data are applied in order, and the
 * pointer is asked at once, with no frame in between, so the answer has to follow from the present
 * state of the tree.
 */
using SkiaSharp;

namespace Kestrune.Stage.Tests;

/// <summary>Tests which of several nodes at one place a click meets.</summary>
public sealed class PickingTests : IDisposable
{
    private readonly Headless _stage = new();

    public void Dispose() => _stage.Dispose();

    [Theory]
    [InlineData("", "front")]
    [InlineData("front to back", "child")]
    [InlineData("child lifted", "child")]
    [InlineData("child lifted, front lifted higher", "front")]
    [InlineData("front clear", "child")]
    [InlineData("front without hits", "child")]
    [InlineData("front graphic without hits", "child")]
    [InlineData("front squeezed", "child")]
    [InlineData("front hidden, back clips", null)]
    [InlineData("front hidden, back clips, child lifted", "child")]
    [InlineData("front hidden, back without hits", null)]
    public void The_topmost_thing_is_met_as_it_is_drawn(string change, string? expected)
    {
        var back = Add("back", _stage.Root, 0, 0, 150, 150);
        var child = Add("child", back, 50, 50, 200, 200);
        var front = Add("front", _stage.Root, 0, 0, 400, 400);
        var at = new SKPoint(100, 100);
        // An empty change gives one empty step that matches no case, which tests the plain order:
        // the front node, added last, wins.
        foreach (var step in change.Split(", "))
            switch (step)
            {
                case "front to back":
                    front.MoveToBack();
                    break;
                case "child lifted":
                    child.SortingOrder = 1;
                    break;
                case "front lifted higher":
                    // Order 2 beats the child's 1. The child's order also lifts it past the front
                    // node, although its parent stays behind.
                    front.SortingOrder = 2;
                    break;
                case "front clear":
                    front.Alpha = 0;
                    break;
                case "front without hits":
                    front.Hittable = false;
                    break;
                case "front graphic without hits":
                    // Switches off the hit area alone, whereas the flag on a node also covers its
                    // children, as the back node shows below.
                    front.Get<Graphic>()!.Hittable = false;
                    break;
                case "front squeezed":
                    // No width is left to hit, although the node is still active.
                    front.Scale = new SKPoint(0, 1);
                    break;
                case "front hidden":
                    front.Active = false;
                    break;
                case "back clips":
                    back.Add<Clip>();
                    back.Width = back.Height = 100;
                    // The child's centre lies outside the shrunken back node, so a clip there
                    // hides it. A lifted child is drawn free of the clip and is met again.
                    at = child.WorldCenter;
                    break;
                case "back without hits":
                    back.Hittable = false;
                    break;
            }

        Assert.Equal(expected, _stage.Scene.System<Pointer>().HitAt(at)?.Name);
    }

    private static Node Add(string name, Node parent, float x, float y, float width, float height)
    {
        var node = new Node(name, parent).At(x, y, width, height);
        node.Add<HitArea>();
        return node;
    }
}
