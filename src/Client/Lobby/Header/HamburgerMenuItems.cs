namespace Kestrune.Client.Lobby;

/// <summary>The lines of the lobby's menu, by the numbers with which the configuration chooses among them.</summary>
public enum HamburgerMenuItemId
{
    Settings = 1,
    Social = 2,
    Leaderboards = 3,
    Tournaments = 4,
    VipClub = 5,
}

/// <summary>Base of the lines of the lobby's menu. A click on one also closes the menu.</summary>
public abstract class HamburgerMenuItemBase : BgViewBehaviour
{
    [FromView]
    private readonly Button _button = null!;

    [FromView]
    private readonly TextField _text = null!;

    public abstract HamburgerMenuItemId itemId { get; }

    protected abstract string textKey { get; }

    protected override void OnAdded()
    {
        base.OnAdded();
        _text.SetTextMapping(textKey);
        listeners.Add(_button.OnClick, HandleClick);
    }

    protected abstract void OnClick();

    private void HandleClick()
    {
        OnClick();
        Node.FindAbove<HamburgerMenuPopup>()?.Hide();
    }
}

/// <summary>The menu's line that opens the settings.</summary>
public sealed class HamburgerItem_Settings : HamburgerMenuItemBase
{
    public override HamburgerMenuItemId itemId => HamburgerMenuItemId.Settings;

    protected override string textKey => "hamburger menu settings button";

    protected override void OnClick() => Bg.C.popups.ShowPopup(SettingsPopupNew.Create(), true, true);
}

/// <summary>The menu's line that leads to the player's friends.</summary>
public sealed class HamburgerItem_Social : HamburgerMenuItemBase
{
    public override HamburgerMenuItemId itemId => HamburgerMenuItemId.Social;

    protected override string textKey => "hamburger menu social button";

    protected override void OnClick() => Bg.C.social.ShowInviteFriendsPopup(fifo: false);
}

/// <summary>The menu's line that opens the leaderboards.</summary>
public sealed class HamburgerItem_Leaderboards : HamburgerMenuItemBase
{
    public override HamburgerMenuItemId itemId => HamburgerMenuItemId.Leaderboards;

    protected override string textKey => "hamburger menu leaderboards button";

    protected override void OnClick() => Bg.C.leaderboard.OpenLeaderboardsPopup(LeaderboardsPopup.Tab.Friends);
}

/// <summary>The menu's line that opens the list of tournaments.</summary>
public sealed class HamburgerItem_Tournaments : HamburgerMenuItemBase
{
    public override HamburgerMenuItemId itemId => HamburgerMenuItemId.Tournaments;

    protected override string textKey => "hamburger menu tournaments button";

    protected override void OnClick() =>
        Bg.C.popups.DisplayPopup(TournamentsPopup.Create(), PopupDisplayMode.ShowAndRemove);
}

/// <summary>The menu's line for a club that doesn't exist yet; it is shown only if the configuration asks for it.</summary>
public sealed class HamburgerItem_VipClub : HamburgerMenuItemBase
{
    public override HamburgerMenuItemId itemId => HamburgerMenuItemId.VipClub;

    protected override string textKey => "hamburger menu vip club button";

    protected override void OnClick() => Bg.Report("HamburgerItem_VipClub clicked - VIP Club feature not yet wired");
}
