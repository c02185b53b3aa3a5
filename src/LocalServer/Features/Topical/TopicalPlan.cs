namespace Kestrune.LocalServer.Features;

/// <summary>The chests, hearts and prizes of the festival of lanterns.</summary>
/// <param name="Rewards">The lanterns for a hit checker.</param>
/// <param name="Tables">The ids of the festival's own tables, which bring more lanterns; the lounge leads there.</param>
/// <param name="TablesFactor">How many times as many lanterns the festival's own tables bring.</param>
/// <param name="Chests">The chests, from the plainest to the best.</param>
/// <param name="Checkpoints">The prizes to which hearts lead, in their order.</param>
public sealed record TopicalPlan(
    int Days,
    TableRewards Rewards,
    int[] Tables,
    int TablesFactor,
    TopicalPlan.Chest[] Chests,
    TopicalPlan.Checkpoint[] Checkpoints
)
{
    public static TopicalPlan Load() => EmbeddedFile.Read<TopicalPlan>("topical/plan.json");

    public int ItemsAt(Table table, Feed feed) =>
        Rewards.At(table, feed) * (Tables.Contains(table.Id) ? TablesFactor : 1);

    /// <summary>Draws the next chest and returns its index.</summary>
    public int Draw(Random chance) => chance.Draw(Chests.Select(chest => chest.Chance));

    /// <summary>A chest that lanterns open.</summary>
    /// <param name="Items">The lanterns that open the chest.</param>
    /// <param name="Chance">How likely the chest is, compared with the others.</param>
    /// <param name="Goods">The content of the chest, including its hearts.</param>
    public sealed record Chest(int Items, int Chance, Good[] Goods);

    /// <summary>A prize for a number of hearts.</summary>
    public sealed record Checkpoint(int Hearts, Good[] Goods);
}
