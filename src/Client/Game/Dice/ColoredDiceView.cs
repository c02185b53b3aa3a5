namespace Kestrune.Client.Game;

/// <summary>A pair of dice of one skin.</summary>
public class ColoredDiceView : BgViewBehaviour
{
    public int skinId { get; set; }

    [field: FromView]
    public DieView die1 { get; } = null!;

    [field: FromView]
    public DieView die2 { get; } = null!;

    /// <summary>The rings around the dice. In a double, each move puts out the last one that is still lit.</summary>
    public IReadOnlyList<Panel> highlightImages =>
        field ??= [die1.highlightSingle, die2.highlightSingle, die1.highlightDouble, die2.highlightDouble];
}
