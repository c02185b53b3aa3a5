namespace Kestrune.Client.Lobby;

/// <summary>
/// Lifts the lobby's header over the dusk while its popup is open, so that the player sees how the balance changes.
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
