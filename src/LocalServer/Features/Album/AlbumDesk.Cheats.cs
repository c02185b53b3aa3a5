namespace Kestrune.LocalServer.Features;

/// <summary>
/// Cheats that let developers change a player's album. An album's id in a message has no effect, since only one album can be
/// filled at a time.
/// </summary>
public sealed partial class AlbumDesk
{
    /// <summary>The message code of the cheats for the album. A few cheats for other things share it.</summary>
    internal const string Cheat = "X2";

    /// <summary>The most packs that can be given at once, since some of them are stored one by one.</summary>
    private const int MostPacks = 10_000;

    [Cheat(Cheat, 0)]
    private void FillAlbum(long player) => Fill(player, _ => true);

    /// <summary>Fills the album except for the last card of each set.</summary>
    [Cheat(Cheat, 1)]
    private void NearlyFillAlbum(long player) => Fill(player, _ => true, missing: plan.Sets.Length);

    [Cheat(Cheat, 2)]
    private void ClearAlbum(long player) => Empty(player, _ => true);

    [Cheat(Cheat, 3)]
    private void FillSet(long player, int albumId, int setId) => Fill(player, set => set == setId - 1);

    [Cheat(Cheat, 4)]
    private void NearlyFillSet(long player, int albumId, int setId) =>
        Fill(player, set => set == setId - 1, missing: 1);

    [Cheat(Cheat, 5)]
    private void ClearSet(long player, int albumId, int setId) => Empty(player, set => set == setId - 1);

    /// <param name="cards">How many cards each pack has, but never fewer than is usual for the rarity.</param>
    [Cheat(Cheat, 6)]
    private void GivePacks(long player, int albumId, int count, int rarity, int cards)
    {
        (rarity, count) = (Math.Clamp(rarity, 1, Rarities), Math.Clamp(count, 0, MostPacks));
        Give(player, rarity, count);
        var more = cards - plan.Packs[rarity - 1].Cards;
        if (more > 0)
            Do(
                player,
                (_, progress) => progress.BetterPacks.AddRange(Enumerable.Repeat(new AlbumPack(rarity, more), count))
            );
    }

    [Cheat(Cheat, 7)]
    private void ClearPacks(long player) =>
        Do(
            player,
            (goods, progress) =>
            {
                for (var rarity = 1; rarity <= Rarities; rarity++)
                    goods.Take(Good.Pack, goods.Count(Good.Pack, rarity), rarity);
                progress.BetterPacks.Clear();
            }
        );

    [Cheat(Cheat, 8)]
    private void GiveStars(long player, int albumId, int stars) =>
        Do(player, (_, progress) => progress.Stars = Math.Max(0, progress.Stars + stars));

    [Cheat(Cheat, 13)]
    private void GiveJokers(long player, int rarity, int count) =>
        Give(player, JokerPacks + Math.Clamp(rarity, FirstJoker, Rarities), Math.Clamp(count, 0, MostPacks));

    [Cheat(Cheat, 14)]
    private void PurgePlan(long player) => Purge(player);

    private void Give(long player, int pack, int count) =>
        Do(player, (goods, _) => goods.Give(new Good(Good.Pack, count, pack)));

    /// <summary>Gives the player the missing cards of some sets.</summary>
    /// <param name="missing">How many of these sets are left without their last card.</param>
    private void Fill(long player, Func<int, bool> isMeant, int missing = 0) =>
        Do(
            player,
            (_, progress) =>
            {
                var sets = Enumerable.Range(0, plan.Sets.Length).Where(isMeant).ToList();
                foreach (var card in sets.SelectMany(_rules.CardsOf))
                    progress.Cards[card] = Math.Max(1, progress.Cards.GetValueOrDefault(card));
                foreach (var set in sets.Take(missing))
                {
                    progress.Cards.Remove(_rules.CardsOf(set).Last());
                    progress.PaidSets.Remove(set);
                    progress.IsPaid = false;
                }
            }
        );

    private void Empty(long player, Func<int, bool> isMeant) =>
        Do(
            player,
            (_, progress) =>
            {
                foreach (var card in Enumerable.Range(0, plan.Sets.Length).Where(isMeant).SelectMany(_rules.CardsOf))
                    progress.Cards.Remove(card);
                progress.PaidSets.RemoveWhere(set => isMeant(set));
                progress.IsPaid = false;
            }
        );
}
