/*
 * Turns the server's messages about the special stickers into the models that the controller works
 * with. SpecialStickersSocketComms registers each parser with a message code, and the parsed model
 * goes on to the controller's handler. Values are found by their position alone, so the numbers
 * here have to match the server's layout. The answers about progress and about an opened door
 * share two places, the doors at 5 and the bar of double stickers at 6, which the private helpers
 * read for both.
 */
namespace Kestrune.Client.Features.Stickers;

/// <summary>Reads the messages of the special stickers.</summary>
public static class SpecialStickersParser
{
    /// <summary>
    /// The balance is the full number of picks, which the controller sets instead of adding. Asset
    /// paths stay null when place 5 holds no full component.
    /// </summary>
    public static SpecialStickersPlanModel ParseGetActivePlanCommand(MMessage msg) =>
        new()
        {
            planState = msg.GetString(1),
            // The server says how many seconds the plan still runs.
            dates = new(0, DateUtils.EndIn(msg.GetLong(2)), 0, 0),
            picksBalance = msg.GetLong(3),
            assetPaths = msg.IsFullComp(5) ? BaseFeatureParser.ParseAssetPaths(msg.GetComp(5)) : null,
            dailyDuration = msg.GetLong(6),
            id = msg.GetInt(7),
        };

    /// <summary>
    /// Entries at place 3 that aren't composites are skipped, so later prizes would move up in the
    /// list.
    /// </summary>
    public static SpecialStickersProgressModel ParseUserPlanProgressCommand(MMessage msg)
    {
        var (collected, opened) = ParseDoors(msg.GetComp(5));
        var progress = new SpecialStickersProgressModel
        {
            dailyTimerDuration = msg.GetLong(1),
            picksBalance = msg.GetLong(2),
            stageGoods =
            [
                .. msg.GetComp(3).Params.OfType<CompositeParam>().Select(QuillmarGoodsParamsParser.ParseGoodsList),
            ],
            currentTierOrderId = msg.GetInt(4),
            collectedGoodsIndexes = collected,
            openedBoxesIndexes = opened,
            shinyCardAlbumJackpot = QuillmarGoodsParamsParser.ParseGoodsList(msg.GetComp(7)),
        };
        // Without a bar, these three properties keep the model's defaults. A balance of 3 with a
        // threshold of 10 makes the controller report a progression of 0.3.
        if (ParseDuplicationBar(msg) is { } bar)
            (progress.duplicationBalance, progress.duplicationBarThreshold, progress.duplicationBarGoods) = bar;
        return progress;
    }

    /// <summary>
    /// Both index lists hold the whole wall, not just the new door: the controller replaces its
    /// lists with them, and finds the new prize by comparison. From [2, 5] to [2, 5, 9], that is 9.
    /// </summary>
    public static SpecialStickersDoorUnlockModel ParseUnlockDoorResponseCommand(MMessage msg)
    {
        var (collected, opened) = ParseDoors(msg.GetComp(5));
        var door = new SpecialStickersDoorUnlockModel
        {
            planState = msg.GetString(1),
            tierState = msg.GetString(2),
            picksBalance = msg.GetLong(3),
            stageAwardedGoods = QuillmarGoodsParamsParser.ParseGoodsList(msg.GetComp(4)),
            collectedGoodsIndexes = collected,
            openedBoxesIndexes = opened,
            duplicationBarAwardedGoods = msg.TryGetGoods(7),
        };
        if (ParseDuplicationBar(msg) is { } bar)
            (door.duplicationBarCount, door.duplicationBarThreshold, door.duplicationBarGvItems) = bar;
        return door;
    }

    /// <summary>
    /// The threshold and the cap are raised to at least 1, so a 0 from the server can't become a
    /// divisor of zero.
    /// </summary>
    public static AwardDataModel ParseGameNotificationCommand(MMessage msg) =>
        new()
        {
            gameId = $"{msg.GetLong(1)}",
            gameEvent = msg.GetInt(2),
            awardedItemsAmount = msg.GetInt(3),
            gameItemsBalance = msg.GetInt(4),
            stageThreshold = Math.Max(1, msg.GetInt(5)),
            awardedCurrencyPerBarFill = msg.GetInt(6),
            inGameEventOccuredBalance = msg.GetInt(7),
            inGameEventOccuredCap = Math.Max(1, msg.GetInt(8)),
        };

    /// <summary>
    /// The amount is at 0, since this message is registered as having no status. It is added to the
    /// balance, not set.
    /// </summary>
    public static AwardedEndGameModel ParseNotifyAwardedPickersCommand(MMessage msg) =>
        new() { awardedFeatureCurrency = msg.GetInt(0) };

    /// <summary>
    /// Won prizes come first, then opened doors. Both are lists of integers, so the compiler
    /// wouldn't notice a swap.
    /// </summary>
    private static (List<int> Collected, List<int> Opened) ParseDoors(CompositeParam doors) =>
        (doors.GetComp(0).ToIntList(), doors.GetComp(1).ToIntList());

    private static (int Balance, int Threshold, QuillmarGoodsList Goods)? ParseDuplicationBar(MMessage msg)
    {
        const int place = 6;
        if (!msg.IsFullComp(place))
            return null;
        var bar = msg.GetComp(place);
        return (bar.GetInt(0), bar.GetInt(1), QuillmarGoodsParamsParser.ParseGoodsList(bar.GetComp(2)));
    }
}
