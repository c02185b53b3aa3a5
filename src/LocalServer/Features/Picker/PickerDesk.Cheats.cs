/*
 * Changes a player's stored picker state directly, through the same `Do` that the desk's answers
 * use. The plan numbers that some methods take are ignored. Nothing here sends the bar or hammer
 * messages that a game would.
 */
namespace Kestrune.LocalServer.Features;

/// <summary>Cheats that let developers change a player's picker. Some messages name a plan, but there is only one.</summary>
public sealed partial class PickerDesk
{
    private const string Cheat = "X5";

    [Cheat(Cheat, 0)]
    [HttpCheat(HttpCheat, "purgeUserPlan")]
    private void PurgePlan(long player) => Purge(player);

    /// <summary>
    /// The count is stored as given and pays nothing by itself; the next gem of that kind settles
    /// it. With 5 gems to a prize, 12 set here and one more found make 13: two prizes, 3 gems left.
    /// </summary>
    [Cheat(Cheat, 1)]
    [HttpCheat(HttpCheat, "setMiniJackpotItems", "pId", "mjTe", "quy")]
    private void SetGems(long player, int planId, int gem, int count) =>
        Do(player, (_, progress) => progress.Gems[gem] = count);

    [Cheat(Cheat, 2)]
    [HttpCheat(HttpCheat, "setPickersBalance", "pId", "quy")]
    private void SetHammers(long player, int planId, int count) =>
        Do(
            player,
            (goods, progress) =>
            {
                goods.Set(Hammer, count);
                progress.IsWelcomed = true;
            }
        );

    [Cheat(Cheat, 3)]
    [HttpCheat(HttpCheat, "fillupInGameItemsBar")]
    private void FillBar(long player) =>
        Do(
            player,
            (goods, progress) =>
            {
                goods.Give(new Good(Hammer, plan.Hammers));
                // Tops up to the next full bar: with a bar of 10, 23 items become 30, and 30
                // become 40. The hammers are given separately above.
                progress.Items += plan.Bar - progress.Items % plan.Bar;
            }
        );

    [Cheat(Cheat, 4)]
    private void SetTier(long player, int planId, int tier) =>
        Do(
            player,
            (_, progress) =>
            {
                // Tiers are counted from 1 here and from 0 in the progress. The tier must be set
                // before the boxes are laid from it; laying also clears `IsTierWon`.
                progress.Tier = Math.Clamp(tier, 1, plan.Tiers.Length) - 1;
                progress.Lay(plan.Tiers[progress.Tier], Chance);
                progress.IsPlanWon = progress.IsPlanPaid = false;
            }
        );

    /// <summary>Opens all boxes but the one with the jackpot.</summary>
    [Cheat(Cheat, 5)]
    [HttpCheat(HttpCheat, "almostCompleteTier")]
    private void AlmostCompleteTier(long player) =>
        Do(
            player,
            (_, progress) =>
                progress.Boxes = [
                    .. progress.Boxes.Select(box =>
                        box is { Code: Good.Marker, Id: PickerProgress.Jackpot } ? box : null
                    ),
                ]
        );
}
