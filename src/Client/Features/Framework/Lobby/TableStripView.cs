namespace Kestrune.Client.Features.Framework;

/// <summary>Something that a table of the lobby gives beyond coins. It takes the place of the table's times and cube.</summary>
public abstract class TableStripView : BgViewBehaviour, IModelReceiver<TableModel>, ICashInfoOccupier
{
    [FromView]
    private readonly Node _container = null!;

    private TableModel? _table;

    public bool isOccupied { get; private set; }

    public Signal onOccupationStateChange { get; } = new();

    public void SetModel(TableModel model)
    {
        _table = model;
        if (isAddedToHierarchy)
            UpdateView();
    }

    protected override void OnAdded()
    {
        base.OnAdded();
        UpdateView();
    }

    protected void UpdateView()
    {
        var isWanted = _table != null && Show(_table);
        TurnsView.Set(Node, _container, isWanted);
        if (isOccupied == isWanted)
            return;
        isOccupied = isWanted;
        onOccupationStateChange.Raise();
    }

    /// <summary>Shows what the table gives; false when that is nothing.</summary>
    protected abstract bool Show(TableModel table);
}
