/*
 * Builds a row of five slots, "a" to "e", each with a hidden content node, and asks
 * SwappingContainer to show some of them. Want and SwappingContainer.Set say which contents are
 * wanted, the container decides which of these are active, and Shown reads the active ones back as
 * a string of slot names.
 */
using SkiaSharp;

namespace Kestrune.Client.Tests.Features;

/// <summary>A row that shows its contents in turns when they don't all fit.</summary>
public sealed class SwappingContainerTests : IDisposable
{
    private readonly ClientStage _client = new();
    private readonly Node[] _slots;

    public SwappingContainerTests()
    {
        var row = new Node("row", Bg.V.floatLayer);
        row.Add(new SwappingContainer { limit = 2 });
        _slots = [.. "abcde".Select(name => new Node($"{name}", row))];
        foreach (var slot in _slots)
            new Node("content", slot).Active = false;
    }

    private string Shown => string.Concat(_slots.Where(slot => slot.Children[0].Active).Select(slot => slot.Name));

    public void Dispose()
    {
        _client.Dispose();
        // Checked after the client is disposed, so that problems during its end count as well.
        Assert.Empty(_client.Problems);
    }

    [Fact]
    public void What_has_no_room_takes_turns()
    {
        Want("bd");
        _client.Run(6);
        Assert.Equal("bd", Shown);

        Want("ace");
        Assert.Equal("ab", Shown);
        // The turns change about every 5 seconds. The extra half second keeps this check and the
        // later ones, at 10.5 and 15.5, away from the moments of change.
        _client.Run(5.5);
        Assert.Equal("cd", Shown);
        _client.Run(5);
        Assert.Equal("e", Shown);
        _client.Run(5);
        Assert.Equal("ab", Shown);
    }

    [Fact]
    public void What_leaves_makes_room_for_the_next()
    {
        Want("abcde");
        SwappingContainer.Set(_slots[0], _slots[0].Children[0], isWanted: false);
        Assert.Equal("bc", Shown);
    }

    [Fact]
    public void Wide_ones_share_a_row_with_fewer()
    {
        var row = _slots[0].Parent!;
        row.Get<SwappingContainer>()!.limit = 3;
        row.Add(new StackLayout { Gap = 10 });
        row.Size = new SKSize(100, 20);
        foreach (var (slot, width) in _slots.Zip([50f, 40, 10, 30, 30]))
            slot.Size = new SKSize(width, 20);
        // With the gaps of 10, a and b need 50+10+40 = 100 and just fit, though three would be
        // allowed. Then c, d and e need 10+10+30+10+30 = 90.
        Want("abcde");
        Assert.Equal("ab", Shown);
        _client.Run(5.5);
        Assert.Equal("cde", Shown);
        _client.Run(5);
        Assert.Equal("ab", Shown);
    }

    private void Want(string names)
    {
        // Names that are missing here are left as they were, so "ace" after "bd" makes all five
        // wanted.
        foreach (var slot in _slots.Where(slot => names.Contains(slot.Name)))
            SwappingContainer.Set(slot, slot.Children[0], isWanted: true);
    }
}
