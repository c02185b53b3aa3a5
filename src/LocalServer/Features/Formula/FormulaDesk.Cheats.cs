namespace Kestrune.LocalServer.Features;

/// <summary>Cheats that let developers change a player's formula.</summary>
public sealed partial class FormulaDesk
{
    private const string Cheat = "TX";

    [Cheat(Cheat, 0)]
    private void PurgePlan(long player) => Purge(player);

    /// <summary>Moves the player to the code with this number, counted from 1.</summary>
    [Cheat(Cheat, 1)]
    private void SetTier(long player, int tier) =>
        Do(
            player,
            (_, progress) =>
            {
                progress.Tier = Math.Max(1, tier) - 1;
                _rules.Hide(progress);
            }
        );

    [Cheat(Cheat, 2)]
    private void SetGuesses(long player, int count) =>
        Do(
            player,
            (goods, progress) =>
            {
                goods.Set(Guesses, count);
                progress.IsWelcomed = true;
            }
        );

    /// <summary>Sets how many misses are in the bar, which stays at least one short of full.</summary>
    [Cheat(Cheat, 3)]
    private void SetMisses(long player, int count) =>
        Do(player, (_, progress) => progress.Misses = Math.Clamp(count, 0, plan.Misses.Cap - 1));

    /// <summary>Finds all orbs of the code but the last.</summary>
    [Cheat(Cheat, 4)]
    private void AlmostBreakCode(long player) =>
        Do(
            player,
            (goods, progress) =>
            {
                Prepare(goods, progress);
                for (var place = 0; place < progress.Row.Count; place++)
                    progress.Row[place] =
                        place < progress.Row.Count - 1 ? new(progress.Bank.IndexOf(progress.Code[place]), true) : new();
                return progress.Gifts.RemoveAll(gift => progress.Row[gift.Place].IsRight);
            }
        );

    [Cheat(Cheat, 5)]
    private void SetEssence(long player, int count) => Do(player, (goods, _) => goods.Set(Essence, count));

    [Cheat(Cheat, 6)]
    private void TellCode(long player) =>
        Send(
            player,
            Cheat,
            Ok,
            Do(
                player,
                (goods, progress) =>
                {
                    Prepare(goods, progress);
                    return progress.Code.ToArray();
                }
            )
        );
}
