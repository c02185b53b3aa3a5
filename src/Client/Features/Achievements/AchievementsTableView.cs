namespace Kestrune.Client.Features.Achievements;

/// <summary>Marks a table whose games count for a task. The table's stars say how much more they count.</summary>
public sealed class AchievementsTableView : CashInfoCompetitorQuestTableView
{
    protected override int featureType => FeatureControllerBase.noFeatureType;

    protected override string GetFactorString(TableConfigData config) => "";
}

/// <summary>Shows the plan's icon in its picture.</summary>
public sealed class AchievementsItemIcon() : BaseQuestItemIcon("achievements");
