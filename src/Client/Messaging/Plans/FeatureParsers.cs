using System.Text.Json.Nodes;

namespace Kestrune.Client.Messaging;

/// <summary>
/// Reads plans as the message service sends them. A missing id, date or status ends the reading with an error.
/// </summary>
internal static class FeatureParsers
{
    /// <summary>Reads the values that only one type of plan has.</summary>
    private static readonly Dictionary<string, Action<JsonObject, FeatureBaseModel>> Kinds = new()
    {
        [FeatureBaseModel.FEATURE_TYPE_FBB] = ReadSteps,
        [FeatureBaseModel.FEATURE_TYPE_GIFT_CALENDAR] = ReadCalendar,
    };

    /// <param name="find">Finds a known plan by its type and id. It is updated, so that open views show its new state.</param>
    /// <returns>Null for a plan of an unknown type.</returns>
    public static FeatureBaseModel? Parse(JsonObject json, Func<string, int, FeatureBaseModel?> find)
    {
        if (!Kinds.TryGetValue(json.Text("fTy"), out var read))
            return null;
        var (type, id) = (json.Text("fTy"), checked((int)json.Long("pId")));
        var model = find(type, id) ?? new FeatureBaseModel { FeatureType = type, FeaturePlanId = id };
        model.FeatureIZoneId = json.Text("iZe");
        model.FeatureStartDate = json.Long("sDe");
        model.FeatureEndDate = json.Long("eDe");
        model.FeaturePlanStatus = Status(json, "pSs");
        var replaced = model.FeatureTiers;
        read(json, model);
        foreach (var stage in replaced.SelectMany(tier => tier.Stages))
            stage.StopTimer();
        return model;
    }

    private static void ReadSteps(JsonObject json, FeatureBaseModel model) =>
        model.FeatureTiers = [
            new([
                .. json.Object("tis")
                    .Array("sSe")
                    .OfType<JsonObject>()
                    .Select(stage => new FeatureStage
                    {
                        ActionIndex = checked((int)stage.Long("aIx")),
                        StageStatus = Status(stage, "sts"),
                    }),
            ]),
        ];

    /// <summary>Reads a calendar: the rows that are on offer, or the days of the row that the player has bought.</summary>
    private static void ReadCalendar(JsonObject json, FeatureBaseModel model)
    {
        var open = json.Int("nOSe");
        model.FeatureGraceExpirationDate = json.Long("exn", 0);
        if (model.FeaturePlanStatus != FeatureBaseModel.FEATURE_PLAN_STATUS_LOCKED)
        {
            var days = json.Array("sSe");
            model.FeatureTiers = days.Count == 0 || model.FeatureIZoneId == "" ? [] : [new(ReadDays(days, open))];
            return;
        }
        if (json["tis"] == null && json["trs"] == null)
            QuillmarLogger.Error("could not find tiers for nither 'trs' nor 'tis' keys.");
        model.FeatureTiers =
        [
            .. json.Array(json["tis"] == null ? "trs" : "tis")
                .OfType<JsonObject>()
                .Select(tier => new FeatureTier(ReadDays(tier.Array("sPw"), open), tier.Float("mur", 0))),
        ];
    }

    private static List<FeatureStage> ReadDays(JsonArray days, int open) =>
        [
            .. days.OfType<JsonObject>()
                .Select(
                    (day, i) =>
                        new FeatureStage
                        {
                            ActionIndex = i,
                            StageStatus =
                                day["sts"] != null ? Status(day, "sts")
                                : i < open ? FeatureStage.FEATURE_STAGE_STATUS_OPEN
                                : FeatureStage.FEATURE_STAGE_STATUS_LOCKED,
                            StageGoodsList = QuillmarGoodsJsonParser.ParseGoodsList(day.Array("gLt")),
                            StageUnlockTime = day.Long("aFm", 0),
                        }
                ),
        ];

    private static char Status(JsonObject json, string key) =>
        json.Text(key) is [var status] ? status : throw new FormatException($"the plan has no \"{key}\"");
}
