namespace Kestrune.Client.Social;

/// <summary>
/// Shows the friends who have accepted the player's invitation, or only their number, and the coins that the player got for
/// them. The player's balance includes these coins already.
/// </summary>
public sealed class InvitedFriendsBonusPopup : BgPopupBase
{
    [FromView]
    private readonly ResizableGridAdapter _list = null!;

    [FromView("title")]
    private readonly TextField _mainTitleTxt = null!;

    [FromView]
    private readonly TextField _subTitleTxt = null!,
        _totalAmountTxt = null!,
        _totalBonusTxt = null!;

    [FromView]
    private readonly Button _collectBtn = null!;

    private InviteType _type;

    /// <summary>
    /// The ids of the friends in this popup. They are kept here, since further friends may join before the player reads it.
    /// </summary>
    private List<string> _friends = [];
    private long _coins;

    public InvitedFriendsBonusPopup()
    {
        transitionIn = NO_TRANSITION;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    /// <summary>Whether the popup lists the friends who have come, or only their number.</summary>
    public enum InviteType
    {
        Regular = 0,
        Facebook = 1,
    }

    private static BonusModel bonus => Bg.M.bonus;

    public static InvitedFriendsBonusPopup Create(InviteType type, Node? parent = null)
    {
        var popup = Bg.assets.templates.invitedFriendsBonus.Instantiate<InvitedFriendsBonusPopup>(parent);
        popup._type = type;
        (popup._friends, popup._coins) = (bonus.invitedFriendsFbids ?? [], bonus.invitedFriendsTotalBonusAmount);
        return popup;
    }

    /// <summary>Creates the popup for the friends of whom the player hasn't been told yet.</summary>
    public static InvitedFriendsBonusPopup CreateNews() =>
        Create(bonus.invitedFriendsNews ?? InviteType.Regular).Tells(bonus.EndInvitedFriendsNews);

    /// <summary>True, since the server tells of a friend only once.</summary>
    protected internal override bool LeaveWhenSeen() => true;

    protected override void Init()
    {
        base.Init();
        _list.SetOnModelViewChange(
            // The server tells only the sum, and newcomers who have got further bring more.
            (row, index) =>
                row.Get<InvitedFriendsBonusItemView>()!.SetModel(_friends[index], _friends.Count == 1 ? _coins : null)
        );
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _mainTitleTxt.SetTextMapping("Invited Friends main title");
        _subTitleTxt.SetTextMapping("Invited Friends sub title", _friends.Count);
        _list.Node.Active = _type == InviteType.Facebook;
        _list.list.Columns = Math.Clamp(_friends.Count, 1, 2);
        _list.SafeResetItems(_type == InviteType.Facebook ? _friends.Count : 0);
        _totalBonusTxt.SetTextMapping("Invited Friends total bonus");
        _totalAmountTxt.text = Currency.Long(_coins);
        _collectBtn.SetTextMapping("goods counted button");
        listeners.Add(_collectBtn.OnClick, Close);
    }
}
