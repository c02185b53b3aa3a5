namespace Kestrune.Client.Social;

/// <summary>Received with the friends to whom the player can send no more gifts today.</summary>
public class GetGiftUsers : CommandBase
{
    public const int FB_IDS_IDX = 0;

    public override string Code => "LC";

    public override void Execute(MMessage message) =>
        Bg.M.gifts.SetExcludedFriends(message.GetComp(FB_IDS_IDX).ToStringList().Where(id => id != ""));
}
