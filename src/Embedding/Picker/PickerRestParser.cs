/*
 * Turns the JSON replies of the picker's service into the models that the picker works with.
 * PickerRestComms hands a method of this class to each of its requests together with the
 * controller's handler for the result. The class keeps no state, so replies can be parsed in any
 * order. Item counts pass through a shared helper that clamps them, and both kinds of reply that
 * list mini jackpots share another.
 */
using System.Text.Json.Nodes;

namespace Kestrune.Embedding;

/// <summary>Reads the HTTP replies of the picker's service.</summary>
public static class PickerRestParser
{
    /// <summary>
    /// PickerRestComms sends this number as "pzId", and ParseCollectPrizeResponse matches it as the
    /// text "0", so the constant and that case must change together.
    /// </summary>
    public const int TIER_PRIZE_FLAG = 0;
    public const int PLAN_PRIZE_FLAG = 1;

    public static PickerPlanModel ParsePlanResponse(JsonObject json)
    {
        // A plan without these lists would otherwise be taken for one without pictures.
        _ = (json.Required("bAs"), json.Required("iAs"));
        return new()
        {
            id = json.Int("pId"),
            dates = new(json.Long("sDe", 0), json.Long("eDe", 0), json.Long("pDe", 0), json.Long("pVDe", 0)),
            assetPaths = json.Paths(),
        };
    }

    /// <summary>
    /// Counts are clamped: a "pBe" of 3000000000 becomes 2147483647, and -5 becomes 0. Tiers,
    /// awards and the multiplier are read without that limit.
    /// </summary>
    public static PickerProgressModel ParsePickerProgressResponse(JsonObject json) =>
        new()
        {
            planState = json.Text("pSe"),
            tierState = json.Text("tSe"),
            currentTier = json.Int("cTOId"),
            tiersAmount = json.Int("nTs"),
            pickerItemThreshold = Count(json, "iThd"),
            pickerItemCollected = Count(json, "iCd"),
            pickersAmount = Count(json, "pBe"),
            pickerAmountToBeAwarded = json.Int("nPAd"),
            maxPickerMultiplier = json.Int("pMr"),
            boxesState = json.Required("bSe").Numbers(),
            miniJackpots = ParseMiniJackpots(json, "mJs"),
            tierJackpotGoods = json.Goods("tPs"),
            planJackpotGoods = json.Goods("pPs"),
            gemBalance = json.Long("gBe", 0),
        };

    public static TablePlanConfigModel ParseInGameConfig(JsonObject json)
    {
        // ReadJson logs and returns null when "iGCn" isn't a list; throwing here keeps a null
        // config from being returned.
        var config =
            InGameConfigModelJsonConverter.ReadJson(json["iGCn"]) ?? throw new FormatException("There is no \"iGCn\".");
        // The id stands beside the list, not in it, so ReadJson can't set it.
        config.planId = json.Int("pId");
        return config;
    }

    public static PickerActionModel ParseOpenBoxResponse(JsonObject json) =>
        new(PickerActionType.OpenBox)
        {
            boxesState = json.Required("bSe").Numbers(),
            totalPickers = Count(json, "pBe"),
            awardedGoods = json.Goods("bGLt"),
            miniJackpots = ParseMiniJackpots(json, "mJDa"),
            miniJackpotAwardedGoods = json.Goods("mJGLt"),
        };

    /// <summary>
    /// The reply's own "pzId" decides the action, not the request that was sent. A "2" ends in the
    /// exception, which quotes it.
    /// </summary>
    public static PickerActionModel ParseCollectPrizeResponse(JsonObject json) =>
        json.Text("pzId") switch
        {
            "0" => new(PickerActionType.CollectTier) { awardedGoods = json.Goods("gLt") },
            "1" => new(PickerActionType.CollectPlan) { awardedGoods = json.Goods("gLt") },
            var other => throw new FormatException(
                "ParseCollectPrizeResponse,Picker collect type does not match the plan or tier flag, accepted values are "
                    + $"[{TIER_PRIZE_FLAG},{PLAN_PRIZE_FLAG}], received: {other}."
            ),
        };

    /// <summary>Reads a number of items, and limits it to the range from 0 to the largest <c>int</c>.</summary>
    private static int Count(JsonObject json, string key) => (int)Math.Clamp(json.Long(key, 0), 0, int.MaxValue);

    /// <summary>
    /// Entries that aren't JSON objects, such as null, are skipped, so a list of three with one
    /// null gives two jackpots in their old order.
    /// </summary>
    private static List<PickerMiniJackpot> ParseMiniJackpots(JsonObject json, string key) =>
        [
            .. json.Required(key)
                .OfType<JsonObject>()
                .Select(jackpot => new PickerMiniJackpot
                {
                    type = jackpot.Int("typ"),
                    totalItems = jackpot.Int("thd"),
                    currentItems = jackpot.Int("cld"),
                    goods = jackpot.Goods("gLt"),
                }),
        ];
}
