using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// A place that is larger than the screen and seen through its <see cref="Camera"/>. Its things are below the child "ground", in
/// coordinates of their own; buttons and other components work there as usual.
/// </summary>
public sealed class World : Component
{
    private Node? _ground;

    public World() => Camera = new Camera(this);

    public Camera Camera { get; }

    /// <summary>
    /// How far things may extend beyond their rectangles, in units. Things that lie further outside the picture aren't drawn,
    /// unless they have no size.
    /// </summary>
    public float Margin { get; set; } = 100;

    public Node Ground => _ground ??= Node.Child("ground") ?? new Node("ground", Node);

    protected internal override bool Idle => Camera.IsIdle;

    /// <summary>Converts a point of the scene to the ground's coordinates.</summary>
    public SKPoint ToGround(SKPoint inScene) => Ground.FromWorld(inScene);

    /// <summary>The visible part of the ground.</summary>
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
