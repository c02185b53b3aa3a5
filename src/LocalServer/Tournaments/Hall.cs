namespace Kestrune.LocalServer.Tournaments;

/// <summary>What all running rounds of tournaments share: the store, the games and one lock.</summary>
internal sealed record Hall(Store Store, Matches Matches)
{
    public Lock Gate { get; } = new();

    public List<Heat> Heats { get; } = [];

    /// <summary>How the last tournament has ended for each player, kept until the next login for a lost connection.</summary>
    public Dictionary<long, object[]> Ends { get; } = [];
}
