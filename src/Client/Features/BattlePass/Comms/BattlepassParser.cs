/*
 * Turns battle pass messages from the server into models by reading fields at fixed positions, and
 * keeps no state. The position and the getter together decide what a property receives, so both
 * must follow the message's layout. Progress is the nested case: each track is a composite of
 * stages, and each stage holds a state and its goods.
 */
namespace Kestrune.Client.Features.BattlePass;

/// <summary>Reads the messages about battle passes.</summary>
public static class BattlepassParser
{
    /// <summary>
    /// Copies the durations only; both timers of the new plan stay idle until OnPlanMessageRecieved
    /// starts one, the grace timer if planDuration is below 1.
    /// </summary>
    public static BattlepassPlanModel ParsePlanCommand(MMessage msg) =>
        new()
        {
            planId = msg.GetInt(1),
            planType = msg.GetInt(2),
            planDuration = msg.GetInt(3),
            graceDuration = msg.GetInt(4),
            stagesCompletedAmount = msg.GetInt(5),
            itemsBalance = msg.GetInt(6),
            itemsThreshold = msg.GetInt(7),
            premiumPassPrice = msg.GetFloat(8),
            premiumCrossPassPrice = msg.GetFloat(9),
            externalPackageId = msg.GetString(10),
            packageId = msg.GetString(11),
            packageMetaData = msg.GetString(12),
            assetPaths = BaseFeatureParser.ParseAssetPaths(msg.GetComp(13)),
        };

    /// <summary>Reads how many keys an event in a game has brought. This message has no status.</summary>
    public static BattlepassInGameAwardModel ParseInGameAwardCommand(MMessage msg) =>
        new()
        {
            planType = msg.GetInt(0),
            itemAssetId = msg.GetLong(1),
            gameEventId = msg.GetInt(2),
            awardedItems = msg.GetInt(3),
            itemsThreshold = msg.GetInt(4),
            itemsBalance = msg.GetInt(5),
            stageAssetId = msg.GetLong(6),
            gameId = msg.GetLong(7),
            numOfItemsAwardedDuringGame = msg.GetInt(8),
        };

    /// <summary>
    /// Position 13 is skipped, and the pass's type comes last, at 20. Field 8 must hold at least
    /// one good, because the first is taken.
    /// </summary>
    public static BattlepassProgressModel ParseProgressCommand(MMessage msg) =>
        new()
        {
            planState = msg.GetString(1),
            freemiumPassData = ParseBattlepassStagesData(msg.GetComp(2)),
            premiumPassData = ParseBattlepassStagesData(msg.GetComp(3)),
            currentStage = msg.GetInt(4),
            itemBalance = msg.GetInt(5),
            itemThreshold = msg.GetInt(6),
            isPremiumActive = msg.GetBool(7),
            battlePassGoodIdentifier = msg.GetGoods(8).Goods[0],
            isVaultActive = msg.GetBool(9),
            vaultBalance = msg.GetLong(10),
            vaultThreshold = msg.GetLong(11),
            fillBarReactivationAwardAmount = msg.GetGoods(12),
            prevStage = msg.GetInt(14),
            prevItemsBalance = msg.GetInt(15),
            didVaultJustUnlock = msg.GetBool(16),
            vaultStage = msg.TryGetInt(17),
            vaultPrevStage = msg.TryGetInt(18),
            previousStageThreshold = msg.TryGetInt(19),
            planType = msg.GetInt(20),
        };

    /// <summary>
    /// The record wants the type second, but the message carries it at 6.
    /// </summary>
    public static BattlepasStageAwardModel ParseStageAwardCommand(MMessage msg) =>
        new(msg.GetInt(1), msg.GetInt(6), msg.GetInt(2), msg.GetBool(3), msg.GetLong(4), msg.GetGoods(5));

    /// <summary>
    /// The vault's goods, at 3, stand between the free and the premium ones. All three share a
    /// type, so the compiler wouldn't notice a swap.
    /// </summary>
    public static BattlepassEndPlanAwardModel ParseEndPlanAwardCommand(MMessage msg) =>
        new(msg.GetLong(1), msg.GetGoods(2), msg.GetGoods(3), msg.GetGoods(4));

    /// <summary>
    /// All six values are ints, so only the order here keeps them apart: the type comes from 5, the
    /// present stage from 6.
    /// </summary>
    public static BattlepassEndGameModel ParseEndGameCommand(MMessage msg) =>
        new(msg.GetInt(5), msg.GetInt(1), msg.GetInt(2), msg.GetInt(3), msg.GetInt(4), msg.GetInt(6));

    public static BattlepassOpenOfferModel ParseOpenOfferCommand(MMessage msg) =>
        new(
            msg.GetInt(7),
            msg.GetGoods(1),
            msg.GetFloat(2),
            msg.GetFloat(3),
            msg.GetString(4),
            msg.GetString(5),
            msg.GetString(6)
        );

    /// <summary>
    /// A stage's index in this list serves as its id when an award is marked. Entries that aren't
    /// composites are dropped and later ones move up: with composites at 0 and 2 only, the second
    /// becomes stage 1.
    /// </summary>
    private static List<BattlepassStageData> ParseBattlepassStagesData(CompositeParam track) =>
        [.. track.Params.OfType<CompositeParam>().Select(ParseBattlepassStageData)];

    private static BattlepassStageData ParseBattlepassStageData(CompositeParam stage) =>
        new() { state = stage.GetString(0), goods = QuillmarGoodsParamsParser.ParseGoodsList(stage.GetComp(1)) };
}
