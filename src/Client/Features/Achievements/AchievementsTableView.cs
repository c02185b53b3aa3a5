namespace Kestrune.Client.Features.Achievements;

/// <summary>Marks a table that has stars, which some tasks ask for.</summary>
public sealed class AchievementsTableView : CashInfoCompetitorQuestTableView
{
    protected override int featureType => FeatureControllerBase.noFeatureType;

    protected override string GetFactorString(TableConfigData config) => "";
}

/// <summary>Puts the icon of the achievements' plan into the picture on the same node.</summary>
public sealed class AchievementsItemIcon() : BaseQuestItemIcon("achievements");
