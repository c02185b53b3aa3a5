namespace Kestrune.LocalServer.Features;

/// <summary>What the road of milestones is made of.</summary>
/// <param name="Wheel">What its wheel can give, in the order of its wedges.</param>
/// <param name="ShowOnTurn">The turn of the opponent on which the wheel is shown.</param>
/// <param name="Factors">How many times as many steps tables give.</param>
/// <param name="Tables">Where there are more of them; the lounge leads there.</param>
/// <param name="TablesFactor">How many times as many.</param>
/// <param name="Tiers">Stretches of the road, one after another.</param>
/// <param name="Goods">What waits at its end.</param>
public sealed record MilestonePlan(
    int Days,
    MilestonePlan.Wedge[] Wheel,
    int ShowOnTurn,
    TableRewards Factors,
    int[] Tables,
    int TablesFactor,
    MilestonePlan.Tier[] Tiers,
    Good[] Goods
)
{
    public static MilestonePlan Load(Edition edition = Edition.Present) => edition.Read<MilestonePlan>("milestone");

    public int FactorAt(Table table, Feed feed) =>
        Factors.At(table, feed) * (Tables.Contains(table.Id) ? TablesFactor : 1);

    /// <summary>Draws a wedge by its chance among all.</summary>
    public int Draw(Random chance) => chance.Draw(Wheel.Select(wedge => wedge.Chance));

    /// <param name="Chance">Shares of the draw.</param>
    public sealed record Wedge(int Steps, int Chance);

    /// <param name="Looks">The skin that its lounge wears.</param>
    /// <param name="Goods">For all of its stages.</param>
    public sealed record Tier(string Looks, Good[] Goods, Stage[] Stages)
    {
        public int Length => Stages.Sum(stage => stage.Steps);
    }

    /// <summary>The way to the next milestone.</summary>
    public sealed record Stage(int Steps, Good[] Goods);
}
