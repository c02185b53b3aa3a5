/*
 * Turns the JSON answers of the village's HTTP commands into the models that the controller's
 * callbacks take. CraftingRestComms passes these methods along with its requests. They are static
 * and keep no state, and progress and building answers share ParseBuilding, so a changed key of a
 * building has to be changed only there. Properties for which no key is read keep the initial
 * values of their model.
 */
using System.Text.Json.Nodes;

namespace Kestrune.Client.Features.Crafting;

/// <summary>Reads the answers that come over HTTP for the village.</summary>
public static class CraftingRestParser
{
    /// <summary>
    /// The skin paths come from one array and the picture paths from another, and the position
    /// decides the meaning. The stakes and the spin balance aren't read here, so they stay null and
    /// 0.
    /// </summary>
    public static CraftingPlanModel ParsePlanCommand(JsonObject json) =>
        new()
        {
            id = json.Int("pId"),
            dates = new(json.Long("sDe", 0), json.Long("eDe", 0), 0, 0),
            assetPaths = new CraftingAssetsPaths
            {
                loungePath = Text(json, "bAs", 0),
                ingamePath = Text(json, "bAs", 1),
                iconImagePath = Text(json, "iAs", 0),
                buttonImagePath = Text(json, "iAs", 1),
                secondButtonImagePath = Text(json, "iAs", 2),
            },
            upgradeJackpots = (json["oUGLts"] as JsonArray)
                ?.OfType<JsonArray>()
                .Select(QuillmarGoodsJsonParser.ParseGoodsList)
                .ToList(),
            targetNumTiers = json.Int("nTs"),
            planJackpot = json.ParseGoodsFromJson("pGLt"),
        };

    /// <summary>
    /// OfType skips entries that aren't objects, and later buildings would then move up. Buildings
    /// are addressed by their position in this list, so the order of the answer matters. Spins, the
    /// shield limit and the news aren't read.
    /// </summary>
    public static CraftingProgressModel ParseProgressCommand(JsonObject json) =>
        new()
        {
            planState = json.Text("pSe"),
            tierState = json.Text("tSe"),
            gemsBalance = json.Int("gBe"),
            craftingTokensBalance = json.Long("tBe", 0),
            shieldsBalance = json.Int("sBe"),
            currentTier = json.Int("tOId"),
            tierBundlePath = json.Text("tBAs"),
            buildings = (json["tPs"] as JsonArray)?.OfType<JsonObject>().Select(ParseBuilding).ToList(),
            tierJackpot = json.ParseGoodsFromJson("tGLt"),
            FTUEinitialCraftingTokens = json.Int("fCTs"),
        };

    /// <summary>
    /// The building itself must be in the answer; without it this throws instead of returning an
    /// empty building.
    /// </summary>
    public static CraftingModifyBuildingModel ParseBuildingCommand(JsonObject json) =>
        new()
        {
            tierState = json.Text("tSe"),
            buildingIndex = json.Int("oIdx"),
            craftingTokensBalance = json.Long("tBe", 0),
            building = ParseBuilding(json["oPs"]!.AsObject()),
        };

    public static SlotsRoleModel ParseSlotRoleModel(JsonObject json)
    {
        // The answer holds at most one won good, not a list, so it is put into a list here.
        // Without it the list stays empty rather than null.
        var awarded = new QuillmarGoodsList();
        if (json["aGd"] is JsonObject good)
            QuillmarGoodsJsonParser.ParseGoods(good, awarded);
        return new()
        {
            status = json.Int("eNr"),
            displayPrizes = json.Goods("rSs"),
            awardedPrizes = awarded,
            craftingTokenBalance = json.Long("tBe", 0),
            shieldsBalance = json.Int("sBe"),
            spinBalance = json.Long("sSBe", 0),
        };
    }

    public static CraftingCollectTierJackpotModel ParseCraftingTierCollectionCommand(JsonObject json) =>
        new(json.Text("pSe"), json.ParseGoodsFromJson("gLt"));

    public static CraftingCollectPlanJackpotModel ParseCraftingPlanCollectionCommand(JsonObject json) =>
        new(json.Text("pSe"), json.ParseGoodsFromJson("gLt"));

    private static CraftingBuildingModel ParseBuilding(JsonObject json) =>
        new()
        {
            state = json.Text("oSe"),
            currentLevel = json.Int("cLvl"),
            reachedLevel = json.Int("mRLvl"),
            maxLevel = json.Int("mLvl"),
            cost = json.Int("oCt"),
            completeGoods = json.ParseGoodsFromJson("cGLt"),
        };

    /// <summary>
    /// Gives null when the key is missing, its value is no array, the array is too short or the
    /// entry is null. With two paths in the array, index 2 gives null.
    /// </summary>
    private static string? Text(JsonObject json, string key, int index) =>
        (json[key] as JsonArray)?.ElementAtOrDefault(index)?.ToString();
}
