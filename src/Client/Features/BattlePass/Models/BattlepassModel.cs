/*
 * Keeps the latest plan, progress and in-game award of each pass in three maps keyed by plan type.
 * A lookup gives null for an unknown type, and otherwise the stored object itself, which the
 * controller changes in place. Plans own running timers, so they are stopped before a plan is
 * replaced or dropped.
 */
namespace Kestrune.Client.Features.BattlePass;

/// <summary>All that the client knows of the battle passes, by their types.</summary>
public sealed class BattlepassModel
{
    private readonly Dictionary<int, BattlepassPlanModel> planMap = [];
    private readonly Dictionary<int, BattlepassProgressModel> progressMap = [];
    private readonly Dictionary<int, BattlepassInGameAwardModel> inGameAwardsMap = [];

    public IEnumerable<int> planTypes => planMap.Keys;

    public BattlepassPlanModel? GetPlanByType(int planType) => planMap.GetValueOrDefault(planType);

    public BattlepassProgressModel? GetProgressByType(int planType) => progressMap.GetValueOrDefault(planType);

    public BattlepassInGameAwardModel? GetInGameAwardByType(int planType) =>
        inGameAwardsMap.GetValueOrDefault(planType);

    public void SetPlanByType(BattlepassPlanModel plan)
    {
        // Otherwise the old plan's timer could still run out and end the new plan of the same
        // type. Storing the same object again leaves its timers alone.
        if (GetPlanByType(plan.planType) is { } previous && previous != plan)
            previous.StopTimers();
        planMap[plan.planType] = plan;
    }

    public void SetProgressByType(BattlepassProgressModel progress) => progressMap[progress.planType] = progress;

    public void SetInGameAwardByType(BattlepassInGameAwardModel award) => inGameAwardsMap[award.planType] = award;

    /// <summary>
    /// The in-game award of the type stays.
    /// </summary>
    public void ClearPlanModel(int planType)
    {
        GetPlanByType(planType)?.StopTimers();
        planMap.Remove(planType);
        progressMap.Remove(planType);
    }

    /// <summary>Forgets how many keys the last game has brought.</summary>
    public void ClearAwardModels() => inGameAwardsMap.Clear();

    public void ClearAllModels()
    {
        foreach (var plan in planMap.Values)
            plan.StopTimers();
        planMap.Clear();
        progressMap.Clear();
        inGameAwardsMap.Clear();
    }
}
