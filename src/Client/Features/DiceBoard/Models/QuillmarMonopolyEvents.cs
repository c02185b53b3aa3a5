namespace Kestrune.Client.Features.DiceBoard;

/// <summary>An event that is reported for statistics, with its name and number.</summary>
public sealed record QuillmarEvent(string Name, int Id);

/// <summary>The dice board's events that are reported for statistics.</summary>
public static class QuillmarMonopolyEvents
{
    public static QuillmarEvent EnterMonopoly { get; } = new("monopolyLoungeOpen", 708);

    public static QuillmarEvent ExitMonopoly { get; } = new("ExitMonopoly", 709);

    public static QuillmarEvent MonopolyInsufficentDice { get; } = new("MonopolyInsufficentDice", 1270);

    public static QuillmarEvent MonopolyEnterPrison { get; } = new("MonopolyEnterPrison", 1271);

    public static QuillmarEvent MonopolyExitPrison { get; } = new("MonopolyExitPrison", 1272);

    public static QuillmarEvent MonopolyDoubleTile_2x { get; } = new("MonopolyDoubleTile_2x", 1273);
}
