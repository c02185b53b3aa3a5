namespace Kestrune.Client.Game;

/// <summary>
/// The whole way of one checker in the suggested moves. StartIndex counts the checkers that leave the same first point before
/// this one, endIndex those that reach the same last point before it.
/// </summary>
public record MoveHintPath(IReadOnlyList<int> pathIndices, int startIndex, int endIndex)
{
    public int From => pathIndices[0];

    public int To => pathIndices[^1];

    /// <summary>Joins the steps of each checker into its whole way.</summary>
    public static List<MoveHintPath> Resolve(IEnumerable<MoveHintData> steps)
    {
        var left = steps.ToList();
        var paths = new List<MoveHintPath>();
        while (left.Count > 0)
        {
            List<int> points = [left[0].fromIndex, left[0].toIndex];
            left.RemoveAt(0);
            for (var i = 0; i < left.Count; i++)
            {
                if (left[i].fromIndex != points[^1])
                    continue;
                points.Add(left[i].toIndex);
                left.RemoveAt(i--);
            }
            // Several checkers may leave the same stack, or come to the same one.
            paths.Add(
                new MoveHintPath(points, paths.Count(p => p.From == points[0]), paths.Count(p => p.To == points[^1]))
            );
        }
        return paths;
    }
}
