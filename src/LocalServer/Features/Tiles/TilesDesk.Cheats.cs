/*
 * Lets developers overwrite single values of a player's tile matching, so that a rare state can be
 * reached without playing up to it. Each cheat has a number under one shared code and makes its
 * change inside Do, which hands it the player's goods and progress. Counts of goods go through
 * Set, while the two cheats for momentum share StartMomentum. Numbers are mostly clamped rather
 * than refused.
 */
using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>Cheats that let developers change a player's tile matching.</summary>
public sealed partial class TilesDesk
{
    private const string Cheat = "X9";

    [Cheat(Cheat, 0)]
    private void PurgePlan(long player) => Purge(player);

    [Cheat(Cheat, 1)]
    private void SetDraws(long player, int count) => Set(player, Draws, count);

    [Cheat(Cheat, 2)]
    private void SetHammers(long player, int count) => Set(player, Hammer, count);

    [Cheat(Cheat, 3)]
    private void SetTwins(long player, int count) => Set(player, Twin, count);

    [Cheat(Cheat, 4)]
    private void SetPlusOnes(long player, int count) => Set(player, PlusOne, count);

    [Cheat(Cheat, 5)]
    private void SetItems(long player, int items) => Do(player, (_, progress) => progress.Items = Math.Max(0, items));

    /// <summary>Sets the points in the booster bar, which stays at least one short of full.</summary>
    [Cheat(Cheat, 6)]
    private void SetPoints(long player, int points) =>
        Do(player, (_, progress) => progress.Points = Math.Clamp(points, 0, plan.Boosters.Points - 1));

    /// <summary>
    /// Stores the booster's index in the plan's goods. An unknown code gives -1, which becomes 0
    /// and so picks the first booster.
    /// </summary>
    [Cheat(Cheat, 7)]
    private void SetBooster(long player, string booster) =>
        Do(
            player,
            (_, progress) =>
                progress.Boosters = Math.Max(0, Array.FindIndex(plan.Boosters.Goods, good => good.Code == booster))
        );

    [Cheat(Cheat, 8)]
    private void SetStars(long player, int stars) => Do(player, (_, progress) => progress.Stars = Math.Max(0, stars));

    /// <summary>Puts tiles into the player's bar.</summary>
    /// <param name="bar">The tiles, whether the bar's last place is open, and the factor on stars.</param>
    [Cheat(Cheat, 9)]
    private void SetTiles(long player, CompositeParam bar) =>
        Do(
            player,
            (_, progress) =>
            {
                progress.IsWide = bar.GetBool(1);
                // Only fruits get into the bar; other kinds and unreadable texts are dropped.
                // Groups keep the order in which their first tile came, so C3, C5, C3, C3, I2
                // becomes C3, C3, C5 before the cut to the bar's places.
                var tiles = bar.GetComp(0).ToStringList().Select(Tile.Parse).Where(tile => tile.Kind == Tile.Fruit);
                // Equal tiles always lie side by side, and never three of them.
                progress.Bar =
                [
                    .. tiles
                        .GroupBy(tile => tile.Id)
                        .SelectMany(likes => likes.Take(2))
                        .Take(_rules.PlacesOf(progress)),
                ];
                return StartMomentum(progress, bar.GetInt(2));
            }
        );

    [Cheat(Cheat, 10)]
    private void SetMomentum(long player, int times) => Do(player, (_, progress) => StartMomentum(progress, times));

    /// <summary>Sets the player's tier, counted from 1.</summary>
    [Cheat(Cheat, 11)]
    private void SetTier(long player, int tier) =>
        Do(
            player,
            (_, progress) =>
            {
                // Tiers are stored from 0, so 1 becomes 0, and numbers beyond the plan lead to its
                // first or last tier.
                progress.Tier = Math.Clamp(tier, 1, plan.Tiers.Length) - 1;
                progress.Stars = 0;
                progress.IsWon = progress.IsPaid = false;
            }
        );

    /// <summary>
    /// A text with an unknown letter adds an empty tile.
    /// </summary>
    [Cheat(Cheat, 12)]
    private void SetNextTile(long player, string tile) =>
        Do(player, (_, progress) => progress.Pile.Add(Tile.Parse(tile)));

    [Cheat(Cheat, 13)]
    private void AlmostWinTier(long player) =>
        Do(player, (_, progress) => progress.Stars = plan.TierAt(progress.Tier).Stars - 1);

    [Cheat(Cheat, 14)]
    private void AlmostWinPlan(long player)
    {
        // The tier must come first, since setting it resets the stars to 0 and AlmostWinTier reads
        // the target of the present tier.
        SetTier(player, plan.Tiers.Length);
        AlmostWinTier(player);
    }

    private void Set(long player, string code, int count) =>
        Do(
            player,
            (goods, progress) =>
            {
                // Comes before the count is set, so that nothing it does to the goods can alter
                // that count.
                Prepare(goods, progress);
                goods.Set(code, count);
            }
        );

    /// <summary>
    /// Picks the last step that isn't above the given factor: with steps 1, 2, 3 and 5, a factor of
    /// 4 gives index 2. Index 0, also used when no step fits, means no momentum and clears the end
    /// time. Returns the index, not the factor.
    /// </summary>
    private int StartMomentum(TilesProgress progress, int times)
    {
        progress.Momentum = Math.Max(0, Array.FindLastIndex(plan.Momentum.Times, step => step <= times));
        progress.MomentumEnd = progress.Momentum > 0 ? Now.AddSeconds(plan.Momentum.Seconds).ToUnixTimeSeconds() : 0;
        return progress.Momentum;
    }
}
