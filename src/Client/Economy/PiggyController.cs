namespace Kestrune.Client.Economy;

/// <summary>The piggy bank; none is active.</summary>
public class PiggyController
{
    /// <summary>The player has opened it from the end of a game.</summary>
    public bool endGameBreakButtonClicked { get; set; }
}
