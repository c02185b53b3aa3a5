/*
 * Fills a row from one friend and passes a click to SendGiftsView, which sends the gift to the
 * friend whom the row shows at that moment.
 */
namespace Kestrune.Client.Social;

/// <summary>A friend, and the button that sends them a gift.</summary>
public sealed class SendGiftItemView : BgViewBehaviour
{
    private const int LongestName = 16;

    [FromView]
    private readonly Button _button = null!;

    [FromView]
    private readonly AvatarView _friendPicture = null!;

    [FromView]
    private readonly TextField _friendName = null!;

    private FriendModel? _friend;
    private SendGiftsView? _view;

    public void SetModel(FriendModel friend, SendGiftsView view)
    {
        (_friend, _view) = (friend, view);
        _friendPicture.SetModel(friend);
        _friendName.SetName(FormatUtils.FormatFacebookName(friend.name, friend.lname).Shorten(LongestName));
        // GiftsController adds an id to this list as soon as the request is sent, so the button
        // changes without waiting for the server's answer.
        var canGet = !Bg.M.gifts.excludeFriendList.Contains(friend.fbId!);
        _button.Interactable = canGet;
        _button.SetTextMapping(canGet ? "Send" : "Sent");
    }

    protected override void Init()
    {
        base.Init();
        _button.OnClick.Add(() => _view!.Send(_friend!));
    }
}
