namespace Kestrune.Client.Social;

/// <summary>The answer to sent gifts, which only says that they have arrived at the server.</summary>
public class SendGiftsCommand : CommandBase
{
    public override string Code => "LD";

    public override void Execute(MMessage message) { }
}

/// <summary>
/// The answer to a friend's code that the player has entered: whether it was right. After an invite link the answer is empty.
/// </summary>
public class SendInviteFriendsCommand : CommandBase
{
    private const int STATUS_IDX = 0;

    public override string Code => "LI";

    /// <summary>Reads whether the code was accepted; an empty answer only says that the message has arrived.</summary>
    public override void Execute(MMessage message)
    {
        if (message.Count > 0)
            Bg.M.playWithFriends.onCodeAnswered.Raise((InviteCodeStatus)message.GetInt(STATUS_IDX));
    }
}
