namespace Kestrune.Client.Social;

/// <summary>
/// The screen for everything that the player does with friends: invite them, play against them, send them gifts and collect
/// theirs.
/// </summary>
public sealed class SocialPopup : BgPopupBase
{
    [FromView("tabs")]
    private readonly SocialTabsView _tabsView = null!;

    private Tab _tab = Tab.Invite;

    public SocialPopup()
    {
        transitionIn = NO_TRANSITION;
        transitionOut = SLIDE_OUT_DOWN;
    }

    /// <summary>The pages of the friends' screen.</summary>
    public enum Tab
    {
        Invite = 1,
        PlayWithFriends = 2,
        SendGifts = 3,
        CollectGifts = 4,
    }

    public Tab currentTab => _tab;

    public static SocialPopup Create(Tab tab, Node? parent = null)
    {
        var popup = Bg.assets.templates.social.Instantiate<SocialPopup>(parent);
        popup._tab = tab;
        return popup;
    }

    public void SwitchTab(Tab tab)
    {
        Release();
        _tabsView.SetTab(tab);
    }

    public override void Close()
    {
        base.Close();
        Bg.C.sound.PlaySfx("NEW_BUTTON_CLICK");
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add<Tab>(_tabsView.onTabChanged, tab => _tab = tab);
        _tabsView.SetTab(_tab);
        Bg.ReportEvent(BgTrackedEvent.EnterSocial);
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        Bg.M.localData.SaveInt(Property.LastSocialTab.name, (int)_tab);
        Release();
    }

    /// <summary>Accepts clicks on friends and tables again, since the server may never answer the last click.</summary>
    private static void Release() =>
        Bg.C.playWithFriends.disablePlayClick = Bg.C.playWithFriends.disableTableBetClick = false;
}
