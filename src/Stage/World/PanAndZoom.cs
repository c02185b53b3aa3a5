/*
 * Moves and zooms the current shot of the world's camera in answer to the pointer. A drag pans at
 * once and measures a speed, which OnUpdate lets run out after the release; the wheel only sets a
 * wished zoom, which OnUpdate approaches frame by frame. Each change is written to the shot and
 * followed by Camera.Step(0), which applies the shot's bounds and places the ground.
 */
using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// Lets the player drag a <see cref="World"/> along and zoom it with the wheel, about the place where the pointer is. A
/// shot that follows something isn't dragged.
/// </summary>
public sealed class PanAndZoom : Component, IPointerPress, IPointerDrag, IPointerWheel
{
    private const float ZoomStep = 1.15f;
    private const float ZoomHaste = 14;
    private const float Friction = 4;
    private const float Still = 5;
    private const double RestTime = 0.08;

    private World? _world;
    /// <summary>
    /// Speed of the shot's center in ground units per second; empty when nothing glides.
    /// </summary>
    private SKPoint _drift;
    private bool _isHeld;
    private double _draggedAt;
    private float? _wishedZoom;
    private SKPoint _zoomAt;

    public bool Pans { get; set; } = true;

    public bool Zooms { get; set; } = true;

    public float LeastZoom { get; set; } = 0.5f;

    public float MostZoom { get; set; } = 2;

    /// <summary>
    /// While held, a speed needs no updates, because OnDrag does the panning itself.
    /// </summary>
    protected internal override bool Idle => _wishedZoom == null && (_isHeld || _drift == SKPoint.Empty);

    private World World => _world ??= Node.FindAbove<World>()!;

    private Shot Shot => World.Camera.Shot;

    public void OnPointerDown(PointerEvent e) => _drift = SKPoint.Empty;

    /// <summary>
    /// A followed node would pull the center back at the next step.
    /// </summary>
    public bool WantsDrag(PointerEvent e) => Pans && Shot.Follow == null && !World.Camera.IsChanging;

    public void OnBeginDrag(PointerEvent e)
    {
        _isHeld = true;
        _drift = SKPoint.Empty;
        _draggedAt = Scene.Clock.RealTime;
    }

    public void OnDrag(PointerEvent e)
    {
        var way = World.ToGround(e.Position - e.Delta) - World.ToGround(e.Position);
        Pan(way);
        var time = (float)(Scene.Clock.RealTime - _draggedAt);
        if (time <= 0)
            return;
        _draggedAt = Scene.Clock.RealTime;
        // Blends in the newest speed by elapsed time: 0.01 s counts for a fifth, 0.05 s or more
        // replaces the old speed.
        _drift = Mix.Point(_drift, new SKPoint(way.X / time, way.Y / time), Math.Min(1, time / 0.05f));
    }

    public void OnEndDrag(PointerEvent e)
    {
        _isHeld = false;
        // A pointer that rested before the release leaves no glide.
        if (Scene.Clock.RealTime - _draggedAt > RestTime)
            _drift = SKPoint.Empty;
    }

    public bool OnWheel(PointerEvent e)
    {
        if (!Zooms || e.Wheel.Y == 0)
            return false;
        // Starting from the pending wish lets quick notches add up: from 1, two of -1 give 1.15 *
        // 1.15 = 1.3225.
        var zoom = (_wishedZoom ?? Shot.Zoom) * MathF.Pow(ZoomStep, -e.Wheel.Y);
        _wishedZoom = Math.Clamp(zoom, LeastZoom, MostZoom);
        _zoomAt = e.Position;
        return true;
    }

    protected override void OnCreate()
    {
        if (Node.Get<Graphic>() == null)
            Node.Add<HitArea>();
    }

    protected override void OnUpdate()
    {
        var time = (float)Math.Min(Scene.Clock.RealDelta, 0.1);
        if (!_isHeld && _drift != SKPoint.Empty)
            Drift(time);
        if (_wishedZoom is { } wish)
            ZoomTowards(wish, time);
    }

    private void Drift(float time)
    {
        var before = Shot.Center;
        Pan(Mix.Point(default, _drift, time));
        _drift = Mix.Point(default, _drift, MathF.Exp(-Friction * time));
        // Pan has already applied the bounds, so an unchanged center means that the glide has hit
        // an edge.
        if (_drift.Length < Still || Shot.Center == before)
            _drift = SKPoint.Empty;
    }

    private void Pan(SKPoint by)
    {
        Shot.Center += by;
        World.Camera.Step(0);
    }

    /// <summary>The ground under the pointer stays where it is.</summary>
    private void ZoomTowards(float wish, float time)
    {
        var zoom = wish + (Shot.Zoom - wish) * MathF.Exp(-ZoomHaste * time);
        // The exponential approach never quite ends, so the last 0.2 percent is skipped.
        if (MathF.Abs(zoom / wish - 1) < 0.002f)
        {
            zoom = wish;
            _wishedZoom = null;
        }
        // Must be read before the zoom changes. Going from zoom 1 to 2, a center 100 units from
        // this spot moves to 50.
        var spot = World.ToGround(_zoomAt);
        Shot.Center = spot + Mix.Point(default, Shot.Center - spot, Shot.Zoom / zoom);
        Shot.Zoom = zoom;
        World.Camera.Step(0);
    }
}
