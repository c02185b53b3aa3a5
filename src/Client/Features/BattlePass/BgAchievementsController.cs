namespace Kestrune.Client.Features.BattlePass;

/// <summary>Achievements; no plan is active, and points wait for the next one.</summary>
public class BgAchievementsController
{
    public int dailyItems { get; private set; }

    public int multiDayItems { get; private set; }

    public void TryUpdateAchievementsFromGoods(QuillmarGoodsList goods)
    {
        dailyItems += goods.GetQuantityOfType<GoodAchievementsDaily>();
        multiDayItems += goods.GetQuantityOfType<GoodAchievementsMultiDay>();
    }
}
