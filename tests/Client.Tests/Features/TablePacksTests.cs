namespace Kestrune.Client.Tests.Features;

/// <summary>The album packs that a table shows as its prizes.</summary>
public sealed class TablePacksTests
{
    [Theory]
    [InlineData(new[] { 1, 2, 5, 3 }, new int[0], "2 3 5")]
    [InlineData(new[] { 1, 2, 5, 3 }, new[] { 4 }, "2 3 5 14")]
    [InlineData(new[] { 2 }, new int[0], "2")]
    public void Of_many_packs_the_best_are_seen_and_jokers_beside_them(int[] packs, int[] jokers, string seen) =>
        Assert.Equal(
            seen,
            string.Join(
                ' ',
                TablePacksView.ChoosePacks(new() { maxRarity = [.. packs], jokersMaxRarity = [.. jokers] })
            )
        );
}
