namespace Kestrune.Client.Features.Achievements;

/// <summary>The game's services for the achievements. The prizes of tasks and steps have looks of their own.</summary>
public sealed class AchievementsBaseFeature(FeatureControllerBase feature) : FeatureServices(feature)
{
    /// <summary>The name of the place on a task's card where its prize is shown.</summary>
    public const string TASK = "achievements task";

    /// <summary>The name of the place above the progress bar where a step's prize is shown.</summary>
    public const string STEP = "achievements step";

    private static readonly Dictionary<string, GoodsTemplates> Looks = new()
    {
        [TASK] = new TaskGoodsTemplates(),
        [STEP] = new StepGoodsTemplates(),
    };

    public override void PopulateGoods(Node container, QuillmarGoodsList goods, eGoodsPrize goodsPrize) =>
        PopulateGoods(
            container,
            goods,
            $"{goodsPrize}",
            goodsPrize is eGoodsPrize.tierCollection or eGoodsPrize.plan
                ? CurrencyFormat.LONG_NO_DECIMAL
                : CurrencyFormat.SHORT_GROUP
        );

    public override void PopulateGoods(
        Node container,
        QuillmarGoodsList goods,
        string location,
        CurrencyFormat format
    ) =>
        Bg.C.goods.PopulateGoods(
            container,
            goods,
            Looks.GetValueOrDefault(location) ?? new PromotionGoodsTemplates_OneSizeWithCoins(),
            format,
            isCashier: true
        );

    protected override CurrencyFormat countFormat => CurrencyFormat.LONG_NO_DECIMAL;

    private sealed class TaskGoodsTemplates : PromotionGoodsTemplates_OneSizeWithCoins
    {
        public override SceneObjectRef? coinsTemplate { get; } = new("achievements/taskCoins");

        public override SceneObjectRef? simpleGoodTemplate { get; } = new("achievements/taskGood");
    }

    private sealed class StepGoodsTemplates : PromotionGoodsTemplates_OneSizeWithCoins
    {
        public override SceneObjectRef? coinsTemplate => Get("Picker_Coins_Plan");

        public override SceneObjectRef? simpleGoodTemplate => Get("Picker_Simple_Plan");
    }
}
