namespace Kestrune.LocalServer.Tournaments;

/// <summary>What all running rounds of tournaments share: the store, the games and one lock.</summary>
internal sealed record Hall(Store Store, Matches Matches)
{
    public Lock Gate { get; } = new();

    public List<Heat> Heats { get; } = [];

    /// <summary>
    /// For each player, the message about the end of their last tournament. It is sent once more when the program logs in
    /// again, since the player may have lost the connection.
    /// </summary>
    public Dictionary<long, object[]> Ends { get; } = [];
}
