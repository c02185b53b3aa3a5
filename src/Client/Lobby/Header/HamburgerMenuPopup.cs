namespace Kestrune.Client.Lobby;

/// <summary>The menu that the gear in the lobby's header opens. The configuration can choose its lines.</summary>
public sealed class HamburgerMenuPopup : BgViewBehaviour, ILaidOver
{
    private static readonly HamburgerMenuItemId[] FALLBACK_ITEM_IDS =
    [
        HamburgerMenuItemId.Settings,
        HamburgerMenuItemId.Social,
        HamburgerMenuItemId.Leaderboards,
        HamburgerMenuItemId.Tournaments,
    ];

    /// <summary>The button all around the menu: a click beside the menu closes it.</summary>
    [FromView]
    private readonly Button _closeButton = null!;

    public void Show()
    {
        ApplyItemVisibility();
        Node.Active = true;
    }

    public void Hide() => Node.Active = false;

    public bool CloseIfOpen()
    {
        var wasOpen = Node.IsActiveInTree;
        Hide();
        return wasOpen;
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(_closeButton.OnClick, Hide);
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        // The menu would otherwise still be open when the player comes back from a game.
        Hide();
    }

    private void ApplyItemVisibility()
    {
        var configured = Bg.M.lobby.hamburgerMenuItemIds;
        foreach (var item in Node.FindAll<HamburgerMenuItemBase>(includeInactive: true))
            item.Node.Active =
                configured.Count > 0 ? configured.Contains((int)item.itemId) : FALLBACK_ITEM_IDS.Contains(item.itemId);
    }
}
