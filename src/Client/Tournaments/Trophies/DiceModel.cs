namespace Kestrune.Client.Tournaments;

/// <summary>A look of the dice that the player owns.</summary>
public class DiceModel
{
    public const int DICE_SKIN_WHITE = 0;
    public const int DICE_SKIN_RED = 1;
    public const int DICE_SKIN_BLUE = 2;

    public int id { get; set; }
}
