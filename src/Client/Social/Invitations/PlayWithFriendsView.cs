/*
 * Shows the friends to play against, or a notice when there are none or the feature is closed.
 * Init ties the list's rows to the shared model by index. When the view is added, it subscribes to
 * the model, asks the server for data and starts a timer, which runs until the view is removed. A
 * new list in the model then raises the update that leads to Refresh.
 */
namespace Kestrune.Client.Social;

/// <summary>Lists the friends whom the player can invite to a game, and the results against them.</summary>
public sealed class PlayWithFriendsView : BgViewBehaviour
{
    [FromView]
    private readonly Node _featureContainer = null!,
        _featureClosedContainer = null!,
        _playWithFriendsContainer = null!,
        _noFriendsContainer = null!;

    [FromView]
    private readonly ResizableListAdapter _list = null!;

    [FromView]
    private readonly TextField _titleGames = null!,
        _titleScore = null!,
        _titleWinLose = null!,
        _inviteFriendsTxt1 = null!,
        _inviteFriendsTxt2 = null!;

    [FromView]
    private readonly Button _infoButton = null!,
        _inviteFriends = null!;

    [FromView]
    private readonly PlayWithFriendsInfoView _infoView = null!;

    private static PlayWithFriendsModel model => Bg.M.playWithFriends;

    private static PlayWithFriendsController friends => Bg.C.playWithFriends;

    public void ShowInfo() => _infoView.Node.Active = true;

    public void OnInfoCloseClick() => _infoView.Node.Active = false;

    protected override void Init()
    {
        base.Init();
        // Rows are identified by the friend's userId and not by their index, which can change when
        // a new list arrives. Both callbacks read the model's current list, so they keep working
        // after it is replaced.
        _list.list.ItemAt = index => model.playWithFriendsList[index].userId;
        _list.SetOnModelViewChange(
            (row, index) => row.Get<PlayWithFriendsItemView>()!.SetModel(model.playWithFriendsList[index])
        );
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        _featureContainer.Active = friends.isFeatureOpen;
        _featureClosedContainer.Active = !friends.isFeatureOpen;
        // With the feature closed there are no listeners, no request and no timer.
        if (!friends.isFeatureOpen)
            return;
        _titleGames.SetTextMapping("play with friends games title");
        _titleScore.SetTextMapping("play with friends score title");
        _titleWinLose.SetTextMapping("play with friends win lose title");
        _inviteFriendsTxt1.SetTextMapping("play with friends invite txt 1");
        _inviteFriendsTxt2.SetTextMapping("play with friends invite txt 2");
        _inviteFriends.SetTextMapping("friends leaderboard button");
        listeners.Add(_infoButton.OnClick, ShowInfo);
        listeners.Add(_infoView.onClose, OnInfoCloseClick);
        listeners.Add(_inviteFriends.OnClick, () => Node.FindAbove<SocialPopup>()?.SwitchTab(SocialPopup.Tab.Invite));
        // The model raises this when its list is assigned. Adding to or removing from the existing
        // list doesn't redraw the view.
        listeners.Add(model, nameof(PlayWithFriendsModel.onPlayWithFriendsDataUpdate), Refresh);
        OnInfoCloseClick();
        friends.SendGetPlayWithFriendsData();
        friends.StartGetPlayWithFriendsDataTimer();
        // Shows the friends that the model already holds, without waiting for the answer to the
        // request above.
        Refresh();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        // This also runs when the feature was closed and OnAdded started no timer, so stopping
        // must work without one.
        friends.StopGetPlayWithFriendsDataTimer();
    }

    private void Refresh()
    {
        var count = model.playWithFriendsList.Count;
        Bg.Report($"Bg.M.playWithFriends.playWithFriendsList.length == {count}");
        _playWithFriendsContainer.Active = count > 0;
        _noFriendsContainer.Active = count == 0;
        // The count must match the model's list, because the row callbacks index into it. The
        // player's place in the list is kept, since updates can come while they scroll.
        _list.SafeResetItems(count, keepPlace: true);
    }
}
