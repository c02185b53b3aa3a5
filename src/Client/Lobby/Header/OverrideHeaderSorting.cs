namespace Kestrune.Client.Lobby;

/// <summary>While its popup is open, the lobby's header lies over the dusk, so that the player sees what his balance becomes.</summary>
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
