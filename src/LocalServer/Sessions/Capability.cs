namespace Kestrune.LocalServer;

/// <summary>One thing that the server can do: it answers its codes and hears of the players who come and go.</summary>
public abstract class Capability
{
    public abstract void Register(CommandTable commands);

    /// <summary>
    /// Called before the login reply is written, again after each reconnect: what the player had begun on an earlier
    /// connection ends here.
    /// </summary>
    public virtual void OnEnter(Session session) { }

    /// <summary>
    /// Gives a player what is still owed to him, before the login reply is written: the balance that he hears has it. All do
    /// this in one piece of work, so nobody may wait for a lock here.
    /// </summary>
    public virtual void PayOwed(Transaction work, long player) { }

    /// <summary>
    /// Called after the login reply went out, again after each reconnect. This, too, is one piece of work for all; who needs
    /// a lock takes it <see cref="Afterwards"/>.
    /// </summary>
    public virtual void OnLogin(Session session) { }

    /// <summary>Called when a player's connection is gone and no newer one has taken its place.</summary>
    public virtual void OnLeave(Session session) { }

    /// <summary>The game that a player left unfinished here, or 0.</summary>
    public virtual long RunningGame(long playerId) => 0;

    /// <summary>The tournament in which a player still is, or 0.</summary>
    public virtual long RunningTournament(long playerId) => 0;

    /// <summary>Called when the server stops, after the last connection has ended: timers end here.</summary>
    public virtual void Stop() { }
}
