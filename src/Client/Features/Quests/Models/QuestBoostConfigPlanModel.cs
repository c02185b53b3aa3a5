namespace Kestrune.Client.Features.Quests;

/// <summary>All bags that can be found at tables.</summary>
public class QuestBoostConfigPlanModel : TablePlanConfigModel
{
    public List<QuestBoostConfigModel> boostConfigModels { get; set; } = [];
}
