namespace Kestrune.Client.Game;

/// <summary>The skin of one side's dice that is shown, and the one that replaces it as soon as it is loaded.</summary>
public class DiceInfo
{
    public int currentDice { get; set; }

    public int desiredDice { get; set; }
}
