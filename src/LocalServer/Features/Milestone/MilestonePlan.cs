namespace Kestrune.LocalServer.Features;

/// <summary>The wheel, the tiers and the prizes of the road of milestones.</summary>
/// <param name="Wheel">The wedges of the wheel in their order.</param>
/// <param name="ShowOnTurn">The opponent's turn, counted from 1, during which the wheel is shown.</param>
/// <param name="Factors">By how much tables multiply the steps.</param>
/// <param name="Tables">The ids of the road's own tables, which bring more steps; the lounge leads there.</param>
/// <param name="TablesFactor">How many times as many steps the road's own tables bring.</param>
/// <param name="Goods">The prize at the end of the road.</param>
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
    public static MilestonePlan Load() => EmbeddedFile.Read<MilestonePlan>("milestone/plan.json");

    public int FactorAt(Table table, Feed feed) =>
        Factors.At(table, feed) * (Tables.Contains(table.Id) ? TablesFactor : 1);

    /// <summary>Draws a wedge of the wheel and returns its index.</summary>
    public int Draw(Random chance) => chance.Draw(Wheel.Select(wedge => wedge.Chance));

    /// <summary>A wedge of the wheel, with the steps that it brings.</summary>
    /// <param name="Chance">How likely the wedge is, compared with the others.</param>
    public sealed record Wedge(int Steps, int Chance);

    /// <summary>A part of the road, with a prize at its end.</summary>
    /// <param name="Looks">The skin of the lounge on this tier.</param>
    /// <param name="Goods">The prize for completing all stages of the tier.</param>
    public sealed record Tier(string Looks, Good[] Goods, Stage[] Stages)
    {
        public int Length => Stages.Sum(stage => stage.Steps);
    }

    /// <summary>A stage of a tier: the steps to its milestone, and the prize there.</summary>
    public sealed record Stage(int Steps, Good[] Goods);
}
