namespace Kestrune.LocalServer.Features;

/// <summary>Cheats that let developers change a player's snakes and ladders. Tiers are counted from 1, tiles from 0.</summary>
public sealed partial class SnakesDesk
{
    private const string Cheat = "ZX";

    [Cheat(Cheat, 0)]
    private void PurgePlan(long player) => Purge(player);

    /// <summary>Rolls this number for the player, who gets the usual reply.</summary>
    [Cheat(Cheat, 1)]
    private void RollNumber(long player, int value) => RollNumbers(player, [value]);

    [Cheat(Cheat, 2)]
    private void RollNumberInside(long player, int value) =>
        Send(player, "Z9", Do(player, (goods, progress) => Rig(progress, [value], () => RollInside(goods, progress))));

    [Cheat(Cheat, 3)]
    private void SetTier(long player, int tier) =>
        Do(
            player,
            (_, progress) =>
            {
                SnakesRules.GoTo(progress, Math.Max(1, tier) - 1);
                progress.IsPaid = tier > plan.Tiers.Length;
                progress.IsWon = progress.IsInside = false;
            }
        );

    /// <summary>Takes the player into the exclusive stage with this number, counted from 1.</summary>
    [Cheat(Cheat, 4)]
    private void SetStage(long player, int stage) =>
        Do(
            player,
            (_, progress) =>
            {
                SnakesRules.Enter(progress);
                progress.Stage = Math.Max(1, stage) - 1;
            }
        );

    [Cheat(Cheat, 5)]
    private void SetRolls(long player, int count) =>
        Do(
            player,
            (goods, progress) =>
            {
                goods.Set(Roll, count);
                progress.IsWelcomed = true;
            }
        );

    [Cheat(Cheat, 6)]
    private void RollMania(long player, int[] values)
    {
        Do(player, (_, progress) => progress.Mania = plan.Mania.Threshold);
        RollNumbers(player, values);
    }

    [Cheat(Cheat, 7)]
    private void SetTile(long player, int tile) =>
        Do(player, (_, progress) => progress.Tile = Math.Clamp(tile, 0, plan.BoardAt(progress.Tier).Last));

    [Cheat(Cheat, 8)]
    private void SetStageTile(long player, int tile) =>
        Do(player, (_, progress) => progress.StageTile = Math.Clamp(tile, 0, plan.StageBoardAt(progress.Stage).Last));

    [Cheat(Cheat, 9)]
    private void SetMania(long player, int balance) =>
        Do(player, (_, progress) => progress.Mania = Math.Clamp(balance, 0, plan.Mania.Threshold));

    /// <summary>Sets how often the present tier can still open the exclusive stage.</summary>
    [Cheat(Cheat, 10)]
    private void SetDoors(long player, int left) =>
        Do(player, (_, progress) => progress.Doors = plan.Exclusive.Most - left);

    /// <summary>Sets how many of the present tier's boxes still hold something.</summary>
    [Cheat(Cheat, 11)]
    private void SetBoxes(long player, int left) =>
        Do(player, (_, progress) => progress.Boxes = plan.Boxes.Most - left);

    private void RollNumbers(long player, int[] values) =>
        Send(
            player,
            "Z5",
            Do(
                player,
                (goods, progress) =>
                    Rig(progress, [.. values.Select(value => Math.Clamp(value, 1, 6))], () => RollDice(goods, progress))
            )
        );

    /// <summary>Lets the dice of one roll show these numbers. If the roll is refused, the next one is left to chance again.</summary>
    private static object[] Rig(SnakesProgress progress, List<int> dice, Func<object[]> roll)
    {
        progress.NextDice = dice;
        var reply = roll();
        progress.NextDice = [];
        return reply;
    }
}
