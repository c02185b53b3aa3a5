/*
 * Each cheat hands Change a function that returns the piggy bank to keep, new or refilled, and
 * Change reads and stores it in one transaction.
 */
namespace Kestrune.LocalServer.Features;

/// <summary>Cheats that let developers change a player's piggy bank.</summary>
public sealed partial class PiggyDesk
{
    private const string Cheat = "X6";

    [Cheat(Cheat, 0)]
    private void Purge(long player) => Change(player, (work, piggy) => Begin(work, player, piggy.Id + 1, tier: 0));

    /// <summary>
    /// Counts tiers from 1, while storage counts from 0: with three tiers, 5 is clamped to 3 and
    /// stored as 2.
    /// </summary>
    [Cheat(Cheat, 1)]
    private void SetTier(long player, int tier) =>
        Change(player, (work, piggy) => Begin(work, player, piggy.Id + 1, Math.Clamp(tier, 1, _plan.Tiers.Length) - 1));

    /// <summary>Sets how full the piggy bank is, in percent.</summary>
    [Cheat(Cheat, 2)]
    private void Fill(long player, int rate) =>
        Change(
            player,
            (_, piggy) =>
            {
                var cap = CapOf(piggy);
                // Integer division rounds down: 33 percent of a cap of 250 gives 82.
                piggy.Coins = Math.Min(cap, cap * rate / 100);
                return piggy;
            }
        );

    private void Change(long player, Func<Transaction, PiggyBank, PiggyBank> change) =>
        Store.Do(work =>
        {
            var piggy = change(work, Read(work, player));
            work.Write(Kind, player, piggy);
            return piggy;
        });
}
