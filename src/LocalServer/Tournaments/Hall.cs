namespace Kestrune.LocalServer.Tournaments;

/// <summary>What all running rounds of tournaments share: the store, the games and one lock.</summary>
internal sealed record Hall(Store Store, Matches Matches)
{
    public Lock Gate { get; } = new();

    public List<Heat> Heats { get; } = [];
}
