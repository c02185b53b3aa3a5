namespace Kestrune.Client.Features.Achievements;

/// <summary>Says on a table that games there count for a task. How much more they count is seen by the table's stars.</summary>
public sealed class AchievementsTableView : CashInfoCompetitorQuestTableView
{
    protected override int featureType => FeatureControllerBase.noFeatureType;

    protected override string GetFactorString(TableConfigData config) => "";
}

/// <summary>Shows in its picture what stands for the plan.</summary>
public sealed class AchievementsItemIcon() : BaseQuestItemIcon("achievements");
