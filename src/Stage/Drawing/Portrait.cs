using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// Takes pictures of nodes as they look now. The pictures stay the same when the nodes change or are destroyed.
/// </summary>
public static class Portrait
{
    /// <summary>A picture of a node and everything below it, as they look now.</summary>
    /// <param name="margin">
    /// The width of the strip around the node's rectangle that the picture also shows, in units, for shadows.
    /// </param>
    public static Sprite Of(Node node, float margin = 0)
    {
        var area = SKRect.Inflate(node.Bounds, margin, margin);
        var scale = node.Scene.PixelsPerUnit;
        node.ToWorld.TryInvert(out var toNode);
        var view = SKMatrix
            .CreateScale(scale, scale)
            .PreConcat(SKMatrix.CreateTranslation(-area.Left, -area.Top))
            .PreConcat(toNode);
        using var surface = SKSurface.Create(
            new SKImageInfo(
                Math.Max(1, (int)MathF.Ceiling(area.Width * scale)),
                Math.Max(1, (int)MathF.Ceiling(area.Height * scale))
            )
        );
        using var drawing = ImageStore.Shared.BeginDrawing();
        var context = new DrawContext(surface.Canvas, view) { IsKept = true };
        context.Draw(node, asRoot: true);
        context.DrawLifted();
        return Sprite.From(surface.Snapshot());
    }

    /// <summary>Creates a node that looks like another one and stands at the same place, under another parent.</summary>
    public static Node Stand(Node node, Node parent, float margin = 12)
    {
        var twin = new Node(node.Name, parent) { Hittable = false };
        twin.Size = new SKSize(node.Width + 2 * margin, node.Height + 2 * margin);
        twin.Add(new Picture { Sprite = Of(node, margin), OwnsSprite = true });
        twin.WorldScale = node.WorldScale;
        twin.WorldPosition = node.WorldCenter;
        return twin;
    }
}
