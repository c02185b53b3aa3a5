using System.Collections.Concurrent;

namespace Kestrune.LocalServer;

/// <summary>Who is online. A player has one connection: the newest.</summary>
public sealed class Sessions
{
    private readonly ConcurrentDictionary<long, Session> _byPlayer = [];

    public int Count => _byPlayer.Count;

    public IEnumerable<Session> All => _byPlayer.Values;

    public Session? Find(long playerId) => _byPlayer.GetValueOrDefault(playerId);

    public Session? FindByToken(string token) =>
        token == "" ? null : All.FirstOrDefault(session => session.Token == token);

    /// <summary>Sends to a player who may be gone.</summary>
    public void Send(long playerId, string code, params object?[] values) => Find(playerId)?.Send(code, values);

    /// <summary>Returns the connection that this one takes the place of, if there is one.</summary>
    public Session? Enter(Session session, long playerId)
    {
        if (session.PlayerId != playerId)
            Leave(session);
        session.PlayerId = playerId;

        Session? replaced = null;
        _byPlayer.AddOrUpdate(
            playerId,
            session,
            (_, earlier) =>
            {
                replaced = earlier;
                return session;
            }
        );
        return replaced == session ? null : replaced;
    }

    /// <summary>False when the player isn't gone, but has connected anew.</summary>
    internal bool Leave(Session session) => _byPlayer.TryRemove(KeyValuePair.Create(session.PlayerId, session));
}
