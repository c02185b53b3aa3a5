namespace Kestrune.Client.Features.Leagues;

/// <summary>The growing piggy bank; no plan is active.</summary>
public class BgPiggyEvolutionController { }
