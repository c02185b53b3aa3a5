namespace Kestrune.LocalServer.Features;

/// <summary>How a player stands in one plan of the picture puzzle.</summary>
public sealed record PuzzleProgress
{
    public bool IsWelcomed { get; set; }

    /// <summary>Pictures that he has finished.</summary>
    public int Tier { get; set; }

    /// <summary>Pieces of the present one that are open.</summary>
    public List<int> Open { get; set; } = [];

    /// <summary>The game he is in, or was in last.</summary>
    public long Game { get; set; }

    /// <summary>Its checkers that still carry pieces, with points as white counts them.</summary>
    public List<PuzzlePlan.Mark> Marked { get; set; } = [];

    /// <summary>How many checkers of his stand on each point.</summary>
    public int[] Checkers { get; set; } = [];

    /// <summary>Pieces that the game has brought; he gets them at its end.</summary>
    public int Owed { get; set; }

    /// <summary>Puts pieces on checkers of a game that begins; whoever comes back to one finds those that are left.</summary>
    public void LayOn(IEnumerable<PuzzlePlan.Mark> marks, long game, Side side)
    {
        if (Game == game)
            return;
        Game = game;
        Marked = [.. marks.Select(mark => mark with { Point = side.Point(mark.Point) })];
        Checkers = new int[LocalServer.Checkers.Bar + 1];
        for (var point = 1; point < LocalServer.Checkers.Bar; point++)
            Checkers[side.Point(point)] = Board.Start.Own[point];
    }

    /// <summary>A checker gives its pieces when it leaves its point.</summary>
    /// <returns>Those that have.</returns>
    public List<PuzzlePlan.Mark> Follow(IEnumerable<PlayedStep> steps)
    {
        var collected = new List<PuzzlePlan.Mark>();
        foreach (var step in steps)
        {
            if (step.From is { } from)
            {
                // One that was hit meanwhile isn't missed: it was alone, and carried nothing.
                Checkers[from] = Math.Max(0, Checkers[from] - 1);
                collected.AddRange(Marked.Where(HasLeft));
                Marked.RemoveAll(HasLeft);
            }
            if (step.To is { } to)
                Checkers[to]++;

            bool HasLeft(PuzzlePlan.Mark mark) => mark.Point == step.From && mark.Checker >= Checkers[mark.Point];
        }
        return collected;
    }
}
