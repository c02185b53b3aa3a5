namespace Kestrune.Client.UI;

/// <summary>
/// The base of adapters through which a view fills a list. A list that fits into its frame usually can't be scrolled.
/// </summary>
public abstract class ResizableAdapter : Component
{
    private int _prevVisibleItemsCount = -1;

    /// <summary>Raised with the new number of visible items, when it has changed.</summary>
    public Signal<int> onVisibleItemCountChange { get; } = new();

    /// <summary>Whether the list is longer than its view.</summary>
    public bool overflowState { get; private set; }

    public RecyclingList list => field ??= Node.GetOrAdd<RecyclingList>();

    /// <summary>Sets the number of items, and fills the visible ones again.</summary>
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
