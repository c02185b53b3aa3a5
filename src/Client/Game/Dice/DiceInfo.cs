namespace Kestrune.Client.Game;

/// <summary>The skin of one side's dice: the one that is shown and the one that is wanted.</summary>
public class DiceInfo
{
    public int currentDice { get; set; }

    public int desiredDice { get; set; }
}
