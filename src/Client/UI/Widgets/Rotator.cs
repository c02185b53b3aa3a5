namespace Kestrune.Client.UI;

/// <summary>Turns its node at a constant speed.</summary>
public sealed class Rotator : Component
{
    /// <summary>The speed in degrees per second, clockwise.</summary>
    public float rotationSpeed { get; set; }

    protected override bool Idle => rotationSpeed == 0;

    protected override bool IsEndless => true;

    protected override void OnUpdate() => Node.Rotation += (float)(rotationSpeed * Scene.Clock.Delta);
}
