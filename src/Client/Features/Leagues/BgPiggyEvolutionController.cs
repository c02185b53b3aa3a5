namespace Kestrune.Client.Features.Leagues;

/// <summary>The growing piggy bank; no plan is active.</summary>
public class BgPiggyEvolutionController
{
    /// <summary>The player has opened it from the end of a game.</summary>
    public bool endGameBreakButtonClicked { get; set; }

    public void SendGetPiggyDataCommand() { }
}
