namespace Kestrune.Client.Features.Framework;

/// <summary>Marks a table of the lobby whose games bring something for a feature. The node has the feature's name.</summary>
public abstract class BaseQuestTableView : BgViewBehaviour, IModelReceiver<TableModel>
{
    [FromView]
    private readonly Node _container = null!;

    public bool isShown => _container.Active;

    protected TableModel? tableModel { get; private set; }

    protected FeatureControllerBase controller => field ??= Bg.C.GetFeature(Node.Name);

    /// <summary>What games at this table bring for the feature; null when they bring nothing, or that isn't known yet.</summary>
    protected virtual BaseTableConfigData? tableConfig =>
        tableModel == null ? null : controller.GetTableConfig(tableModel);

    protected virtual bool isPlanActiveAndNotNull => controller.doGamesCount;

    public virtual void SetModel(TableModel model)
    {
        tableModel = model;
        if (isAddedToHierarchy)
            OnModelChanged();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        SubscribeToEvents();
        OnModelChanged();
    }

    protected virtual void SubscribeToEvents()
    {
        listeners.Add(controller.onPlanChanged, OnModelChanged);
        listeners.Add(controller.onTableConfigsChanged, OnModelChanged);
        listeners.Add(controller.onPlanTimerEnd, OnModelChanged);
    }

    /// <summary>Shows the mark if the table's games bring something for the feature now, and hides it otherwise.</summary>
    protected void OnModelChanged()
    {
        if (tableModel != null && isPlanActiveAndNotNull && tableConfig is { } config)
            OnSuccess(config);
        else
            OnFail();
    }

    protected virtual void OnFail() => SwappingContainer.Set(Node, _container, isWanted: false);

    protected virtual void OnSuccess(BaseTableConfigData config) =>
        SwappingContainer.Set(Node, _container, isWanted: true);
}
