/*
 * Checks which packs TablePacksView picks from a table's configuration, by calling ChoosePacks
 * directly, and then, in a gallery exhibit, that a repeated configuration event doesn't push out
 * the prizes shown in the same row.
 */
using Kestrune.Gallery;

namespace Kestrune.Client.Tests.Features;

/// <summary>The album packs that a table shows as its prizes.</summary>
public sealed class TablePacksTests
{
    /// <summary>
    /// Of 1, 2, 5 and 3 the lowest is dropped and the rest is sorted, which leaves "2 3 5". A joker
    /// takes none of these three places: its 4 comes after them as 14.
    /// </summary>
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

    /// <summary>After each game, the server tells again what games at the tables bring.</summary>
    [Fact]
    public void Packs_that_are_told_again_take_no_room_from_what_is_beside_them() =>
        Exhibit
            .Find(nameof(Gallery.Features.FeaturesOnTables))!
            .Look(stage =>
            {
                var row = stage.Root.Find<TablePacksView>()!.Node.Parent!;
                var before = Seen();
                // Without this, two empty lists would be equal below and the test would prove
                // nothing.
                Assert.Equal(3, before.Count);
                Bg.C.album.onTableConfigsChanged.Raise();
                Assert.Equal(before, Seen());

                List<string> Seen() =>
                    [
                        .. row.FindAll<CashInfoCompetitorQuestTableView>()
                            .Where(view => view.isShown)
                            .Select(view => view.Node.Name),
                    ];
            });
}
