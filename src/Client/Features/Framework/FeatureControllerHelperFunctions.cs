namespace Kestrune.Client.Features.Framework;

/// <summary>First steps that are shown again with each plan, until the player has seen them often enough.</summary>
public static class FeatureControllerHelperFunctions
{
    /// <param name="baseFeature">Keeps what the player has seen.</param>
    /// <param name="key">The name under which that is kept.</param>
    /// <param name="mostPlans">So many plans show them.</param>
    /// <param name="planId">The present one.</param>
    public static bool NeedToShowFtueByPlanId(this IBaseFeature baseFeature, string key, int mostPlans, int planId)
    {
        var seen = baseFeature.LoadStringValue(key);
        if (seen == "")
            return true;
        var plans = seen.Split(',');
        return plans.Length < mostPlans && !plans.Any(plan => int.TryParse(plan, out var id) && id == planId);
    }

    /// <summary>The player has seen those of this plan.</summary>
    public static void SaveFtuePlanID(this IBaseFeature baseFeature, string key, int planId)
    {
        var seen = baseFeature.LoadStringValue(key);
        baseFeature.SaveStringValue(key, seen == "" ? $"{planId}" : $"{seen},{planId}");
    }
}
