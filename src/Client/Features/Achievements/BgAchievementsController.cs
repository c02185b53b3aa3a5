namespace Kestrune.Client.Features.Achievements;

/// <summary>Achievements; no plan is active.</summary>
public class BgAchievementsController
{
    public bool isActive => false;

    public Signal onTableConfigsChanged { get; } = new();

    public Signal onPlanEnd { get; } = new();

    /// <summary>What a game at the table counts for.</summary>
    public virtual AchievementsTableConfigModel? GetTableConfig(TableModel? table) => null;
}
