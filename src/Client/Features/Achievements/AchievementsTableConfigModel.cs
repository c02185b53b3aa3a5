namespace Kestrune.Client.Features.Achievements;

/// <summary>How much a game at certain tables counts for achievements.</summary>
public class AchievementsTableConfigModel : BaseTableConfigData
{
    /// <summary>0 for one star, 1 for two and 2 for three.</summary>
    public int taskGpsShift { get; set; }
}
