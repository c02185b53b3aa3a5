namespace Kestrune.Client.Features.Quests;

/// <summary>The tables at which a bag can be found, and the bag.</summary>
public class QuestBoostConfigModel : TableConfigData
{
    public List<string> tableGameVariants { get; set; } = [];

    public string? bagId { get; set; }

    public long bagMaxDp { get; set; }
}
