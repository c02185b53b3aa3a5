namespace Kestrune.Client.Features.Framework;

/// <summary>
/// Marks a table whose games bring something for a feature, mostly with a factor. The mark takes the place of the signs for the
/// table's turn time and cube.
/// </summary>
public class CashInfoCompetitorQuestTableView : BaseQuestTableView, ICashInfoOccupier
{
    [FromView(Optional = true)]
    private readonly Label? _factorText = null;

    [FromView(Optional = true)]
    private readonly Node? _booster = null;

    public bool isCurrentlyOccupyingCashInfoSpace { get; private set; }

    public Signal onOccupationStateChange { get; } = new();

    /// <summary>The number by which boosters know the feature; -1 for a feature without boosters.</summary>
    protected virtual int featureType => controller.featureType;

    /// <summary>The text beside the mark's picture.</summary>
    protected virtual string GetFactorString(TableConfigData config) =>
        controller.growsWithTable ? FormattableString.Invariant($"x{config.itemsFactor}") : "";

    protected override void SubscribeToEvents()
    {
        base.SubscribeToEvents();
        listeners.Add(Bg.C.boosters.onActiveIngameBoosterLobbyDataChanged, UpdateView);
    }

    protected override void OnFail()
    {
        base.OnFail();
        Occupy(false);
    }

    protected override void OnSuccess(BaseTableConfigData config)
    {
        if (config is TableConfigData items)
            _factorText?.Text = GetFactorString(items);
        UpdateView();
        base.OnSuccess(config);
        Occupy(true);
    }

    private void UpdateView() => _booster?.Active = Bg.C.boosters.IsFeatureInGameBoosterActiveInLobby(featureType);

    private void Occupy(bool isOccupying)
    {
        if (isCurrentlyOccupyingCashInfoSpace == isOccupying)
            return;
        isCurrentlyOccupyingCashInfoSpace = isOccupying;
        onOccupationStateChange.Raise();
    }
}
