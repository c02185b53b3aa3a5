namespace Kestrune.Client.Features.Framework;

/// <summary>
/// Says on a table of the lobby that games there bring something for a feature, and how many times as much as usual. Its node
/// has the feature's name.
/// </summary>
public class CashInfoCompetitorQuestTableView : BaseQuestTableView
{
    [FromView]
    private readonly Label _factorText = null!;

    [FromView]
    private readonly Node _booster = null!;

    protected FeatureControllerBase controller => field ??= Bg.C.GetFeature(Node.Name);

    /// <summary>What stands beside the picture.</summary>
    protected virtual string GetFactorString(TableConfigData config) =>
        FormattableString.Invariant($"x{config.itemsFactor}");

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(controller.onPlanChanged, OnModelChanged);
        listeners.Add(controller.onTableConfigsChanged, OnModelChanged);
        listeners.Add(controller.onPlanTimerEnd, OnModelChanged);
        listeners.Add(Bg.C.boosters.onActiveIngameBoosterLobbyDataChanged, OnModelChanged);
    }

    protected override bool Show(TableModel table)
    {
        if (!controller.isPlanActive || controller.GetTableConfig(table) is not { } config)
            return false;
        _factorText.Text = GetFactorString(config);
        _booster.Active = Bg.C.boosters.IsFeatureInGameBoosterActiveInLobby(controller.featureType);
        return true;
    }
}
