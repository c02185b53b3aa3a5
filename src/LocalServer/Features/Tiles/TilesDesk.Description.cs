/*
 * Turns a player's goods and progress into the answers that TilesDesk sends: arrays whose values
 * the client reads by position, so their order is part of the protocol. DescribePlan and
 * DescribeProgress answer whole commands, while the smaller methods also describe the bars after a
 * move. The texts and numbers come from TilesProgress, TilesPlan and TilesRules. Asking the rules
 * for the next tile shuffles a new pile when the old one is empty, so even a description can
 * change the progress.
 */
using Kestrune.Wire;

namespace Kestrune.LocalServer.Features;

/// <summary>Describes the bar and the tier for the client.</summary>
public sealed partial class TilesDesk
{
    private object[] DescribePlan(Belongings goods, TilesProgress progress) =>
        [
            Ok,
            progress.Plan.Id,
            StateOf(progress),
            SecondsUntil(progress.Plan.End),
            goods.Count(Draws),
            plan.Games.Draws,
            plan.Momentum.Times,
            Skin("tiles"),
        ];

    private object[] DescribeProgress(Belongings goods, TilesProgress progress)
    {
        // While the plan's prize waits, the client is still shown the last tier.
        var tier = progress.IsWon ? progress.Tier - 1 : progress.Tier;
        // Collecting the last tier has already subtracted its stars and raised Tier, so both are
        // undone for display. With 5 tiers, the last at 120 stars, a player who had 130 now has
        // Tier 5 and 10 stars, but is shown tier 5 of 5 with 130 of 120.
        var stars = plan.TierAt(tier).Stars;
        return
        [
            Ok,
            StateOf(progress),
            TierStateOf(progress),
            goods.Count(Good.Gems),
            goods.Count(Draws),
            DescribeBoosters(goods),
            tier + 1,
            Math.Max(tier + 1, plan.Tiers.Length),
            plan.Revive,
            QuillmarMessages.Group(progress.IsWon ? progress.Stars + stars : progress.Stars, stars),
            progress.Die,
            DescribeBar(progress),
            DescribeBoosterBar(progress),
            goods.List(plan.TierAt(tier).Prize),
            goods.List(plan.Prize),
            _rules.Next(progress).Describe(),
        ];
    }

    private static string StateOf(TilesProgress progress) =>
        progress.IsWon ? States.Complete
        : progress.IsPaid ? States.Again
        : States.InProgress;

    /// <summary>
    /// Surplus stars may already reach the next tier's goal while the plan's prize waits.
    /// CollectTier refuses until that prize is collected, so the tier isn't reported as complete
    /// before.
    /// </summary>
    private string TierStateOf(TilesProgress progress) =>
        !progress.IsWon && _rules.IsTierWon(progress) ? States.Complete : States.InProgress;

    private static CompositeParam DescribeBoosters(Belongings goods) =>
        new() { Params = [.. BoosterCodes.Select(code => QuillmarMessages.Group(code, (int)goods.Count(code)))] };

    /// <summary>
    /// A match can carry the stars past the goal, and the surplus is sent as it is, such as 130 of
    /// 120, until CollectTier subtracts the 120.
    /// </summary>
    private CompositeParam DescribeTierBar(TilesProgress progress) =>
        QuillmarMessages.Group(progress.Stars, plan.TierAt(progress.Tier).Stars);

    /// <summary>
    /// Boosters come in rotation: with 3 in the plan and 4 already brought, the next is the one at
    /// index 4 % 3 = 1.
    /// </summary>
    private CompositeParam DescribeBoosterBar(TilesProgress progress) =>
        QuillmarMessages.Group(progress.Points, plan.Boosters.Points, Good.List([_rules.NextBooster(progress)]));

    /// <summary>Describes the bar of tiles, and how it has changed.</summary>
    /// <param name="place">The place at which the bar has changed.</param>
    /// <param name="steps">The states through which the bar has gone, which the client animates.</param>
    private CompositeParam DescribeBar(TilesProgress progress, int place = 0, params Tile[][] steps) =>
        QuillmarMessages.Group(
            progress.Momentum,
            progress.MomentumEnd,
            DescribeTiles(progress.Bar),
            steps.Select(step => DescribeTiles(step)),
            place,
            _rules.IsFull(progress),
            progress.IsWide
        );

    /// <summary>
    /// Fills the list up to plan.Places, so 3 tiles in a bar of 7 places are followed by 4 empty
    /// ones. The locked last place is sent as empty too; IsWide tells the client whether it is
    /// open. More tiles than places would make Repeat throw.
    /// </summary>
    private CompositeParam DescribeTiles(IReadOnlyCollection<Tile> tiles) =>
        new()
        {
            Params =
            [
                .. tiles
                    .Concat(Enumerable.Repeat(new Tile(Tile.Empty, Quantity: 0), plan.Places - tiles.Count))
                    .Select(tile => tile.Describe()),
            ],
        };
}
