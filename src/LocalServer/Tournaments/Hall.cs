namespace Kestrune.LocalServer.Tournaments;

/// <summary>What all rounds under way share, and their one lock.</summary>
internal sealed record Hall(Store Store, Matches Matches)
{
    public Lock Gate { get; } = new();

    public List<Heat> Heats { get; } = [];

    /// <summary>How the last tournament has ended for a player, until he logs in again: his connection may have been lost.</summary>
    public Dictionary<long, object[]> Ends { get; } = [];
}
