namespace Kestrune.Client.Features.Quests;

/// <summary>The tables at which a bag of points can be won.</summary>
public class QuestBoostConfigModel : TableConfigData
{
    public List<string> tableGameVariants { get; set; } = [];

    public string? bagId { get; set; }

    public long bagMaxDp { get; set; }
}
