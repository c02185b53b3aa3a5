/*
 * Shows one of four pages at a time and marks its button as chosen. OnCreate ties each button to
 * its page and its mark. A click goes up to the SocialPopup above, whose SwitchTab accepts clicks
 * on friends and tables again and then calls SetTab here. SetTab raises onTabChanged, by which the
 * popup learns the tab that it saves when it is removed.
 */
namespace Kestrune.Client.Social;

/// <summary>The tabs of the friends' screen, and the page of the chosen one.</summary>
public sealed class SocialTabsView : Component
{
    private static readonly Dictionary<SocialPopup.Tab, string> Names = new()
    {
        [SocialPopup.Tab.Invite] = "send gifts view invitefriends",
        [SocialPopup.Tab.PlayWithFriends] = "play with friends button",
        [SocialPopup.Tab.SendGifts] = "collectgiftsview tfsend",
        [SocialPopup.Tab.CollectGifts] = "send gifts view collect",
    };

    [FromView]
    private readonly Button _inviteTab = null!,
        _playTab = null!,
        _sendTab = null!,
        _collectTab = null!;

    [FromView]
    private readonly Node _invite = null!,
        _play = null!,
        _send = null!,
        _collect = null!;

    public Signal<SocialPopup.Tab> onTabChanged { get; } = new();

    public SocialPopup.Tab currentTab { get; private set; }

    public IReadOnlyList<TabView> tabs { get; private set; } = [];

    /// <summary>
    /// Throws if no view has this tab, which is also so before OnCreate has filled the list.
    /// </summary>
    public TabView GetTab(SocialPopup.Tab tab) => tabs.First(view => view.tab == tab);

    /// <summary>
    /// Each page is switched by comparison, so the former one goes off in the same pass: for
    /// SendGifts, only the third page and mark are active. The signal is raised even if the tab is
    /// the same as before.
    /// </summary>
    public void SetTab(SocialPopup.Tab tab)
    {
        foreach (var view in tabs)
            view.container.Active = view.selectedImage.Active = view.tab == tab;
        currentTab = tab;
        onTabChanged.Raise(tab);
    }

    protected override void OnCreate()
    {
        tabs =
        [
            Make(SocialPopup.Tab.Invite, _inviteTab, _invite),
            Make(SocialPopup.Tab.PlayWithFriends, _playTab, _play),
            Make(SocialPopup.Tab.SendGifts, _sendTab, _send),
            Make(SocialPopup.Tab.CollectGifts, _collectTab, _collect),
        ];
        foreach (var view in tabs)
        {
            view.button.SetTextMapping(Names[view.tab]);
            view.button.Node.Descendant("lockContainer")!.Active = false;
            // The popup is looked up at the click, so this view must be somewhere below a
            // SocialPopup by then.
            view.button.OnClick.Add(() => Node.FindAbove<SocialPopup>()!.SwitchTab(view.tab));
        }
    }

    private static TabView Make(SocialPopup.Tab tab, Button button, Node container) =>
        new(tab, button, button.Node.Descendant("overlay")!, container);

    /// <summary>A tab: its button, the mark of the chosen tab, and the page that it opens.</summary>
    public sealed record TabView(SocialPopup.Tab tab, Button button, Node selectedImage, Node container);
}
