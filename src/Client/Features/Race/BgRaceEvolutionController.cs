namespace Kestrune.Client.Features.Race;

/// <summary>Races; no plan is active.</summary>
public class BgRaceEvolutionController
{
    /// <summary>The player has opened it from the end of a game.</summary>
    public bool endGameButtonClicked { get; set; }
}
