/*
 * Checks that a RecyclingList makes few nodes, places them properly and keeps rows and keyboard
 * focus with their items. Make builds a 300 x 300 list with rows of 50, whose MakeRow collects
 * each created node in _made and whose Bind names a row after its index. Check relies on those
 * names to prove that a row in sight shows its own item. Tests call Reset to set the number of
 * items, then Show, Throw or Offset to move, and compare Shown with what should be visible.
 */
using SkiaSharp;

namespace Kestrune.Stage.Tests;

/// <summary>Tests long lists, which have nodes only for the rows in sight.</summary>
public sealed class RecyclingListTests : IDisposable
{
    private readonly Headless _stage = new();
    /// <summary>
    /// Holds the rows made by MakeRow, whether in use or not, so its count shows whether nodes are
    /// reused and Active tells which of them are in use.
    /// </summary>
    private readonly HashSet<Node> _made = [];
    private int _bound;

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Only_the_rows_in_sight_exist()
    {
        var list = Make();
        list.Reset(10_000);
        _stage.Run();
        // Six rows of 50 fill the view of 300, and one more is kept ready below them.
        Assert.Equal(Enumerable.Range(0, 7), list.Shown.Keys);
        Assert.Equal(10_000 * 50, list.Scroll.Content.Height);

        list.Scroll.Throw(4000);
        Assert.True(_stage.RunUntil(() => list.Scroll.Speed == 0));
        Check(list);
        // Thousands of units of scrolling may add at most two nodes to the first seven, so rows
        // must be reused.
        Assert.InRange(_made.Count, 7, 9);

        list.Show(9_999);
        Check(list);
        Assert.Equal(9_999, list.Shown.Keys.Last());
        Assert.Equal(300, list.Shown[9_999].WorldBounds.Bottom, 0.1f);
        Assert.InRange(_made.Count, 7, 9);
        Assert.Equal(_made.Count(r => r.Active), list.Shown.Count);
    }

    [Fact]
    public void It_reports_that_it_was_emptied()
    {
        var list = Make();
        list.Reset(3);
        var reports = 0;
        // The handler is added after the first Reset, so only the emptying is counted, and no
        // frame runs before the check: the report must come from within Reset.
        list.OnRowsChange.Add(() => reports++);
        list.Reset(0);
        Assert.Equal(1, reports);
        Assert.Empty(list.Shown);
    }

    [Fact]
    public void Binding_a_row_may_change_the_list()
    {
        var list = Make();
        // This is added behind the handler from Make, so the row has its name before the list is
        // changed. The inner Reset leaves only rows 0 and 1, which do not meet the condition, so
        // it does not repeat itself.
        list.Bind += (_, index) =>
        {
            if (index == 2)
                list.Reset(2);
        };
        list.Reset(50);
        _stage.Run();
        _stage.Run();
        Assert.Equal([0, 1], list.Shown.Keys);
        Assert.Equal(2, _made.Count(r => r.Active));
    }

    [Theory]
    [InlineData(null, 300)]
    [InlineData(0f, 50)]
    [InlineData(0.5f, 175)]
    public void It_jumps_to_a_row(float? place, float expectedBottom)
    {
        var list = Make();
        list.Reset(1000);
        list.Show(500, place);
        // The list starts at the top. Without a place, row 500 comes in just far enough to end at
        // the lower edge, 300. Place 0 puts its top at 0, so it ends at 50; place 0.5 leaves (300
        // - 50) / 2 = 125 above it, so it ends at 175.
        Assert.Equal(expectedBottom, list.Shown[500].WorldBounds.Bottom, 0.1f);
        Check(list);
    }

    [Fact]
    public void Rows_may_find_out_their_length_when_they_are_bound()
    {
        var found = Make();
        found.FitRows = true;
        found.Reset(1000);
        Check(found);
        Assert.Equal([30, 60, 90, 30], found.Shown.Values.Take(4).Select(r => r.Height));
        // Row 500 is 30 + 500 % 3 * 30 = 90 long, so row 501 begins at 90.
        found.Show(500, 0);
        Assert.Equal(0, found.Shown[500].WorldBounds.Top, 0.1f);
        Check(found);

        // Rows that come into sight at the top may be longer than expected, which must not push the others down.
        var seen = found.Shown[501].WorldBounds.Top;
        // This uncovers part of row 499, which is 60 long and not the 50 of RowLength. Row 501
        // must still move by exactly 30.
        found.Scroll.Offset -= 30;
        Assert.Equal(seen + 30, found.Shown[501].WorldBounds.Top, 0.1f);
        Check(found);
    }

    [Fact]
    public void Items_may_stand_side_by_side()
    {
        var list = Make();
        list.Columns = 4;
        list.Gap = 4;
        list.Reset(10);
        // Three gaps of 4 leave (300 - 12) / 4 = 72 for each column. Item 5 is the second in the
        // second row, so it starts at 72 + 4 across and 50 + 4 down.
        Assert.Equal(SKRect.Create(4 + 72, 54, 72, 50), list.Shown[5].WorldBounds);
        Assert.Equal(3 * 54 - 4, list.Scroll.Content.Height);
    }

    [Fact]
    public void Items_keep_their_rows_while_they_are_in_sight()
    {
        var list = Make();
        list.Reset(100);
        list.Show(50, 0);
        var before = list.Shown.ToDictionary();
        list.Reset(99, keepPlace: true);
        Assert.Equal(before, list.Shown.ToDictionary());

        var keyboard = _stage.Scene.System<Keyboard>();
        var button = before[53].Add<Button>();
        keyboard.Focus(button);
        // Row 53 stays in sight through both jumps: it is second from the top at first, then the
        // last full row, from 250 to 300. Its node, and so the focus, must not pass to another
        // item.
        list.Show(52, 0);
        list.Show(48, 0);
        Assert.Same(button, keyboard.Focused);
        // The keyboard goes from row to row in the order of the nodes.
        Assert.Equal(list.Shown.Values, list.Scroll.Content.Children.Where(row => row.Active));

        list.Show(90, 0);
        Assert.Null(keyboard.Focused);
    }

    [Fact]
    public void The_keyboard_follows_its_item_when_the_order_changes()
    {
        var names = new List<string> { "Ann", "Ben", "Cleo" };
        var list = Make();
        list.ItemAt = index => names[index];
        list.Reset(3);
        var keyboard = _stage.Scene.System<Keyboard>();
        var button = list.Shown[1].Add<Button>();
        keyboard.Focus(button);

        // The order becomes Dora, Cleo, Ben, Ann, so Ben goes from row 1 to row 2. ItemAt reads
        // the changed list by now, and the list still has to know which item the focused row had.
        names.Sort((one, other) => string.CompareOrdinal(other, one));
        names.Insert(0, "Dora");
        list.Reset(4, keepPlace: true);
        Assert.Equal((button, list.Shown[2]), (keyboard.Focused, button.Node));

        names.Remove("Ben");
        list.Reset(3, keepPlace: true);
        Assert.Null(keyboard.Focused);
    }

    [Fact]
    public void It_shrinks()
    {
        var list = Make();
        list.Reset(100);
        list.Show(99);
        list.Reset(3);
        _stage.Run();
        Assert.Equal([0, 1, 2], list.Shown.Keys);
        // Three rows need only 150 of the 300, so nothing is left to scroll and the offset must
        // fall back from the far end to 0.
        Assert.Equal(0, list.Scroll.Offset);
        list.Reset(0);
        Assert.Empty(list.Shown);
        Assert.DoesNotContain(_made, r => r.Active);
    }

    /// <summary>Asserts that rows lie below each other without gaps, each with its own item, and fill the view.</summary>
    private static void Check(RecyclingList list)
    {
        // The bounds are compared with 0 and 300, so this suits only a list at the top of the
        // scene with enough items to fill it. An empty list fails at rows[0].
        var rows = list.Shown.ToArray();
        for (var i = 0; i < rows.Length; i++)
        {
            Assert.Equal(rows[i].Key.ToString(), rows[i].Value.Name);
            if (i == 0)
                continue;
            Assert.Equal(rows[i - 1].Key + 1, rows[i].Key);
            Assert.Equal(rows[i - 1].Value.WorldBounds.Bottom, rows[i].Value.WorldBounds.Top, 0.1f);
        }
        Assert.True(rows[0].Value.WorldBounds.Top <= 0 && rows[^1].Value.WorldBounds.Bottom >= 299.9f);
    }

    private RecyclingList Make()
    {
        var list = new Node("list", _stage.Root).At(0, 0, 300, 300).Add<RecyclingList>();
        list.RowLength = 50;
        list.MakeRow = parent =>
        {
            var row = new Node("row", parent);
            row.Add<Row>();
            _made.Add(row);
            return row;
        };
        list.Bind = (row, index) =>
        {
            row.Name = $"{index}";
            _bound++;
        };
        return list;
    }

    private sealed class Row : Component, IMeasured
    {
        /// <summary>
        /// Heights go 30, 60, 90 and again 30 by index. The name is parsed, so a row must be bound
        /// before it is measured; the first name, "row", would throw.
        /// </summary>
        public SKSize Measure(float mostWidth) => new(mostWidth, 30 + int.Parse(Node.Name) % 3 * 30);
    }
}
