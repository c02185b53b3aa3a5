namespace Kestrune.Client.Features.Framework;

/// <summary>Decides whether first steps are shown: once in each plan, until enough plans have shown them.</summary>
public static class FeatureControllerHelperFunctions
{
    /// <param name="baseFeature">Stores which plans have shown the steps.</param>
    /// <param name="key">The name under which these plans are stored.</param>
    /// <param name="mostPlans">In how many plans the steps are shown.</param>
    /// <param name="planId">The id of the present plan.</param>
    public static bool NeedToShowFtueByPlanId(this IBaseFeature baseFeature, string key, int mostPlans, int planId)
    {
        var seen = baseFeature.LoadStringValue(key);
        if (seen == "")
            return true;
        var plans = seen.Split(',');
        return plans.Length < mostPlans && !plans.Any(plan => int.TryParse(plan, out var id) && id == planId);
    }

    /// <summary>Remembers that the player has seen the first steps in this plan.</summary>
    public static void SaveFtuePlanID(this IBaseFeature baseFeature, string key, int planId)
    {
        var seen = baseFeature.LoadStringValue(key);
        baseFeature.SaveStringValue(key, seen == "" ? $"{planId}" : $"{seen},{planId}");
    }
}
