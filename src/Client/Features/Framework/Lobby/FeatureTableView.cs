namespace Kestrune.Client.Features.Framework;

/// <summary>
/// Says on a table of the lobby that games there bring something for a feature, and how many times as much as usual. It takes
/// the place of the table's times and cube. Its node has the feature's name.
/// </summary>
public class FeatureTableView : BgViewBehaviour, IModelReceiver<TableModel>, ICashInfoOccupier
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Picture _icon = null!;

    [FromView]
    private readonly Label _factorText = null!;

    [FromView]
    private readonly Node _booster = null!;

    private TableModel? _table;

    public bool isOccupied { get; private set; }

    public Signal onOccupationStateChange { get; } = new();

    protected FeatureControllerBase controller => field ??= Bg.C.GetFeature(Node.Name);

    public void SetModel(TableModel model)
    {
        _table = model;
        if (isAddedToHierarchy)
            UpdateView();
    }

    /// <summary>What stands beside the picture.</summary>
    protected virtual string GetFactorString(TableConfigData config) =>
        FormattableString.Invariant($"x{config.itemsFactor}");

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(controller.onPlanChanged, UpdateView);
        listeners.Add(controller.onTableConfigsChanged, UpdateView);
        listeners.Add(controller.onPlanTimerEnd, UpdateView);
        listeners.Add(Bg.C.boosters.onActiveIngameBoosterLobbyDataChanged, UpdateView);
        UpdateView();
    }

    protected void UpdateView()
    {
        var config = controller.isPlanActive && _table != null ? controller.GetTableConfig(_table) : null;
        TurnsView.Set(Node, _container, isWanted: config != null);
        if (config != null)
        {
            if (_icon.Sprite == null)
                controller.LoadIcon(icon => _icon.Sprite = icon);
            _factorText.Text = GetFactorString(config);
            _booster.Active = Bg.C.boosters.IsFeatureInGameBoosterActiveInLobby(controller.featureType);
        }
        if (isOccupied == (config != null))
            return;
        isOccupied = config != null;
        onOccupationStateChange.Raise();
    }
}
