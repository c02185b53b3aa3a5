namespace Kestrune.Client.Game;

/// <summary>A pair of dice of one skin.</summary>
public class ColoredDiceView : BgViewBehaviour
{
    [FromView]
    private DieView _die1 = null!;

    [FromView]
    private DieView _die2 = null!;

    public int skinId { get; set; }

    public DieView die1 => _die1;

    public DieView die2 => _die2;

    /// <summary>The rings around the dice, in the order in which they go out.</summary>
    public IReadOnlyList<Panel> highlightImages =>
        field ??= [die1.highlightSingle, die2.highlightSingle, die1.highlightDouble, die2.highlightDouble];
}
