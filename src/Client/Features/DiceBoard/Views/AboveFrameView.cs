namespace Kestrune.Client.Features.DiceBoard;

/// <summary>Carries what belongs to the board and reaches over its frame: it moves with the ground under the camera.</summary>
public sealed class AboveFrameView : Component
{
    protected override bool Idle => Node.Scale == Ground.Scale && Node.Offset == Ground.Position;

    private Node Ground =>
        field ??= Node.FindAbove<BgFeaturePopupBase>()!.Node.Find<World>(includeInactive: true)!.Ground;

    protected override void OnLateUpdate() => (Node.Scale, Node.Offset) = (Ground.Scale, Ground.Position);
}
