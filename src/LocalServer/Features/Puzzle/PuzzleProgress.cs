namespace Kestrune.LocalServer.Features;

/// <summary>How far a player has come in one plan of the picture puzzle.</summary>
public sealed record PuzzleProgress : PlanProgress
{
    public bool IsWelcomed { get; set; }

    /// <summary>How many pictures the player has finished.</summary>
    public int Tier { get; set; }

    /// <summary>The uncovered pieces of the present picture, counted from 0.</summary>
    public List<int> Open { get; set; } = [];

    /// <summary>The id of the latest game in which the player's checkers carried pieces.</summary>
    [OutlastsPlan]
    public long Game { get; set; }

    /// <summary>The checkers that still carry pieces, with points as white counts them.</summary>
    [OutlastsPlan]
    public List<PuzzlePlan.Mark> Marked { get; set; } = [];

    /// <summary>The pieces that the present game has brought so far. The player gets them after the game.</summary>
    [OutlastsPlan]
    public int Owed { get; set; }

    /// <summary>Puts pieces on the player's checkers when a game begins; in a game that goes on, it changes nothing.</summary>
    public void LayOn(IEnumerable<PuzzlePlan.Mark> marks, long game, Side side)
    {
        if (Game == game)
            return;
        Game = game;
        Marked = [.. marks.Select(mark => mark with { Point = side.Point(mark.Point) })];
    }

    /// <summary>
    /// Follows the player's moves; a checker gives its pieces when it leaves its point. Those of a checker that was hit stay on the
    /// point, for the player's next one that leaves it.
    /// </summary>
    /// <returns>The checkers that have given their pieces.</returns>
    public List<PuzzlePlan.Mark> Follow(IEnumerable<PlayedStep> steps)
    {
        var collected = new List<PuzzlePlan.Mark>();
        foreach (var step in steps)
        {
            collected.AddRange(Marked.Where(HasLeft));
            Marked.RemoveAll(HasLeft);

            bool HasLeft(PuzzlePlan.Mark mark) => mark.Point == step.From && mark.Checker >= step.Left;
        }
        return collected;
    }
}
