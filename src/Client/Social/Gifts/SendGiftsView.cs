/*
 * Lists the friends whose name contains the search text, and sends a gift to one of them or to
 * many at once. GiftsController.SendGifts adds the ids to excludeFriendList, whose update event
 * leads back to Refresh, so the rows and the button follow the model. OnAdded draws what is known
 * and then asks the server who can't get a gift today.
 */
namespace Kestrune.Client.Social;

/// <summary>Lists the friends, so that the player can send them gifts.</summary>
public sealed class SendGiftsView : BgViewBehaviour
{
    private const int LongestSearch = 24;
    private const int MostAtOnce = 50;
    private const int SubPopupOrder = 100;

    [FromView]
    private readonly Node _sendGiftsContainer = null!,
        _noGiftsContainer = null!;

    [FromView]
    private readonly ResizableGridAdapter _list = null!;

    [FromView]
    private readonly Button _sendToAllBtn = null!,
        _inviteFriendsBtn = null!;

    [FromView]
    private readonly TextInput _searchText = null!;

    [FromView]
    private readonly TextField _comeBackLater1 = null!,
        _comeBackLater2 = null!;

    private static GiftsModel model => Bg.M.gifts;

    /// <summary>The friends whose name fits the search.</summary>
    private List<FriendModel> VisibleFriends =>
        model.friendsList.FindAll(friend =>
            (friend.name ?? "").Contains(_searchText.Text, StringComparison.CurrentCultureIgnoreCase)
        );

    private IEnumerable<FriendModel> EligibleFriends => VisibleFriends.Where(HasNothing);

    public void Send(FriendModel friend) => Send([friend.fbId!]);

    protected override void Init()
    {
        base.Init();
        _searchText.MaxLength = LongestSearch;
        // VisibleFriends filters anew at each read, so an index is only right while the friends
        // and the search are those for which ShowFriends last set the row count.
        _list.list.ItemAt = index => VisibleFriends[index].fbId;
        _list.SetOnModelViewChange((row, index) => row.Get<SendGiftItemView>()!.SetModel(VisibleFriends[index], this));
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _sendToAllBtn.SetTextMapping("send gifts view sendtoall");
        _inviteFriendsBtn.SetTextMapping("send gifts view invitefriends");
        _comeBackLater1.SetTextMapping("send gifts view comeBackLater1");
        _comeBackLater2.SetTextMapping("send gifts view comeBackLater2");
        _searchText.Placeholder = Bg.M.text.GetText("send gifts view searchtext");
        // Text left from the last time would still filter the friends.
        _searchText.Text = "";
        listeners.Add(_sendToAllBtn.OnClick, SendToAll);
        listeners.Add(
            _inviteFriendsBtn.OnClick,
            () => Node.FindAbove<SocialPopup>()?.SwitchTab(SocialPopup.Tab.Invite)
        );
        listeners.Add<string>(_searchText.OnChange, _ => ShowFriends(keepPlace: false));
        listeners.Add(model, nameof(GiftsModel.onExcludedFriendsUpdate), Refresh);
        listeners.Add(model, nameof(GiftsModel.onSendGiftError), Refresh);
        // GiftsModel has no event for its friends list, which GetPlayWithFriendsDataCommand fills
        // together with the friends to play against.
        listeners.Add(Bg.M.playWithFriends, nameof(PlayWithFriendsModel.onPlayWithFriendsDataUpdate), Refresh);
        Refresh();
        Bg.C.gifts.SendGetGiftedUsers();
    }

    private void Refresh() => ShowFriends(keepPlace: true);

    private void ShowFriends(bool keepPlace)
    {
        // Counts all friends, not those found, so a search without a match shows an empty list and
        // not the page for players without friends.
        var hasFriends = model.friendsList.Count > 0;
        _sendGiftsContainer.Active = hasFriends;
        _noGiftsContainer.Active = !hasFriends;
        _list.SafeResetItems(VisibleFriends.Count, keepPlace);
        _sendToAllBtn.Interactable = EligibleFriends.Any();
    }

    /// <summary>
    /// Asks the server to send gifts to the friends who match the search and can still get one today, up to 50 at once.
    /// </summary>
    public void SendToAll()
    {
        // With 120 friends left, the first click takes 50. These are then excluded, so the next
        // clicks take 50 and 20.
        var ids = EligibleFriends.Take(MostAtOnce).Select(friend => friend.fbId!).ToList();
        Bg.Report($"OnSend: {_searchText.Text != ""} {ids.Count} {string.Join(';', ids)}");
        // SendGifts rejects an empty list. After a failed request, Then skips the message, and
        // DoneQuietly ends the chain.
        if (ids.Count > 0)
            Bg.C.gifts.SendGifts(ids).Then(TellWhenAllHave).DoneQuietly();
        else
            TellWhenAllHave();
    }

    /// <summary>
    /// Says that nobody is left to send to, and only if that is true of the whole friends list.
    /// After 50 of 120 gifts it shows nothing.
    /// </summary>
    private void TellWhenAllHave()
    {
        // The search may hide friends who haven't got a gift yet.
        if (!isDisplayed || model.friendsList.Exists(HasNothing))
            return;
        var popup = SendGiftsSubPopup.Create("", Bg.M.text.GetText("send gifts view subpopup"), Node);
        Bg.C.popups.OpenPopupOnTop(popup, Node.FindAbove<SocialPopup>()!.Node, SubPopupOrder, addCanvas: true);
        popup.onRemoved += Refresh;
    }

    private static bool HasNothing(FriendModel friend) => !model.excludeFriendList.Contains(friend.fbId!);

    /// <summary>Sends gifts to friends. If that fails, the player can try again.</summary>
    private static void Send(List<string> ids) => Bg.C.gifts.SendGifts(ids).DoneQuietly();
}
