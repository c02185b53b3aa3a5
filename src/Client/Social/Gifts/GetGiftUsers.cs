namespace Kestrune.Client.Social;

/// <summary>Received with the friends who can't get a gift today any more.</summary>
public class GetGiftUsers : CommandBase
{
    public const int FB_IDS_IDX = 0;

    public override string Code => "LC";

    public override void Execute(MMessage message) =>
        Bg.M.gifts.SetExcludedFriends(message.GetComp(FB_IDS_IDX).ToStringList().Where(id => id != ""));
}
