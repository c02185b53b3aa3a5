namespace Kestrune.Client.Features.Achievements;

/// <summary>Marks a table at which games count for tasks.</summary>
public sealed class AchievementsTableView : CashInfoCompetitorQuestTableView
{
    protected override int featureType => FeatureControllerBase.noFeatureType;

    protected override string GetFactorString(TableConfigData config) => "";
}

/// <summary>Shows the plan's icon in its picture.</summary>
public sealed class AchievementsItemIcon() : BaseQuestItemIcon("achievements");
