namespace Kestrune.Client.UI;

/// <summary>Makes a node reach the edges of the window, beyond the shape in which its screen is laid out.</summary>
public sealed class IgnoreSafeZone : Component
{
    protected override void OnEnable() => SafeZoneManager.instance.AddElement(this);

    protected override void OnDisable() => SafeZoneManager.instance.RemoveElement(this);
}
