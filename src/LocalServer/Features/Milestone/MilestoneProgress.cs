namespace Kestrune.LocalServer.Features;

/// <summary>How far a player has come on the road of milestones.</summary>
public sealed record MilestoneProgress : PlanProgress
{
    /// <summary>The tier on which the player is, counted from 0.</summary>
    public int Tier { get; set; }

    /// <summary>The player's steps since the beginning of the tier. Those beyond its end count for the next tier.</summary>
    public int Steps { get; set; }

    /// <summary>The stages of the present tier whose prizes the player has collected, counted from 0.</summary>
    public List<int> Paid { get; set; } = [];

    /// <summary>
    /// Whether the player has collected the prize of the last tier. At most the prize of the whole road is then left.
    /// </summary>
    public bool IsAtEnd { get; set; }

    /// <summary>Whether the player has collected the prize of the whole road, so that nothing is left to win.</summary>
    public bool IsOver { get; set; }

    /// <summary>The id of the game for which the wheel was turned last.</summary>
    [OutlastsPlan]
    public long Game { get; set; }

    /// <summary>The wedge at which the wheel stopped, counted from 0.</summary>
    [OutlastsPlan]
    public int Wedge { get; set; }

    /// <summary>By how much the steps were multiplied when the wheel was last turned.</summary>
    [OutlastsPlan]
    public int Factor { get; set; }

    public string PlanState =>
        IsOver ? States.Awarded
        : IsAtEnd ? States.Complete
        : States.InProgress;

    public string TierStateIn(MilestonePlan plan) =>
        IsAtEnd ? States.Awarded
        : Paid.Count == plan.Tiers[Tier].Stages.Length ? States.Complete
        : States.InProgress;

    /// <summary>The states of all stages of the present tier, in their order.</summary>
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

    /// <summary>
    /// The player's present stage, counted from 0, and the steps on it. A player who has passed the last stage stays at its end.
    /// </summary>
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

    /// <summary>Whether the player can collect a prize on the road.</summary>
    public bool HasPrizeIn(MilestonePlan plan) =>
        PlanState == States.Complete
        || TierStateIn(plan) == States.Complete
        || StagesIn(plan).Contains(States.Complete);
}
