using SkiaSharp;

namespace Kestrune.Client.Features.Framework;

/// <summary>The directions in which a camera can be dragged.</summary>
public enum eAxisMovment
{
    both = 0,
    horizontal = 1,
    vertical = 2,
}

/// <summary>Lets the player drag a feature's world about, as far as the shot's bounds allow.</summary>
public class PanCamera : Component, IPointerDrag
{
    public eAxisMovment axisMovement { get; set; }

    /// <summary>How far the view moves, relative to the drag: 1 keeps the ground under the pointer.</summary>
    public float speed { get; set; } = 1;

    /// <summary>Whether a sideways drag pulls the ground along (true) or the camera (false).</summary>
    public bool invertX { get; set; } = true;

    /// <summary>Whether a drag up or down pulls the ground along (true) or the camera (false).</summary>
    public bool invertY { get; set; } = true;

    private World World => field ??= Node.FindAbove<World>()!;

    /// <summary>Whether the world can be dragged now. By default, it can't while the camera moves or follows a token.</summary>
    public virtual bool WantsDrag(PointerEvent e) => World.Camera is { IsChanging: false, Shot.Follow: null };

    public virtual void OnBeginDrag(PointerEvent e) { }

    public virtual void OnDrag(PointerEvent e) =>
        MoveCamera(World.ToGround(e.Position) - World.ToGround(e.Position - e.Delta));

    public virtual void OnEndDrag(PointerEvent e) { }

    /// <param name="movement">How far to drag the world, in its units.</param>
    protected virtual void MoveCamera(SKPoint movement)
    {
        var x = axisMovement == eAxisMovment.vertical ? 0 : movement.X * (invertX ? -speed : speed);
        var y = axisMovement == eAxisMovment.horizontal ? 0 : movement.Y * (invertY ? -speed : speed);
        World.Camera.Shot.Center += new SKPoint(x, y);
    }

    protected override void OnCreate()
    {
        if (Node.Get<Graphic>() == null)
            Node.Add<HitArea>();
    }
}
