namespace Kestrune.LocalServer.Features;

/// <summary>Cheats that let developers change a player's bingo.</summary>
public sealed partial class BingoDesk
{
    private const string Cheat = "XH";

    [Cheat(Cheat, 0)]
    [HttpCheat(HttpCheat, "purgeUserPlan")]
    private void PurgePlan(long player) => Purge(player);

    [Cheat(Cheat, 1)]
    [HttpCheat(HttpCheat, "setBingoInventoryBooster", "gTe", "id", "quy")]
    private void SetInventory(long player, string type, int id, int count) =>
        Do(
            player,
            (goods, _) =>
            {
                goods.Take(type, goods.Count(type, id), id);
                goods.Give(new Good(type, Math.Max(0, count), id));
            }
        );

    /// <summary>Draws the given balls, which cost the player nothing, and sends the reply that follows any draw.</summary>
    [Cheat(Cheat, 2)]
    private void DrawBalls(long player, int[] balls) => Send(player, "H3", DrawFreely(player, balls));

    private object[] DrawFreely(long player, int[] balls) =>
        Do(
            player,
            (goods, progress) =>
            {
                Welcome(goods, progress);
                return Draw(goods, progress, [.. balls.Distinct()]);
            }
        );

    /// <summary>Lays a bomb on a tile. A marked tile gets none, since no ball could reach the bomb there.</summary>
    [Cheat(Cheat, 3)]
    private void LayBomb(long player, int card, int kind, int tile) =>
        Do(
            player,
            (goods, progress) =>
            {
                Welcome(goods, progress);
                if (!FindCard(progress, card, tile).Marked.Contains(tile))
                    _rules.LayBomb(progress, card, kind, tile, Now);
            }
        );

    /// <summary>Draws the ball with the number of a bomb's tile.</summary>
    [Cheat(Cheat, 4)]
    private void TriggerBomb(long player, int card, int tile) =>
        DrawBalls(player, [Do(player, (_, progress) => FindCard(progress, card, tile).Numbers[tile])]);

    /// <summary>Finds the card on which a cheat changes a tile. If the card has no such tile, the cheat is refused.</summary>
    private static BingoCard FindCard(BingoProgress progress, int card, int tile) =>
        tile >= 0 && tile < progress.Cards[card].Numbers.Length
            ? progress.Cards[card]
            : throw new FormatException($"Card {card} has no tile {tile}.");

    [Cheat(Cheat, 5)]
    [HttpCheat(HttpCheat, "setDuplicationBarPoints", "pts")]
    private void SetBarPoints(long player, int points) =>
        Do(player, (_, progress) => progress.Points = Math.Clamp(points, 0, plan.Bar.Threshold - 1));

    [Cheat(Cheat, 6)]
    [HttpCheat(HttpCheat, "resetDuplicationBar")]
    private void ResetBar(long player) => Do(player, (_, progress) => progress.Points = progress.BarTurns = 0);

    [Cheat(Cheat, 7)]
    [HttpCheat(HttpCheat, "resetFTUE")]
    private void ResetGuide(long player) => Do(player, (_, progress) => progress.IsGuided = false);

    [Cheat(Cheat, 8)]
    [HttpCheat(HttpCheat, "setDuplicationBarBooster", "gTe", "id")]
    private void SetBarBooster(long player, string type, int id)
    {
        var turn = Array.FindIndex(plan.Bar.Boosters, booster => (booster.Code, booster.Id) == (type, id));
        if (turn >= 0)
            Do(player, (_, progress) => progress.BarTurns = turn);
    }

    /// <summary>Marks all tiles of the given cards (counted from 0), so that the player can collect them.</summary>
    [Cheat(Cheat, 9)]
    [HttpCheat(HttpCheat, "completeTiers", "trIdxs")]
    private void FillCards(long player, int[] cards) =>
        Do(
            player,
            (goods, progress) =>
            {
                Welcome(goods, progress);
                foreach (var card in cards.Where(card => card >= 0 && card < progress.Cards.Count))
                    progress.Cards[card].Marked.UnionWith(Enumerable.Range(0, progress.Cards[card].Numbers.Length));
            }
        );
}
