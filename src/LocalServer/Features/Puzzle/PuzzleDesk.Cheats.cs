namespace Kestrune.LocalServer.Features;

/// <summary>Cheats that let developers change a player's picture puzzle.</summary>
public sealed partial class PuzzleDesk
{
    private const string Cheat = "BX";

    [Cheat(Cheat, 0)]
    private void PurgePlan(long player) => Purge(player);

    /// <summary>Sets the player's picture, counted from 1; after the last one the first follows again.</summary>
    [Cheat(Cheat, 1)]
    private void SetTier(long player, int tier) =>
        Do(
            player,
            (_, progress) =>
            {
                progress.Open.Clear();
                progress.Tier = Math.Max(1, tier) - 1;
            }
        );

    /// <summary>Uncovers all pieces of the picture but one.</summary>
    [Cheat(Cheat, 2)]
    private void AlmostWinTier(long player) =>
        Do(player, (_, progress) => progress.Open = [.. Enumerable.Range(0, plan.At(progress.Tier).Costs.Length - 1)]);

    [Cheat(Cheat, 3)]
    private void SetPieces(long player, int pieces) =>
        Do(
            player,
            (goods, progress) =>
            {
                Prepare(goods, progress);
                goods.Set(Pieces, pieces);
            }
        );
}
