using Kestrune.LocalServer.Features;

namespace Kestrune.LocalServer;

/// <summary>Lets games be played that are part of something larger, and settles them.</summary>
internal interface IGameHost
{
    long Id { get; }

    /// <summary>The lock of all its games, so that they may end while it tells others to begin.</summary>
    Lock Gate { get; }

    Table Table { get; }

    /// <summary>The points that win a match; 0 when every game is for itself. A seat's wins are the points that it has.</summary>
    int MatchTo => 0;

    /// <summary>What the games are to teach, if anything. Then the first of the two players plays white and begins.</summary>
    Lesson? Lesson => null;

    /// <summary>A game goes on that was kept on disk.</summary>
    void TakeUp(Match match);

    /// <summary>Pays what the game decides, and goes on.</summary>
    /// <param name="match">Which has ended.</param>
    /// <param name="result">How.</param>
    /// <param name="tell">Is called within the work that pays.</param>
    void End(Match match, GameResult result, Action<Settled, Settled> tell);
}
