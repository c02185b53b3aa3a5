namespace Kestrune.LocalServer.Features;

/// <summary>
/// The base of a player's progress in features that lay items on the backgammon board. A checker that lands on an item's point
/// wins the item.
/// </summary>
public abstract record BoardItems : Bar
{
    /// <summary>The id of the latest game in which items were laid for the player.</summary>
    [OutlastsPlan]
    public long Game { get; set; }

    /// <summary>The points of the board on which an item still lies.</summary>
    [OutlastsPlan]
    public List<int> Marked { get; set; } = [];

    /// <summary>The total worth of the items that the player has won in the latest game.</summary>
    [OutlastsPlan]
    public int GameItems { get; set; }

    /// <summary>Lays items on the board of a new game; a player who comes back to a game finds those that are left.</summary>
    public void LayOn(IEnumerable<int> points, long game)
    {
        if (Game != game)
            (Game, Marked, GameItems) = (game, [.. points], 0);
    }

    /// <summary>Takes the items from the points on which the turn's checkers have landed.</summary>
    /// <param name="worth">What a single item is worth.</param>
    /// <returns>What the taken items are worth together.</returns>
    public int Collect(TurnPlayed turn, int worth)
    {
        var won = worth * Marked.RemoveAll(point => turn.Steps.Any(step => step.To == point));
        GameItems += won;
        return won;
    }
}
