using Kestrune.Wire;

namespace Kestrune.LocalServer;

/// <summary>Makes players friends, and tells each of them which friends are online.</summary>
public sealed class FriendDesk(Store store, Friends friends, Sessions sessions, TimeProvider time)
    : Capability,
        IGameFollower
{
    /// <summary>How many friend codes a player can try in a minute, so that nobody finds one by guessing.</summary>
    private const int MostCodes = 10;

    private const int Newcomers = 13;

    private readonly Allowances<long> _codes = new(time, MostCodes, TimeSpan.FromMinutes(1));

    public override void Register(CommandTable commands)
    {
        commands.Add("LJ", (session, _) => Tell(session));
        commands.Add("LI", Join);
        store.OnNews += news =>
        {
            if (news is FriendLost { Player: var player })
                Tell(player);
        };
    }

    public override void OnLogin(Session session)
    {
        Tell(session);
        TellFriendsOf(session.PlayerId);
        TellNewcomers(session);
    }

    public override void OnLeave(Session session) => TellFriendsOf(session.PlayerId);

    /// <summary>
    /// After a newcomer's game, pays the friend who has invited the newcomer. The friend learns of the coins in the lobby: at the end of
    /// a game, which may have been theirs, the client would lose the news with the connection.
    /// </summary>
    void IGameFollower.OnGame(GameNews news)
    {
        if (news is GameFinished && friends.PayInviterOf(news.Player) is > 0 and var host)
            Tell(host);
    }

    private void Join(Session session, MMessage request)
    {
        var (status, friend) = _codes.Take(session.PlayerId)
            ? friends.Join(session.PlayerId, request.GetString(0), session.Device)
            : (JoinStatus.TooMany, 0L);
        if (status == JoinStatus.Joined)
            Tell(session);
        session.Send("LI", (int)status);
        Tell(friend);
    }

    private void TellFriendsOf(long player)
    {
        foreach (var friend in friends.Of(player))
            Tell(friend);
    }

    /// <summary>Sends a player who is online the current list of friends.</summary>
    internal void Tell(long player)
    {
        if (sessions.Find(player) is { } session)
            Tell(session);
    }

    private void Tell(Session session)
    {
        var (code, all) = friends.Read(session.PlayerId);
        session.Send("LJ", all.Select(friend => Describe(friend.Person, friend.Duels)), code);
    }

    /// <summary>Tells a player which newcomers have brought coins. The coins themselves were paid before.</summary>
    internal void TellNewcomers(Session session)
    {
        if (friends.TakeNews(session.PlayerId) is { } news)
            BonusDesk.Award(session, Newcomers, news.Coins, 0, news.Account, news.Newcomers);
    }

    private CompositeParam Describe(Standing friend, Duels duels) =>
        QuillmarMessages.Group(
            friend.Id,
            $"{friend.Id}",
            friend.Name,
            friend.Country,
            friend.Avatar,
            $"{Levels.At(friend.Experience)}",
            duels.Won,
            duels.Lost,
            duels.Coins,
            sessions.Find(friend.Id) is not null,
            duels.Won + duels.Lost
        );
}
