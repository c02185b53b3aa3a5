namespace Kestrune.Client.Features.BattlePass;

/// <summary>Achievements; no plan is active, and points wait for the next one.</summary>
public class BgAchievementsController
{
    public bool isActive => false;

    public Signal onTableConfigsChanged { get; } = new();

    public Signal onPlanEnd { get; } = new();

    public int dailyItems { get; private set; }

    public int multiDayItems { get; private set; }

    /// <summary>What a game at the table counts for.</summary>
    public virtual AchievementsTableConfigModel? GetTableConfig(TableModel? table) => null;

    public void TryUpdateAchievementsFromGoods(QuillmarGoodsList goods)
    {
        dailyItems += goods.GetQuantityOfType<GoodAchievementsDaily>();
        multiDayItems += goods.GetQuantityOfType<GoodAchievementsMultiDay>();
    }
}
