using System.Collections.Concurrent;

namespace Kestrune.LocalServer;

/// <summary>All players who are online. A player has one connection: the newest.</summary>
public sealed class Sessions
{
    private readonly ConcurrentDictionary<long, Session> _byPlayer = [];

    public int Count => _byPlayer.Count;

    public IEnumerable<Session> All => _byPlayer.Values;

    public Session? Find(long playerId) => _byPlayer.GetValueOrDefault(playerId);

    public Session? FindByToken(string token) =>
        token == "" ? null : All.FirstOrDefault(session => session.Token == token);

    /// <summary>Sends a message to a player, if they are online.</summary>
    public void Send(long playerId, string code, params object?[] values) => Find(playerId)?.Send(code, values);

    /// <summary>
    /// Notes that a player is logged in on a connection. Returns the player's earlier connection, which this one replaces, or
    /// null.
    /// </summary>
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

    /// <summary>
    /// Removes a connection, whose player is then offline. Returns false if it was already removed, or replaced by a newer one.
    /// </summary>
    internal bool Leave(Session session) => _byPlayer.TryRemove(KeyValuePair.Create(session.PlayerId, session));
}
