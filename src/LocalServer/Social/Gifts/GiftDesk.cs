/*
 * Answers the client's gift commands from the state that Gifts stores, and keeps none itself.
 * Giving stores the gifts first, then answers the giver, and last sends each friend who got one
 * their new list.
 */
using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>Passes on gifts between friends. Collected gifts are paid like a bonus.</summary>
public sealed class GiftDesk(Gifts gifts, Sessions sessions) : Capability
{
    public override void Register(CommandTable commands)
    {
        commands.Add("LC", (session, _) => SendExcluded(session));
        commands.Add("LS", (session, _) => SendSenders(session));
        commands.Add("LD", Give);
    }

    /// <summary>Reads a list of player ids, and leaves out those that aren't numbers.</summary>
    public static IEnumerable<long> ReadPlayers(CompositeParam ids) =>
        ids.ToStringList().Select(id => long.TryParse(id, out var player) ? player : 0).Where(player => player > 0);

    private void SendExcluded(Session session) =>
        session.Send("LC", gifts.Excluded(session.PlayerId).Select(id => $"{id}"));

    private void SendSenders(Session session)
    {
        // Has one entry per waiting gift, so a friend with gifts from two days appears twice. Ids
        // and names match by position.
        var senders = gifts.SendersTo(session.PlayerId);
        session.Send("LS", 0, senders.Select(sender => $"{sender.Id}"), senders.Select(sender => sender.Name));
    }

    private void Give(Session session, MMessage request)
    {
        var pleased = gifts.Send(session.PlayerId, ReadPlayers(request.GetComp(0)));
        session.Send("LD");
        SendExcluded(session);
        foreach (var friend in pleased)
            TellNews(friend);
    }

    internal void TellNews(long player)
    {
        // A friend who is offline is told nothing here, but the stored gift still shows up in a
        // later "LS" answer.
        if (sessions.Find(player) is { } session)
            SendSenders(session);
    }
}
