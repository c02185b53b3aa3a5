using System.Text;
using Topten.RichTextKit;

namespace Kestrune.Stage;

/// <summary>
/// Finds the places of the pieces of a line. The line breaker tears a right-to-left phrase apart at its numbers when the text
/// around it is read from left to right; here, the numbers stay in the phrase.
/// </summary>
internal static class VisualOrder
{
    public static IEnumerable<(FontRun Run, float Left)> Arrange(Topten.RichTextKit.TextLine line)
    {
        var runs = line.Runs;
        if (runs.All(r => r.Direction == Topten.RichTextKit.TextDirection.LTR) || runs[0].XCoord > runs[^1].XCoord)
            return runs.Select(r => (r, r.XCoord));
        var order = runs.ToArray();
        var levels = new int[order.Length];
        for (var i = 0; i < levels.Length; i++)
            levels[i] = LevelOf(order[i], i > 0 ? levels[i - 1] : 0);
        for (var level = 2; level > 0; level--)
            ReverseFrom(level, order, levels);
        var left = 0f;
        return order.Select(run => (run, (left += run.Width) - run.Width)).ToArray();
    }

    /// <summary>
    /// The nesting level of a piece: 0 when it follows the line's direction, 1 when it runs against it, 2 for a number within
    /// such a phrase.
    /// </summary>
    private static int LevelOf(FontRun run, int before)
    {
        if (run.RunKind != FontRunKind.Normal)
            return 0;
        if (run.Direction == Topten.RichTextKit.TextDirection.RTL)
            return 1;
        return before > 0 && Rune.IsDigit(new Rune(run.CodePoints[0])) ? 2 : 0;
    }

    private static void ReverseFrom(int level, FontRun[] runs, int[] levels)
    {
        for (var start = 0; start < runs.Length; start++)
        {
            var end = start;
            while (end < runs.Length && levels[end] >= level)
                end++;
            Array.Reverse(runs, start, end - start);
            Array.Reverse(levels, start, end - start);
            start = end;
        }
    }
}
