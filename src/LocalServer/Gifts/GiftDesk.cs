using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>Passes gifts on between friends, who are named by their numbers. What is collected is paid like a bonus.</summary>
public sealed class GiftDesk(Gifts gifts) : Capability
{
    public override void Register(CommandTable commands)
    {
        commands.Add("LC", (session, _) => session.Send("LC", gifts.GivenBy(session.PlayerId).Select(id => $"{id}")));
        commands.Add("LS", SendSenders);
        commands.Add("LD", Give);
        commands.Add("LI", (session, _) => session.Send("LI"));
    }

    /// <summary>Ids of a social network belong to nobody here.</summary>
    public static IEnumerable<long> ReadPlayers(CompositeParam ids) =>
        ids.ToStringList().Select(id => long.TryParse(id, out var player) ? player : 0).Where(player => player > 0);

    private void SendSenders(Session session, MMessage request)
    {
        var senders = gifts.SendersTo(session.PlayerId);
        session.Send("LS", 0, senders.Select(sender => $"{sender.Id}"), senders.Select(sender => sender.Nickname));
    }

    private void Give(Session session, MMessage request)
    {
        gifts.Send(session.PlayerId, ReadPlayers(request.GetComp(0)));
        session.Send("LD");
    }
}
