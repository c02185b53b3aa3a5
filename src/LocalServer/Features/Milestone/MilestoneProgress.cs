namespace Kestrune.LocalServer.Features;

/// <summary>How far a player has come on the road.</summary>
public sealed class MilestoneProgress
{
    /// <summary>Counted from 0.</summary>
    public int Tier { get; set; }

    /// <summary>Since the tier's beginning. What is more than it takes counts for the next one.</summary>
    public int Steps { get; set; }

    /// <summary>Stages of the tier whose prizes are paid, counted from 0.</summary>
    public List<int> Paid { get; set; } = [];

    /// <summary>Whether the prize of the last tier is paid, and with it only that of the road is left.</summary>
    public bool IsAtEnd { get; set; }

    /// <summary>Nothing is left.</summary>
    public bool IsOver { get; set; }

    /// <summary>The game for which the wheel was drawn last.</summary>
    public long Game { get; set; }

    /// <summary>Its winning wedge, counted from 0.</summary>
    public int Wedge { get; set; }

    /// <summary>How many times as much it gave.</summary>
    public int Factor { get; set; }

    public string PlanState =>
        IsOver ? States.Awarded
        : IsAtEnd ? States.Complete
        : States.InProgress;

    public string TierStateIn(MilestonePlan plan) =>
        IsAtEnd ? States.Awarded
        : Paid.Count == plan.Tiers[Tier].Stages.Length ? States.Complete
        : States.InProgress;

    /// <summary>The state of each stage of the tier.</summary>
    public IEnumerable<string> StagesIn(MilestonePlan plan)
    {
        var end = 0;
        foreach (var (index, stage) in plan.Tiers[Tier].Stages.Index())
        {
            end += stage.Steps;
            yield return Paid.Contains(index) ? States.Awarded
            : Steps >= end ? States.Complete
            : States.InProgress;
        }
    }

    /// <summary>The stage on which the player walks, counted from 0, and his steps on it. Behind the last one he waits there.</summary>
    public (int Stage, int Steps) PlaceIn(MilestonePlan plan)
    {
        var (stages, left) = (plan.Tiers[Tier].Stages, Steps);
        for (var i = 0; i < stages.Length - 1; i++)
        {
            if (left < stages[i].Steps)
                return (i, left);
            left -= stages[i].Steps;
        }
        return (stages.Length - 1, Math.Min(left, stages[^1].Steps));
    }

    /// <summary>Whether there is anything to collect.</summary>
    public bool HasPrizeIn(MilestonePlan plan) =>
        PlanState == States.Complete
        || TierStateIn(plan) == States.Complete
        || StagesIn(plan).Contains(States.Complete);
}
