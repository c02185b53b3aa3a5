using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// A place bigger than the screen, seen through its <see cref="Camera"/>. Its things hang below the child "ground" in
/// coordinates of their own; buttons and other components work there as anywhere else.
/// </summary>
public sealed class World : Component
{
    private Node? _ground;

    public World() => Camera = new Camera(this);

    public Camera Camera { get; }

    /// <summary>How far things reach out of their rectangles; what is further outside the picture isn't drawn.</summary>
    public float Margin { get; set; } = 100;

    public Node Ground => _ground ??= Node.Child("ground") ?? new Node("ground", Node);

    protected internal override bool Idle => Camera.Rests;

    /// <summary>The point of the ground that is seen at a place of the scene.</summary>
    public SKPoint ToGround(SKPoint inScene) => Ground.FromWorld(inScene);

    /// <summary>The part of the ground that is in the picture.</summary>
    public SKRect Seen => Ground.ToWorld.TryInvert(out var inverse) ? inverse.MapRect(Node.WorldBounds) : default;

    internal void Look(SKPoint center, float zoom, SKPoint tremor)
    {
        Ground.Scale = new SKPoint(zoom, zoom);
        Ground.Position = new SKPoint(tremor.X - center.X * zoom, tremor.Y - center.Y * zoom);
    }

    protected override void OnCreate()
    {
        Node.Mirrors = false;
        Ground.AnchorMin = Ground.AnchorMax = new SKPoint(0.5f, 0.5f);
        Ground.Pivot = SKPoint.Empty;
        Ground.SizeDelta = SKSize.Empty;
        Ground.Add(new GroundView(this));
        Camera.Step(0);
    }

    protected override void OnResize() => Camera.Step(0);

    protected override void OnLateUpdate() => Camera.Step((float)Scene.Clock.Delta);
}
