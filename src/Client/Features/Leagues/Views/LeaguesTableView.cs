namespace Kestrune.Client.Features.Leagues;

/// <summary>Says on a table of the lobby that games there bring league points.</summary>
public sealed class LeaguesTableView : BgViewBehaviour, IModelReceiver<TableModel>
{
    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Label _factorText = null!;

    private readonly Listeners _tableListeners = new();
    private TableModel? _table;

    public bool isShown => _container.Active;

    private static BgLeaguesController Leagues => Bg.C.leagues;

    public void SetModel(TableModel model)
    {
        _tableListeners.Remove();
        _table = model;
        _tableListeners.Add(model, nameof(TableModel.onLockModeChanged), UpdateView);
        _tableListeners.Add(model, nameof(TableModel.onUnlockTable), UpdateView);
        UpdateView();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        listeners.Add(Leagues.onTableConfigsChanged, UpdateView);
        listeners.Add(Leagues.onPlanChanged, UpdateView);
        listeners.Add(Leagues.onPlanTimerEnd, UpdateView);
        UpdateView();
    }

    protected override void OnDestroy()
    {
        _tableListeners.Remove();
        base.OnDestroy();
    }

    private void UpdateView()
    {
        var config = _table?.IsTableActive() == true && Leagues.isActive ? Leagues.GetTableConfig(_table) : null;
        _container.Active = config != null;
        _factorText.Text = config == null ? "" : FormattableString.Invariant($"x{config.itemsFactor}");
    }
}
