namespace Kestrune.LocalServer.Features;

/// <summary>What the festival of lanterns is made of.</summary>
/// <param name="Rewards">Lanterns for a hit checker.</param>
/// <param name="Tables">Where there are more of them; the lounge leads there.</param>
/// <param name="TablesFactor">How many times as many.</param>
/// <param name="Chests">From the plainest to the best.</param>
/// <param name="Checkpoints">What hearts lead to, in their order.</param>
public sealed record TopicalPlan(
    int Days,
    TableRewards Rewards,
    int[] Tables,
    int TablesFactor,
    TopicalPlan.Chest[] Chests,
    TopicalPlan.Checkpoint[] Checkpoints
)
{
    public static TopicalPlan Load(Edition edition = Edition.Present) => edition.Read<TopicalPlan>("topical");

    public int ItemsAt(Table table, Feed feed) =>
        Rewards.At(table, feed) * (Tables.Contains(table.Id) ? TablesFactor : 1);

    /// <summary>Draws the chest that comes next, by its chance among all.</summary>
    public int Draw(Random chance) => chance.Draw(Chests.Select(chest => chest.Chance));

    /// <param name="Items">Lanterns that open it.</param>
    /// <param name="Chance">Shares of the draw.</param>
    /// <param name="Goods">What is in it, its hearts among it.</param>
    public sealed record Chest(int Items, int Chance, Good[] Goods);

    public sealed record Checkpoint(int Hearts, Good[] Goods);
}
