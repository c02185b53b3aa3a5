namespace Kestrune.Client.UI;

/// <summary>Extends a node beyond its screen, to the edges of the window.</summary>
public sealed class IgnoreSafeZone : Component
{
    protected override void OnEnable() => SafeZoneManager.instance.AddElement(this);

    protected override void OnDisable() => SafeZoneManager.instance.RemoveElement(this);
}
