namespace Kestrune.Client.Lobby;

/// <summary>
/// Shows the lobby's header above the popup with this component while that is open, so that the player sees how the
/// balance changes.
/// </summary>
public sealed class OverrideHeaderSorting : Component
{
    private HeaderView? _header;

    protected override void OnEnable()
    {
        _header = Scene.Root.Find<HeaderView>();
        _header?.OverrideSorting(true);
    }

    protected override void OnDisable() => _header?.OverrideSorting(false);
}
