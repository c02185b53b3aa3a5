/*
 * Replaces the waiting gifts by the server's list, which comes as ids and names in the same order,
 * and then tells the listeners once.
 */
namespace Kestrune.Client.Social;

/// <summary>Received with the sender of each gift that waits to be collected.</summary>
public class GetGiftSendersCommand : CommandBase
{
    public const int FACEBOOK_FRIENDS_SENDERS_IDS = 1;
    public const int FACEBOOK_FRIENDS_SENDERS_NAMES = 2;

    public override string Code => "LS";

    public static bool IsEmptyIdName(string? text) => text is null or "" or ",";

    public override void Execute(MMessage message)
    {
        var gifts = Bg.M.gifts;
        // No event yet: on an empty list, CollectGiftsView would forget which gifts it has asked
        // for.
        gifts.RemoveAllRequests(false);
        var ids = message.GetComp(FACEBOOK_FRIENDS_SENDERS_IDS).ToStringList();
        var names = message.GetComp(FACEBOOK_FRIENDS_SENDERS_NAMES).ToStringList();
        if (ids.Count != names.Count)
            Bg.ReportError("FACEBOOK FRIENDS IDS ARE NOT THE SAME LENGTH AS FACEBOOK FRIEND NAMES, COMMAND LS");
        // Zip stops at the shorter list, so of three ids and two names, the third id is dropped.
        // Blank entries are skipped only after pairing, which keeps later names with their ids.
        foreach (var (id, name) in ids.Zip(names))
            if (!IsEmptyIdName(id) && !IsEmptyIdName(name))
                gifts.AddRequest(new RequestModel { fromId = id, fromName = name });
        gifts.onRequestsChanged.SafeInvoke();
    }
}
