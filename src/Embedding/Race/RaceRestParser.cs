/*
 * Turns the JSON replies of the race's service into the models that the race's controller
 * receives; RaceRestComms passes these methods along with its commands. Plans and progress are
 * picked out field by field, while collected prizes go through the serializer and table
 * configurations through a converter. No state is kept between calls.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using RaceCollectionModel = Kestrune.Client.Features.Race.RaceCollectionModel;

namespace Kestrune.Embedding;

/// <summary>Reads the HTTP replies of the race's service.</summary>
public static class RaceRestParser
{
    public static RacePlanModel ParsePlanResponse(JsonObject json)
    {
        // Only the number 1 means true; a missing or null flag means false. A JSON true or a
        // string makes the cast throw.
        var isWinnersRace = json["isWinnerRace"] is { } flag && (int)flag == 1;
        var (bundles, images) = (json.Texts("bundleAssets"), json.Texts("imageAssets"));
        // The bundles come in pairs, lounge first and then in-game, with the winners' variant
        // second in each. A winners' race therefore takes entries 1 and 3, any other 0 and 2. A
        // list that is too short gives null paths instead of an exception.
        var race = isWinnersRace ? 1 : 0;
        return new()
        {
            id = json.Int("racePlanId"),
            isWinnersRace = isWinnersRace,
            raceStatus = json.Text("raceClientStateMark"),
            nextRaceStartDate = json.Long("raceCoolDownEndDateSec", 0),
            raceEndDate = json.Long("raceEndDateSec", 0),
            lastEntryDate = json.Long("lastEntryDateSec", 0),
            assetPaths = new()
            {
                loungePath = bundles.ElementAtOrDefault(race),
                ingamePath = bundles.ElementAtOrDefault(2 + race),
                iconImagePath = images.ElementAtOrDefault(0),
                buttonImagePath = images.ElementAtOrDefault(1),
            },
        };
    }

    /// <summary>
    /// Every competitor must be a JSON object: a single null or other value in the array makes the
    /// whole reply fail.
    /// </summary>
    public static RaceProgressModel ParseProgressResponse(JsonObject json) =>
        new()
        {
            raceStatus = json.Text("raceClientStateMark"),
            raceEndDate = json.Long("raceEndDateSec", 0),
            raceEventId = json.Int("gameEventMark"),
            thresholdItems = json.Int("raceThreshold"),
            racersData = [.. json.Array("raceCompetitorsDataParam").Select(racer => ParseRacer(racer!.AsObject()))],
        };

    /// <summary>
    /// Attributes on RaceCollectPrizeResponse steer the reading: coinsBalance may arrive as 500 or
    /// "500", and is 0 when absent.
    /// </summary>
    public static RaceCollectionModel ParseCollectPrizeResponse(JsonObject json) =>
        json.Deserialize<RaceCollectPrizeResponse>() is { } reply
            ? new(reply.coinsBalance, reply.AwardedGoodsList)
            : throw new FormatException("There is no answer.");

    public static TablePlanConfigModel ParseInGameConfiguration(JsonObject json)
    {
        var plan = InGameConfigModelJsonConverter.ReadJson(json["configurations"]) ?? new();
        // The id stands beside the configurations, not within them, so it is set after the
        // conversion, even on an empty model.
        plan.planId = json.Int("planId");
        return plan;
    }

    private static RacerData ParseRacer(JsonObject json) =>
        new()
        {
            name = json.Text("name"),
            facebookId = json.Text("facebookId"),
            avatarId = json.Text("avatarId"),
            balance = json.Int("balance"),
            previousBalance = json.Int("previousBalance"),
            position = json.Int("position"),
            goods = ParseGoods(json, "goods"),
        };

    /// <summary>
    /// A missing, empty or non-array value gives null, so ParseGoodsList only sees arrays with
    /// entries.
    /// </summary>
    private static QuillmarGoodsList? ParseGoods(JsonObject json, string key) =>
        json[key] is JsonArray { Count: > 0 } goods ? QuillmarGoodsJsonParser.ParseGoodsList(goods) : null;
}
