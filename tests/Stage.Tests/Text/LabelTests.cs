/*
 * Places labels on a headless stage of 1280 by 720 and checks how text and node fit each other.
 * Without a size the node follows its text; with a size, or in a row that is too short, the text
 * gives way by shrinking or by a shorter way to write large sums. Row tests need a Run before
 * their checks, so that the StackLayout has shared out the room.
 */
using SkiaSharp;

namespace Kestrune.Stage.Tests;

/// <summary>Tests labels: their size, their shrinking type, and numbers that count.</summary>
public sealed class LabelTests : IDisposable
{
    private readonly Headless _stage = new();

    public void Dispose() => _stage.Dispose();

    [Theory]
    [InlineData(0, 0)]
    [InlineData(0.5f, 1)]
    [InlineData(1, 0.5f)]
    public void A_label_without_a_size_takes_that_of_its_text_and_stays_at_its_anchor(float x, float y)
    {
        var anchor = new SKPoint(x, y);
        var node = new Node("label", _stage.Root) { AnchorMin = anchor, AnchorMax = anchor };
        var label = node.Add<Label>();
        foreach (var text in (string[])["Kostas", "Kostas doubles"])
        {
            label.Text = text;
            Assert.Equal(label.Layout.Size, node.Size);
            var place = node.WorldBounds;
            // The point of the label at the anchor's fraction must stay on the same point of the
            // stage. For x = 0.5 that is 640, so a longer text grows to both sides alike.
            Assert.Equal(1280 * x, place.Left + place.Width * x, 0.01f);
            Assert.Equal(720 * y, place.Top + place.Height * y, 0.01f);
        }

        // Once the node has been given a size, a new text no longer changes it.
        node.At(10, 10, 300, 50);
        label.Text = "Ines";
        Assert.Equal(new SKSize(300, 50), node.Size);
    }

    [Theory]
    [InlineData(150, 26)]
    [InlineData(120, 17)]
    public void Where_a_row_is_too_short_its_sum_shrinks(float width, float leastSize)
    {
        var row = new Node("row", _stage.Root).At(0, 0, width, 44);
        row.Add<StackLayout>();
        new Node("coin", row).At(0, 0, 28, 28);
        var sum = new Node("sum", row).Add<Label>();
        (sum.TextStyle, sum.Text) = (new TextStyle { Size = 26, MinSize = 14 }, "1,050,000");
        _stage.Run(0.1);
        // Beside the coin of 28 at most 122 or 92 units are left. In the narrow row the type must
        // have shrunk to 25 or less, while the wider one may keep its full 26.
        Assert.InRange(sum.Layout.FontSize, leastSize, width < 150 ? 25 : 26);
        Assert.InRange(sum.Node.WorldBounds.Right, 0, width + 0.1f);
        Assert.InRange(sum.Layout.Size.Width, 1, sum.Node.Width + 0.1f);
    }

    [Theory]
    [InlineData("12,500,000", 140, "12,500,000")]
    [InlineData("12,500,000", 60, "12.5M")]
    [InlineData("+1,234,567,890 coins", 110, "+1.2B coins")]
    [InlineData("999,999", 30, "999,999")]
    public void A_sum_of_millions_is_written_short_where_its_digits_could_not_be_read(
        string sum,
        float width,
        string shown
    )
    {
        var row = new Node("row", _stage.Root).At(0, 0, width, 44);
        row.Add<StackLayout>();
        var label = new Node("sum", row).Add<Label>();
        (label.TextStyle, label.Text) = (new TextStyle { Size = 22, MinSize = 12 }, sum);
        _stage.Run(0.1);
        // Only the layout is shortened, and Text keeps the full sum. 999,999 stays as it is even
        // at a width of 30, since it is below a million.
        Assert.Equal((sum, shown), (label.Text, label.Layout.Text));
    }

    [Fact]
    public void What_hangs_over_the_node_is_drawn_and_a_still_label_asks_for_no_frames()
    {
        // The node reaches from -500 to 0, wholly left of the stage, so a visible pixel can only
        // come from letters that hang over its right edge.
        var label = new Node("label", _stage.Root).At(-500, 100, 500, 40).Add<Label>();
        label.Align = TextAlign.Left;
        label.Text = new string('M', 40);
        _stage.Run();
        using var image = _stage.Draw();
        _stage.Run();

        Assert.Contains(image.PeekPixels().GetPixelSpan<uint>().ToArray(), p => p != 0);
        Assert.Null(_stage.Scene.NextFrameIn);
    }
}
