namespace Kestrune.Client.Features.Quests;

/// <summary>A bag with points for the quest, and the tables at which it can be found.</summary>
public class QuestBoostConfigModel : TableConfigData
{
    public List<string> tableGameVariants { get; set; } = [];

    public string? bagId { get; set; }

    public long bagMaxDp { get; set; }
}
