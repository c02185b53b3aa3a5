using System.Text.Json.Nodes;

namespace Kestrune.Client.Messaging;

/// <summary>Keeps the plans that came with messages: offers in steps, and calendars of gifts.</summary>
public sealed class BGIMSFeaturesController
{
    private List<FeatureBaseModel> _featuresData = [];

    /// <summary>Raised when a reply has brought or updated plans.</summary>
    public Signal onFeaturesData { get; } = new();

    public FeatureBaseModel? GetFeatureModel(string featureType, int planId) =>
        _featuresData.Find(plan => plan.FeatureType == featureType && plan.FeaturePlanId == planId);

    /// <summary>The present state of a plan, or the plan that has taken its place.</summary>
    public FeatureBaseModel GetNewest(FeatureBaseModel plan) =>
        GetFeatureModel(plan.FeatureType, plan.FeaturePlanId)
        ?? _featuresData.Find(next => next.FeatureType == plan.FeatureType)
        ?? plan;

    /// <summary>Replaces the present plans by those of a reply; a reply without plans changes nothing.</summary>
    /// <exception cref="FormatException">A plan can't be read. The list of plans stays as it was.</exception>
    public void ParseFeaturesData(JsonArray featuresData)
    {
        if (featuresData.Count == 0)
            return;
        _featuresData =
        [
            .. featuresData
                .OfType<JsonObject>()
                .Select(feature => FeatureParsers.Parse(feature, GetFeatureModel))
                .OfType<FeatureBaseModel>(),
        ];
        onFeaturesData.Raise();
    }

    /// <param name="showImmediate">Whether the plan opens now, instead of after the present popups.</param>
    public IPromise OpenFBBPopup(int modelPlanId, bool showImmediate) =>
        Open(
            GetFeatureModel(FeatureBaseModel.FEATURE_TYPE_FBB, modelPlanId),
            showImmediate,
            "Can't open feature FBB - can't find feature plan id"
        );

    /// <inheritdoc cref="OpenFBBPopup"/>
    public IPromise OpenGiftCalendarPopup(int modelPlanId, bool showImmediate) =>
        Open(
            GetFeatureModel(FeatureBaseModel.FEATURE_TYPE_GIFT_CALENDAR, modelPlanId),
            showImmediate,
            "Can't open feature gift calendar - can't find feature plan id"
        );

    /// <summary>Creates the popup of the gift calendar that the player has bought; null when there is none.</summary>
    public IPromise<BgPopupBase>? CreateBoughtCalendar()
    {
        var calendar = _featuresData.Find(plan =>
            plan.FeatureType == FeatureBaseModel.FEATURE_TYPE_GIFT_CALENDAR
            && plan.FeaturePlanStatus == FeatureBaseModel.FEATURE_PLAN_STATUS_IN_PROGRESS
        );
        return calendar != null && GetIZoneModel(calendar.FeatureIZoneId) is { } iZone
            ? FeaturePlanPopup.CreatePopup(calendar, iZone)
            : null;
    }

    /// <summary>The message with the offers of a plan; null when there is none.</summary>
    public static IMSInteractionZone? GetIZoneModel(string iZoneId) => Bg.C.ims.imsHandler.GetIZone(iZoneId);

    private static IPromise Open(FeatureBaseModel? model, bool showImmediate, string reason)
    {
        if (model == null)
        {
            Bg.ReportError(reason);
            return Promise.Resolved();
        }
        if (GetIZoneModel(model.FeatureIZoneId) is not { } iZone)
            return Promises.Reject($"the plan {model.FeaturePlanId} has no offers");
        return Bg
            .C.popups.DisplayPopup(
                () => FeaturePlanPopup.CreatePopup(model, iZone),
                showImmediate ? PopupDisplayMode.ShowAndRemove : PopupDisplayMode.AddLast
            )
            .ToPromise();
    }
}
