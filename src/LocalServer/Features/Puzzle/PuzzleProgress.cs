using System.Text.Json.Serialization;

namespace Kestrune.LocalServer.Features;

/// <summary>How far a player has come in one plan of the picture puzzle.</summary>
public sealed record PuzzleProgress : GameGoodsProgress
{
    /// <summary>How many pictures the player has finished.</summary>
    public int Tier { get; set; }

    /// <summary>The uncovered pieces of the present picture, counted from 0.</summary>
    public List<int> Open { get; set; } = [];

    /// <summary>The checkers that still carry pieces, with points as white counts them.</summary>
    [OutlastsPlan]
    public List<PuzzlePlan.Mark> Marked { get; set; } = [];

    /// <summary>The checkers that have given their pieces in the turn that was followed last.</summary>
    [JsonIgnore]
    public List<PuzzlePlan.Mark> Collected { get; } = [];

    /// <summary>Puts pieces on the player's checkers when a game begins.</summary>
    public void LayOn(IEnumerable<PuzzlePlan.Mark> marks, Side side) =>
        Marked = [.. marks.Select(mark => mark with { Point = side.Point(mark.Point) })];

    /// <summary>
    /// Follows the player's moves; a checker gives its pieces when it leaves its point. Those of a checker that was hit stay on the
    /// point, for the player's next one that leaves it.
    /// </summary>
    /// <returns>How many checkers have given their pieces.</returns>
    public int Follow(IEnumerable<PlayedStep> steps)
    {
        foreach (var step in steps)
        {
            Collected.AddRange(Marked.Where(HasLeft));
            Marked.RemoveAll(HasLeft);

            bool HasLeft(PuzzlePlan.Mark mark) => mark.Point == step.From && mark.Checker >= step.Left;
        }
        return Collected.Count;
    }
}
