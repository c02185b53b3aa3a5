/*
 * Times two kinds of change to the same tree of labels: new heights for rows, and new texts for
 * cells. Build makes the tree and lets it settle before the clock starts, and Stopwatches.Median
 * then repeats one change together with the run of the stage that follows it. A counter of rounds
 * feeds each change, so that a round doesn't set the values that the one before has set.
 */
namespace Kestrune.Benchmarks;

/// <summary>Measures how long it takes to lay out a thousand nodes with texts, in rows in a column.</summary>
internal static class LayoutTimes
{
    private const int Rows = 50;
    private const int Columns = 20;

    /// <summary>The milliseconds for laying everything out anew after every second row has changed its height.</summary>
    public static double Rearranged()
    {
        using var stage = new Headless();
        var rows = Build(stage, out var labels);
        var round = 0;
        return Stopwatches.Median(() =>
        {
            round++;
            // In rounds 1 to 4 row 0 gets the heights 13, 14, 12 and 13, so each changed row
            // differs from its last round. Odd rows keep their height of 13.
            for (var i = 0; i < Rows; i += 2)
                rows[i].SizeDelta = new SKSize(1200, 12 + (round + i) % 3);
            rows[0].RequestLayout();
            stage.Run();
            foreach (var label in labels)
                _ = label.Node.ToWorld;
        });
    }

    public static double Rewritten()
    {
        using var stage = new Headless();
        Build(stage, out var labels);
        var round = 0;
        return Stopwatches.Median(
            () =>
            {
                round++;
                // Label 5 reads 6 in the first round and 7 in the second, so no label keeps its
                // text.
                for (var i = 0; i < labels.Count; i++)
                    labels[i].Text = $"{round + i}";
                stage.Run();
                foreach (var label in labels)
                    _ = label.Layout.Size;
            },
            100
        );
    }

    /// <summary>
    /// Gives 50 rows of 20 cells, a thousand labels in all, listed row by row. The cells are 60
    /// apart, which fills the row's width of 1200.
    /// </summary>
    private static List<Node> Build(Headless stage, out List<Label> labels)
    {
        var column = new Node("column", stage.Root).Stretch();
        column.Add(new StackLayout { Vertical = true, Gap = 1 });
        var rows = new List<Node>();
        labels = [];
        for (var i = 0; i < Rows; i++)
        {
            var row = new Node("row", column) { SizeDelta = new SKSize(1200, 13) };
            rows.Add(row);
            for (var k = 0; k < Columns; k++)
            {
                var cell = new Node("cell", row).At(k * 60, 0, 58, 12);
                labels.Add(cell.Add(new Label { Text = $"{i * k}", FontSize = 11 }));
            }
        }
        stage.Run(0.1);
        return rows;
    }
}
