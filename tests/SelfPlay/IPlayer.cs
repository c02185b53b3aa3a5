using Kestrune.LocalServer;

namespace Kestrune.SelfPlay;

/// <summary>A player at one side of a game.</summary>
internal interface IPlayer
{
    /// <summary>Does the next thing that the game waits for.</summary>
    void Act();
}

/// <summary>One of the server's opponents, who acts without taking time to think.</summary>
/// <param name="stakes">What the side plays for; null for coins.</param>
internal sealed class Opponent(Game game, Side side, Persona persona, Random random, Stakes? stakes = null) : IPlayer
{
    private readonly Computer _computer = new(game, side, persona, Pace.Instant, random, stakes);

    public void Act() => _computer.Next()!.Value.Act();
}
