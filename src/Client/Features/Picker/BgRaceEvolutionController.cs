namespace Kestrune.Client.Features.Picker;

/// <summary>Races; no plan is active.</summary>
public class BgRaceEvolutionController { }
