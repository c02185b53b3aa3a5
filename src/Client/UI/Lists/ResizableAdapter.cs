namespace Kestrune.Client.UI;

/// <summary>Fills a list of any length for the view that owns it. What fits can't be scrolled.</summary>
public abstract class ResizableAdapter : Component
{
    private int _prevVisibleItemsCount = -1;

    /// <summary>Another number of rows is in sight.</summary>
    public Signal<int> onVisibleItemCountChange { get; } = new();

    /// <summary>There is more than is seen at once.</summary>
    public bool overflowState { get; private set; }

    public RecyclingList list => field ??= Node.GetOrAdd<RecyclingList>();

    /// <summary>Shows so many items, each filled anew.</summary>
    public void SafeResetItems(int itemsCount, bool keepPlace = false)
    {
        list.Reset(itemsCount, keepPlace);
        OnItemsRefreshed();
    }

    protected override void OnEnable()
    {
        list.OnRowsChange.Add(OnItemsRefreshed);
        OnItemsRefreshed();
    }

    protected override void OnDisable() => list.OnRowsChange.Remove(OnItemsRefreshed);

    protected virtual void SetInteractable(bool value) => list.Scroll.PlayerScrolls = value;

    private void OnItemsRefreshed()
    {
        overflowState = list.Length > list.Scroll.ViewLength;
        SetInteractable(overflowState);
        if (list.Shown.Count == _prevVisibleItemsCount)
            return;
        _prevVisibleItemsCount = list.Shown.Count;
        onVisibleItemCountChange.Raise(_prevVisibleItemsCount);
    }
}
