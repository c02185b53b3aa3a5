/*
 * Puts a quest boost on a lobby table: Show asks the quest controller for the table's boost and
 * fills the icon and label from it. Changes to quests or boost settings, and the end of the plan
 * timer, run OnModelChanged.
 */
namespace Kestrune.Client.Meta;

/// <summary>Says on a table of the lobby that bags for the quest can be found there.</summary>
public sealed class DiceQuestTableView : BaseQuestTableView
{
    [FromView]
    private readonly Picture _icon = null!;

    [FromView]
    private readonly Label _factorText = null!;

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Bg.M.quests, nameof(QuestsModel.onQuestUpdate), OnModelChanged);
        listeners.Add(Bg.M.quests, nameof(QuestsModel.onBoostConfigsUpdate), OnModelChanged);
        listeners.Add(Bg.C.quest.onPlanTimerEnd, OnModelChanged);
    }

    protected override bool Show(TableModel table)
    {
        // Without a boost, the icon and text keep their earlier values, and only the false result
        // tells the caller.
        if (Bg.C.quest.ResolveTableBoost(table) is not { } boost)
            return false;
        _icon.Sprite = Bg.assets.content.Sprite($"quests-bag-{boost.bagId}");
        _factorText.Text = $"+{boost.bagMaxDp}";
        return true;
    }
}
