namespace Kestrune.Client.Tournaments;

/// <summary>A skin for the dice, owned by the player.</summary>
public class DiceModel
{
    public const int DICE_SKIN_WHITE = 0;
    public const int DICE_SKIN_RED = 1;
    public const int DICE_SKIN_BLUE = 2;

    public int id { get; set; }
}
