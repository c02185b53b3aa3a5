namespace Kestrune.Client.Features.Framework;

/// <summary>Reads what the messages of several features have in common.</summary>
public static class BaseFeatureParser
{
    private const int Bundles = 0;
    private const int Images = 1;
    private const int PlanId = 1;
    private const int Tables = 2;
    private const int TablesAlone = 1;
    private const int Currency = 1;
    private const int Game = 2;

    /// <summary>Reads a plan's id, its dates and the paths of its looks: the values 1 to 6 of the message.</summary>
    public static TPlan ParsePlan<TPlan, TProgress>(MMessage msg)
        where TPlan : FeaturePlan<TProgress>, new()
        where TProgress : class =>
        new()
        {
            id = msg.GetInt(1),
            dates = ParseFeatureDates(msg, 2, 3, 4, 5),
            assetPaths = ParseAssetPaths(msg.GetComp(6)),
        };

    public static AssetsPaths? ParseAssetPaths(CompositeParam? comp)
    {
        if (comp == null)
            return null;
        var bundles = Texts(comp, Bundles);
        var images = Texts(comp, Images);
        return new AssetsPaths
        {
            loungePath = bundles.ElementAtOrDefault(0),
            ingamePath = bundles.ElementAtOrDefault(1),
            buttonBundlePath = bundles.ElementAtOrDefault(2),
            iconImagePath = images.ElementAtOrDefault(0),
            buttonImagePath = images.ElementAtOrDefault(1),
        };
    }

    /// <summary>
    /// Reads a plan's dates from the values at these indexes. A date whose index is below 0 isn't in the message. All are 0
    /// when one can't be read.
    /// </summary>
    public static FeatureDates ParseFeatureDates(
        MMessage msg,
        int startDateIdx,
        int endDateIdx,
        int previewDateIdx,
        int postviewDateIdx
    )
    {
        try
        {
            return new FeatureDates(
                msg.GetLong(startDateIdx),
                msg.GetLong(endDateIdx),
                previewDateIdx < 0 ? 0 : msg.GetLong(previewDateIdx),
                postviewDateIdx < 0 ? 0 : msg.GetLong(postviewDateIdx)
            );
        }
        catch (Exception error)
        {
            QuillmarLogger.Error(error.Message);
            return default;
        }
    }

    /// <summary>Reads what an event of a game has brought. Some features leave out the last values, or add their own.</summary>
    public static AwardDataModel ParseAward(MMessage msg) =>
        new()
        {
            planId = msg.GetInt(0),
            iconAssetIndex = msg.GetInt(1),
            gameEvent = msg.GetInt(2),
            awardedItemsAmount = msg.GetInt(3),
            stageThreshold = msg.GetInt(4),
            gameItemsBalance = msg.GetInt(5),
            chestAssetIndex = msg.TryGetInt(6),
            gameId = msg.TryGetString(7),
            awardedGameItemsAmount = msg.TryGetInt(8),
        };

    /// <summary>
    /// Reads the points of the board on which something can be won. If one of them isn't a number, only their texts are kept.
    /// </summary>
    public static void ReadPoints(AwardDataModel award, CompositeParam points)
    {
        award.goodsTrianglesPositionsString = points.ToStringList();
        if (award.goodsTrianglesPositionsString.TrueForAll(point => point == "" || int.TryParse(point, out _)))
            award.goodsTrianglesPositions = points.ToIntList();
    }

    public static TablePlanConfigModel ParseTablePlanConfig(MMessage msg, string featureName)
    {
        var plan = ParseTables(msg, featureName, Tables);
        plan.planId = msg.GetInt(PlanId);
        return plan;
    }

    /// <summary>Reads what games at each table bring, from a message that doesn't name the plan.</summary>
    public static TablePlanConfigModel ParseTableConfigs(MMessage msg, string featureName) =>
        ParseTables(msg, featureName, TablesAlone);

    public static AwardedEndGameModel ParseEndGameCurrencyAwardedCommand(MMessage msg) =>
        new() { awardedFeatureCurrency = msg.GetInt(Currency), gameId = msg.TryGetLong(Game) };

    private static TablePlanConfigModel ParseTables(MMessage msg, string featureName, int tables)
    {
        var plan = new TablePlanConfigModel
        {
            bar = BarState.Create(msg.TryGetInt(tables + 1), msg.TryGetInt(tables + 2)),
        };
        if (msg.IsFullComp(tables))
            plan.configs = TablePlanConfigModel.ParseTableConfiguration(msg.GetComp(tables));
        else
            QuillmarLogger.Debug($"{featureName}: table configs are empty comp");
        return plan;
    }

    private static List<string> Texts(CompositeParam comp, int index) =>
        comp.ContainsComp(index) && !comp.GetComp(index).IsEmptyComp() ? comp.GetComp(index).ToStringList() : [];
}
