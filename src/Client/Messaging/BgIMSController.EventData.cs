using System.Text.Json.Nodes;

namespace Kestrune.Client.Messaging;

/// <summary>Asks the message service for events on certain occasions.</summary>
public partial class BgIMSController
{
    /// <summary>
    /// The occasions on which the client asks the message service for events. Most of them have the number of their
    /// event.
    /// </summary>
    public enum EventDataRequestId
    {
        IMS_LOGIN_EVENT_ID = 1,
        IMS_END_GAME_EVENT_ID = 2,
        IMS_MISSING_MINIGAME_HEARTS_ID = 25,
        IMS_QUEST_COMPLETION_ID = 28,
        IMS_ALBUM_SET_COMPLETION_ID = 29,
        IMS_ALBUM_COMPLETION_ID = 30,
        IMS_PICKER_INSUFFICIENT_ID = 31,
        IMS_EXCHANGE_ID = 32,
        IMS_MONOPOLYROLLS_INSUFFICIENT_ID = 33,
        IMS_MONOPOLYGEMS_INSUFFICIENT_ID = 34,
        IMS_CLOSE_TOPICAL_LOUNGE_ID = 35,
        IMS_BINGO_BOOSTER_INSUFFICIENT_ID = 38,
        IMS_INSUFFICIENT_GEMS_ID = 42,
        IMS_RACE_COLLECT_FIRST_PRIZE = 45,
        IMS_PICKER_CLOSE_LOUNGE = 57,
        IMS_SCHOOLING_CLOSE_LOUNGE = 67,
        IMS_BATTLEPASS_CLOSE_LOUNGE = 70,
        IMS_PUZZLE_CLOSE_LOUNGE = 72,
        IMS_PUZZLE_PLAN_COMPLETED = 75,
        IMS_SPECIAL_STICKER_CLOSE_LOUNGE = 77,
        IMS_TILE_MATCHING_CLOSE_LOUNGE = 78,
        IMS_FORMULA_CLOSE_LOUNGE = 87,
        IMS_LEAGUES_CLOSE_LOUNGE = 93,
    }

    /// <summary>Asks for offers when the player can't pay for another try in a mini-game.</summary>
    /// <param name="requiredHearts">The gems that the player lacks.</param>
    public IPromise RequestMiniGameInsufficientHeartsData(long requiredHearts) =>
        RequestEventData(EventDataRequestId.IMS_MISSING_MINIGAME_HEARTS_ID, new() { ["mSRv"] = requiredHearts });

    public IPromise RequestQuestCompletionData(int completedQuestId) =>
        RequestEventData(EventDataRequestId.IMS_QUEST_COMPLETION_ID, new() { ["qPId"] = completedQuestId });

    public IPromise RequestAlbumSetCompletionData(IEnumerable<int> setOrdersIds, int albumId) =>
        RequestEventData(
            EventDataRequestId.IMS_ALBUM_SET_COMPLETION_ID,
            new() { ["aSIds"] = new JsonArray([.. setOrdersIds.Select(id => (JsonNode)$"{id}")]), ["cAId"] = albumId }
        );

    public IPromise RequestAlbumCompletionData(int albumId) =>
        RequestEventData(EventDataRequestId.IMS_ALBUM_COMPLETION_ID, new() { ["cAId"] = albumId });

    public IPromise RequestMonopoplyRollsInsufficientData() =>
        RequestEventData(EventDataRequestId.IMS_MONOPOLYROLLS_INSUFFICIENT_ID);

    /// <param name="requiredGems">The gems that the player lacks.</param>
    public IPromise RequestMonopoplyGemsInsufficientData(long requiredGems) =>
        RequestEventData(EventDataRequestId.IMS_MONOPOLYGEMS_INSUFFICIENT_ID, new() { ["mSRv"] = requiredGems });

    public IPromise RequestCloseTopicalLoungeData() => RequestEventData(EventDataRequestId.IMS_CLOSE_TOPICAL_LOUNGE_ID);

    public IPromise RequestRaceCollectFirstPrizeData() =>
        RequestEventData(EventDataRequestId.IMS_RACE_COLLECT_FIRST_PRIZE);

    public IPromise RequestClosePickerLoungeEventData() => RequestEventData(EventDataRequestId.IMS_PICKER_CLOSE_LOUNGE);

    public IPromise RequestCloseBattlepassLoungeEventData() =>
        RequestEventData(EventDataRequestId.IMS_BATTLEPASS_CLOSE_LOUNGE);
}
