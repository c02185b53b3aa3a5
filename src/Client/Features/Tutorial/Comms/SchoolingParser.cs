/*
 * Turns the fields of the tutorial's messages into the models that the schooling commands pass to
 * the controller. Fields are read by fixed position, so the numbers here must match the order in
 * which the server writes them.
 */
namespace Kestrune.Client.Features.Tutorial;

/// <summary>Reads the tutorial's messages.</summary>
public static class SchoolingParser
{
    /// <summary>
    /// The list of tables at 7 may be absent and is then empty; the other fields are read without
    /// such a check.
    /// </summary>
    public static SchoolingPlanModel ParsePlanCommand(MMessage msg) =>
        new()
        {
            planId = msg.GetInt(1),
            userMaxLevel = msg.GetInt(2),
            tutorialStatus = msg.GetString(3),
            planType = ParsePlanType(msg, 4),
            currentTutorialTierOrder = msg.GetInt(5),
            assetPaths = BaseFeatureParser.ParseAssetPaths(msg.GetComp(6)),
            lessonTables = msg.ContainsComp(7) ? msg.GetComp(7).ToIntList() : [],
        };

    public static SchoolingEndGameModel ParseEndGameCommand(MMessage msg) => new(msg.GetString(1), msg.GetInt(2));

    public static SchoolingPlanProgressModel ParsePlanProgressCommand(MMessage msg) =>
        new(msg.GetString(1), msg.GetInt(2), msg.GetInt(3), msg.GetInt(4), ParsePlanType(msg, 5));

    public static SchoolingCollectPrizeModel ParsePlanCollectCommand(MMessage msg) =>
        new(msg.GetLong(1), QuillmarGoodsParamsParser.ParseGoodsList(msg.GetComp(2)));

    public static SchoolingTutorialMovementModel ParseTutorialMovementCommand(MMessage msg) =>
        new(msg.GetComp(1).ToIntList(), msg.GetInt(3));

    public static ePlanType ParseUserPreferenceCommand(MMessage msg) => ParsePlanType(msg, 1);

    /// <summary>
    /// A cast from int to an enum accepts any number, so the value is checked before use. An
    /// undefined one throws, and no model is made from that message.
    /// </summary>
    private static ePlanType ParsePlanType(MMessage msg, int index) =>
        (ePlanType)msg.GetInt(index) is var type && Enum.IsDefined(type)
            ? type
            : throw new FormatException($"invalid plan type:{(int)type}");
}
