namespace Kestrune.Client.Game;

/// <summary>The skin that one side's dice have, and the one that the side has chosen for its next throw.</summary>
public class DiceInfo
{
    public int currentDice { get; set; }

    public int desiredDice { get; set; }
}
