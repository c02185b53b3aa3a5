namespace Kestrune.Client.Tests.Game;

/// <summary>Whole games run by themselves: beside a hundred other tests the server would answer too late.</summary>
[CollectionDefinition(nameof(Undisturbed), DisableParallelization = true)]
public sealed class Undisturbed;
