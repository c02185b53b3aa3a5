namespace Kestrune.Client.Features.Framework;

/// <summary>Decides whether an introduction is shown: once in each plan, until enough plans have shown it.</summary>
public static class FeatureControllerHelperFunctions
{
    /// <param name="baseFeature">Stores which plans have shown the introduction.</param>
    /// <param name="key">The name under which these plans are stored.</param>
    /// <param name="mostPlans">The number of plans in which the introduction is shown.</param>
    /// <param name="planId">The id of the present plan.</param>
    public static bool NeedToShowFtueByPlanId(this IBaseFeature baseFeature, string key, int mostPlans, int planId)
    {
        var seen = baseFeature.LoadStringValue(key);
        if (seen == "")
            return true;
        var plans = seen.Split(',');
        return plans.Length < mostPlans && !plans.Any(plan => int.TryParse(plan, out var id) && id == planId);
    }

    /// <summary>Remembers that the player has seen the introduction in this plan.</summary>
    public static void SaveFtuePlanID(this IBaseFeature baseFeature, string key, int planId)
    {
        var seen = baseFeature.LoadStringValue(key);
        baseFeature.SaveStringValue(key, seen == "" ? $"{planId}" : $"{seen},{planId}");
    }
}
