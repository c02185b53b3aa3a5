namespace Kestrune.Client.Features.Framework;

/// <summary>Something that a table of the lobby gives beyond coins. It takes the place of the table's times and cube.</summary>
public abstract class BaseQuestTableView : BgViewBehaviour, IModelReceiver<TableModel>, ICashInfoOccupier
{
    [FromView]
    private readonly Node _container = null!;

    private TableModel? _tableModel;

    public bool isCurrentlyOccupyingCashInfoSpace { get; private set; }

    public Signal onOccupationStateChange { get; } = new();

    public void SetModel(TableModel model)
    {
        _tableModel = model;
        if (isAddedToHierarchy)
            OnModelChanged();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        OnModelChanged();
    }

    /// <summary>The table or the feature has changed.</summary>
    protected void OnModelChanged()
    {
        var isWanted = _tableModel != null && Show(_tableModel);
        TurnsView.Set(Node, _container, isWanted);
        if (isCurrentlyOccupyingCashInfoSpace == isWanted)
            return;
        isCurrentlyOccupyingCashInfoSpace = isWanted;
        onOccupationStateChange.Raise();
    }

    /// <summary>Shows what the table gives; false when that is nothing.</summary>
    protected abstract bool Show(TableModel table);
}
