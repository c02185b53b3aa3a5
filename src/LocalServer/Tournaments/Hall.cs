namespace Kestrune.LocalServer.Tournaments;

/// <summary>What all rounds under way share, and their one lock.</summary>
internal sealed record Hall(Store Store, Matches Matches)
{
    public Lock Gate { get; } = new();

    public List<Heat> Heats { get; } = [];
}
