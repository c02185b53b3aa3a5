namespace Kestrune.Client.Features.DiceBoard;

/// <summary>
/// Shows the player's token above the frame of the board. The token fades while its tile is out of the picture.
/// </summary>
public sealed class AboveFrameView : Component
{
    /// <summary>The distance outside the picture over which the token fades.</summary>
    private const float FadeWay = 24;

    [FromView]
    private readonly Node _character = null!;

    protected override bool Idle =>
        Node.Scale == World.Ground.Scale && Node.Offset == World.Ground.Position && Node.Alpha == Presence;

    private World World => field ??= Node.FindAbove<BgFeaturePopupBase>()!.Node.Find<World>(includeInactive: true)!;

    private float Presence
    {
        get
        {
            var (foot, seen) = (_character.WorldPosition, World.Node.WorldBounds);
            var outside = Math.Max(
                Math.Max(seen.Left - foot.X, foot.X - seen.Right),
                Math.Max(seen.Top - foot.Y, foot.Y - seen.Bottom)
            );
            return Math.Clamp(1 - outside / FadeWay, 0, 1);
        }
    }

    protected override void OnLateUpdate()
    {
        (Node.Scale, Node.Offset) = (World.Ground.Scale, World.Ground.Position);
        Node.Alpha = Presence;
    }
}
