namespace Kestrune.Client.Features.Quests;

/// <summary>All bags of points that can be won.</summary>
public class QuestBoostConfigPlanModel : TablePlanConfigModel
{
    public List<QuestBoostConfigModel> boostConfigModels { get; set; } = [];
}
