namespace Kestrune.Client.Social;

/// <summary>The answer to sent gifts, which only says that they have arrived at the server.</summary>
public class SendGiftsCommand : CommandBase
{
    public override string Code => "LD";

    public override void Execute(MMessage message) => Bg.M.gifts.unconfirmed.Clear();
}

/// <summary>
/// Tells whether the server has accepted a friend's code. The player has entered the code, or it came with an invite link.
/// </summary>
public class SendInviteFriendsCommand : CommandBase
{
    private const int STATUS_IDX = 0;

    public override string Code => "LI";

    /// <summary>Passes on whether the server has accepted the code, unless the answer is empty.</summary>
    public override void Execute(MMessage message)
    {
        Bg.M.gifts.invitingPlayerFbid = "";
        if (message.Count > 0)
            Bg.M.playWithFriends.onCodeAnswered.Raise((InviteCodeStatus)message.GetInt(STATUS_IDX));
    }
}
