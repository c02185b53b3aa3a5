namespace Kestrune.LocalServer.Features;

/// <summary>Base of a progress that games bring on: items lie on points of their boards, and who lands there has them.</summary>
public abstract record BoardItems : Bar
{
    /// <summary>The game he is in, or was in last.</summary>
    public long Game { get; set; }

    /// <summary>Points of its board on which an item still lies.</summary>
    public List<int> Marked { get; set; } = [];

    /// <summary>Won in that game.</summary>
    public int GameItems { get; set; }

    /// <summary>Puts items on the board of a new game; whoever comes back to one finds those that are left.</summary>
    public void LayOn(IEnumerable<int> points, long game)
    {
        if (Game != game)
            (Game, Marked, GameItems) = (game, [.. points], 0);
    }

    /// <param name="worth">What each point brings.</param>
    /// <returns>What the turn has brought.</returns>
    public int Collect(TurnPlayed turn, int worth)
    {
        var won = worth * Marked.RemoveAll(point => turn.Steps.Any(step => step.To == point));
        GameItems += won;
        return won;
    }
}
