namespace Kestrune.Client.Comms;

/// <summary>The friends who have their gift already.</summary>
public class GetGiftUsers : CommandBase
{
    public const int FB_IDS_IDX = 0;

    public override string Code => "LC";

    public override void Execute(MMessage message) =>
        Bg.M.gifts.AddExcludedFriends(message.GetComp(FB_IDS_IDX).ToStringList().Where(id => id != ""));
}
