namespace Kestrune.LocalServer;

/// <summary>A desk: a part of the server that answers some messages, and hears of players who come and go.</summary>
public abstract class Capability
{
    public abstract void Register(CommandTable commands);

    /// <summary>
    /// Called before the login is answered, also after each reconnect. A search for a game or an invitation that the player had
    /// begun on an earlier connection ends here.
    /// </summary>
    public virtual void OnEnter(Session session) { }

    /// <summary>
    /// Gives a player what is still owed to them, before the login is answered with their balance. All capabilities do this in
    /// one transaction, so none may wait for a lock here.
    /// </summary>
    public virtual void PayOwed(Transaction work, long player) { }

    /// <summary>
    /// Called after the login is answered, also after each reconnect. All capabilities do this in one transaction; one that needs
    /// a lock takes it <see cref="Afterwards"/>.
    /// </summary>
    public virtual void OnLogin(Session session) { }

    /// <summary>
    /// Called when a player is no longer online: the connection has ended and no newer one has taken its place, somebody else
    /// logs in on it, or the player is about to be deleted.
    /// </summary>
    public virtual void OnLeave(Session session) { }

    /// <summary>The id of the game in which the player is, or 0.</summary>
    public virtual long RunningGame(long playerId) => 0;

    /// <summary>The id of the player's last game if the player hasn't seen its result yet; otherwise 0.</summary>
    public virtual long UnseenGame(long playerId) => 0;

    /// <summary>The id of the tournament in which the player is, or 0.</summary>
    public virtual long RunningTournament(long playerId) => 0;

    /// <summary>Called when the server stops, after the last connection has ended. Timers have to end here.</summary>
    public virtual void Stop() { }
}
