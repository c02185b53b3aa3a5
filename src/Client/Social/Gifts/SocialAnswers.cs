namespace Kestrune.Client.Social;

/// <summary>Gifts have arrived at the server; there is nothing in it to read.</summary>
public class SendGiftsCommand : CommandBase
{
    public override string Code => "LD";

    public override void Execute(MMessage message) { }
}

/// <summary>The server knows who invited the player, or says why it doesn't.</summary>
public class SendInviteFriendsCommand : CommandBase
{
    private const int STATUS_IDX = 0;

    public override string Code => "LI";

    /// <summary>A plain answer only says that the request has arrived.</summary>
    public override void Execute(MMessage message)
    {
        if (message.Count > 0)
            Bg.M.playWithFriends.onCodeAnswered.Raise((InviteCodeStatus)message.GetInt(STATUS_IDX));
    }
}
