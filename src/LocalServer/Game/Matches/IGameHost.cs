using Kestrune.LocalServer.Features;

namespace Kestrune.LocalServer;

/// <summary>
/// The owner of games that belong to something larger, such as a lesson or a tournament: it settles them and decides what
/// follows.
/// </summary>
internal interface IGameHost
{
    long Id { get; }

    /// <summary>The lock under which all the host's games run, so that one game's end can begin another.</summary>
    Lock Gate { get; }

    Table Table { get; }

    /// <summary>
    /// The points that win a match; 0 when every game stands alone. During a game of a match, <see cref="Seat.Wins"/> holds the
    /// player's points so far.
    /// </summary>
    int MatchTo => 0;

    /// <summary>The lesson that the games belong to, if any. In a lesson, the first of the two players is white.</summary>
    Lesson? Lesson => null;

    /// <summary>
    /// Gives the host one of its stored games, which now goes on. Called for each of them when the server starts.
    /// </summary>
    void TakeUp(Match match);

    /// <summary>Pays a finished game and begins whatever follows it.</summary>
    /// <param name="tell">
    /// Tells other features what the game has brought each player. It has to be called within the transaction that pays.
    /// </param>
    void End(Match match, GameResult result, Action<Settled, Settled> tell);
}
