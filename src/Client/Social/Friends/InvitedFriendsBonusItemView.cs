namespace Kestrune.Client.Social;

/// <summary>A row with a friend who has accepted the player's invitation, and the bonus for that.</summary>
public sealed class InvitedFriendsBonusItemView : BgViewBehaviour
{
    private const int LongestName = 18;

    [FromView]
    private readonly AvatarView _friendImage = null!;

    [FromView]
    private readonly TextField _friendName = null!,
        _friendBonus = null!;

    [FromView]
    private readonly Node _bonus = null!;

    /// <param name="coins">The coins that the friend has brought; null to show none.</param>
    public void SetModel(string fbId, long? coins)
    {
        var friend = Bg.M.gifts.FindFriend(fbId);
        _friendImage.SetModel(fbId, friend?.GetAvatarId());
        if (friend == null)
            _friendName.SetTextMapping("Anonymous Player");
        else
            _friendName.SetName(FormatUtils.FormatFacebookName(friend.name, friend.lname).Shorten(LongestName));
        _bonus.Active = coins != null;
        _friendBonus.text = Currency.Long(coins ?? 0);
    }
}
