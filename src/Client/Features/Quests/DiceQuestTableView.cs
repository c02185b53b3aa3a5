/*
 * Connects the table marker of the base class to the quest's bags: the controller picks the config
 * for the table, and this view supplies its text and icon.
 */
namespace Kestrune.Client.Features.Quests;

/// <summary>Marks a table of the lobby at which bags for the quest can be found.</summary>
public sealed class DiceQuestTableView : CashInfoCompetitorQuestTableView
{
    [FromView]
    private readonly Picture _icon = null!;

    protected override BaseTableConfigData? tableConfig =>
        tableModel == null ? null : Bg.C.quest.ResolveTableBoost(tableModel);

    protected override bool isPlanActiveAndNotNull => Bg.C.quest.GetRunningDiceQuest() != null;

    protected override int featureType => FeatureControllerBase.noFeatureType;

    /// <summary>
    /// The cast relies on tableConfig, which only yields what ResolveTableBoost returns. A bagMaxDp
    /// of 50 is shown as "+50".
    /// </summary>
    protected override string GetFactorString(TableConfigData config) => $"+{((QuestBoostConfigModel)config).bagMaxDp}";

    /// <summary>
    /// ResolveTableBoost depends on the running quest and the loaded configs, so a change of
    /// either, or the quest's end, must refresh the marker.
    /// </summary>
    protected override void SubscribeToEvents()
    {
        listeners.Add(Bg.M.quests, nameof(QuestsModel.onQuestUpdate), OnModelChanged);
        listeners.Add(Bg.M.quests, nameof(QuestsModel.onBoostConfigsUpdate), OnModelChanged);
        listeners.Add(Bg.C.quest.onPlanTimerEnd, OnModelChanged);
    }

    protected override void OnSuccess(BaseTableConfigData config)
    {
        _icon.Sprite = Bg.assets.content.Sprite($"quests-bag-{((QuestBoostConfigModel)config).bagId}");
        base.OnSuccess(config);
    }
}
