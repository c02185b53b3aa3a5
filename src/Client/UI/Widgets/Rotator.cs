namespace Kestrune.Client.UI;

/// <summary>Turns its node at an even speed.</summary>
public sealed class Rotator : Component
{
    /// <summary>Degrees a second, clockwise.</summary>
    public float rotationSpeed { get; set; }

    protected override bool Idle => rotationSpeed == 0;

    protected override bool IsEndless => true;

    protected override void OnUpdate() => Node.Rotation += (float)(rotationSpeed * Scene.Clock.Delta);
}
