namespace Kestrune.LocalServer.Features;

/// <summary>Cheats that let developers change a player's dice board.</summary>
public sealed partial class DiceBoardDesk
{
    private const string Cheat = "X8";
    private const int Percent = 100;

    /// <summary>More points would keep the server busy at the plan's end, when it opens all chests that they pay for.</summary>
    private const int MostPoints = 100_000;

    [Cheat(Cheat, 0)]
    [HttpCheat(HttpCheat, "setRollsBalance", "rBl")]
    private void SetRolls(long player, int count) =>
        Do(
            player,
            (goods, progress) =>
            {
                goods.Set(Roll, count);
                progress.IsWelcomed = true;
            }
        );

    [Cheat(Cheat, 1)]
    private void SetDamage(long player, int damage) =>
        Do(player, (_, progress) => progress.Damage = Math.Clamp(damage, 0, plan.TierAt(progress.Tier).Boss));

    /// <summary>Moves the player to a tier of the dice board (counted from 1), and gives its boss full health.</summary>
    [Cheat(Cheat, 2)]
    [HttpCheat(HttpCheat, "setTierOrderId", "tOd")]
    private void SetTier(long player, int tier) =>
        Do(
            player,
            (_, progress) =>
            {
                progress.Tier = Math.Clamp(tier, 1, plan.Tiers.Length) - 1;
                progress.Damage = 0;
                progress.IsWon = progress.IsPaid = false;
            }
        );

    /// <summary>Rolls the die for the player, and makes it show the given number.</summary>
    [Cheat(Cheat, 3)]
    private void RollNumber(long player, int value) => Send(player, "Q5", RollTo(player, value));

    private object[] RollTo(long player, int value)
    {
        Do(player, (_, progress) => progress.NextDie = Math.Clamp(value, 1, 6));
        return Do(player, RollDie);
    }

    [Cheat(Cheat, 4)]
    [HttpCheat(HttpCheat, "purgeUserPlan")]
    private void PurgePlan(long player) => Purge(player);

    [Cheat(Cheat, 5)]
    [HttpCheat(HttpCheat, "fillGoBarCheat", "fLr")]
    private void FillGoBar(long player, int percent) =>
        Do(player, (_, progress) => progress.Points = plan.Go.Threshold * Math.Clamp(percent, 0, Percent) / Percent);

    /// <summary>Adds items to the bar that games fill; a full bar brings rolls, as it does in a game.</summary>
    [Cheat(Cheat, 6)]
    [HttpCheat(HttpCheat, "setInGameItemsBar", "mIGi")]
    private void FillBar(long player, int items)
    {
        var rolls = Do(player, (goods, progress) => Count(goods, progress, Math.Max(0, items)));
        if (rolls > 0)
            Send(player, "QB", rolls);
    }

    [Cheat(Cheat, 7)]
    [HttpCheat(HttpCheat, "setUpGoBar", "gBi")]
    private void SetPoints(long player, int points) =>
        Do(player, (_, progress) => progress.Points = Math.Clamp(points, 0, MostPoints));

    /// <summary>Puts the player on the tile before the given one, and rolls a 1.</summary>
    [Cheat(Cheat, 8)]
    private void LandOn(long player, int tile)
    {
        Do(
            player,
            (_, progress) =>
            {
                var before = (Math.Abs(tile) + plan.Tiles.Length - 1) % plan.Tiles.Length;
                // A token that has to pass the first tile on its way gets the points for that.
                if (before < progress.Tile)
                    progress.Points += plan.Go.Passed;
                progress.Tile = before;
                DiceBoardRules.Free(progress);
            }
        );
        RollNumber(player, 1);
    }
}
