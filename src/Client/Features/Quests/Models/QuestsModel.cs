namespace Kestrune.Client.Features.Quests;

/// <summary>All that the client knows of the player's quests.</summary>
public class QuestsModel
{
    private readonly QuestBoostConfigPlanModel _boostPlan = new();
    private List<QuestModel> _quests = [];

    public Action? onQuestUpdate { get; set; }

    public Action? onBoostConfigsUpdate { get; set; }

    public QuestModel? activeQuest { get; set; }

    /// <summary>When the next quest begins, in Unix seconds; 0 when the server hasn't told it.</summary>
    public long nextQuestDate { get; set; }

    public List<QuestModel> quests
    {
        get => _quests;
        set
        {
            _quests = value;
            onQuestUpdate.SafeInvoke();
        }
    }

    public List<QuestBoostConfigModel> boostConfigs
    {
        get => _boostPlan.boostConfigModels;
        set
        {
            _boostPlan.boostConfigModels = value;
            onBoostConfigsUpdate.SafeInvoke();
        }
    }
}
