namespace Kestrune.Client.Lobby;

public enum HamburgerMenuItemId
{
    Settings = 1,
    Social = 2,
    Leaderboards = 3,
    Tournaments = 4,
    VipClub = 5,
}

/// <summary>A line of the lobby's menu. The menu closes as soon as it has led on.</summary>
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

public sealed class HamburgerItem_Settings : HamburgerMenuItemBase
{
    public override HamburgerMenuItemId itemId => HamburgerMenuItemId.Settings;

    protected override string textKey => "hamburger menu settings button";

    protected override void OnClick() => Bg.C.popups.ShowPopup(SettingsPopupNew.Create(), true, true);
}

public sealed class HamburgerItem_Social : HamburgerMenuItemBase
{
    public override HamburgerMenuItemId itemId => HamburgerMenuItemId.Social;

    protected override string textKey => "hamburger menu social button";

    protected override void OnClick() => Bg.C.social.ShowInviteFriendsPopup(fifo: false);
}

public sealed class HamburgerItem_Leaderboards : HamburgerMenuItemBase
{
    public override HamburgerMenuItemId itemId => HamburgerMenuItemId.Leaderboards;

    protected override string textKey => "hamburger menu leaderboards button";

    protected override void OnClick() => Bg.C.leaderboard.OpenLeaderboardsPopup(LeaderboardsPopup.Tab.Friends);
}

public sealed class HamburgerItem_Tournaments : HamburgerMenuItemBase
{
    public override HamburgerMenuItemId itemId => HamburgerMenuItemId.Tournaments;

    protected override string textKey => "hamburger menu tournaments button";

    protected override void OnClick() =>
        Bg.C.popups.DisplayPopup(TournamentsPopup.Create(), PopupDisplayMode.ShowAndRemove);
}

/// <summary>Leads to a club that doesn't exist yet, so that it is shown only if the configuration asks for it.</summary>
public sealed class HamburgerItem_VipClub : HamburgerMenuItemBase
{
    public override HamburgerMenuItemId itemId => HamburgerMenuItemId.VipClub;

    protected override string textKey => "hamburger menu vip club button";

    protected override void OnClick() => Bg.Report("HamburgerItem_VipClub clicked - VIP Club feature not yet wired");
}
