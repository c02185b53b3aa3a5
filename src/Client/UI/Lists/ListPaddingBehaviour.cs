namespace Kestrune.Client.UI;

/// <summary>Adds something below the last row of a list that is longer than its view.</summary>
public sealed class ListPaddingBehaviour : Component
{
    private readonly Listeners _listeners = new();

    [FromView(Optional = true)]
    private readonly Node? _bottomPadding = null;

    private Node? _spacingContainer;

    /// <summary>The number of rows by which a list may be shorter than its view, and still have the addition.</summary>
    public int itemCountExtraPadding { get; set; }

    public Node? bottomPaddingEnabled => _bottomPadding;

    public bool IsBottomPaddingEnabled => _bottomPadding is { Active: true };

    private ResizableListAdapter List => field ??= Node.Get<ResizableListAdapter>()!;

    /// <summary>Has to be called whenever a row is filled.</summary>
    /// <returns>Whether the row has gained or lost the addition.</returns>
    public bool ApplyBottomPadding(int modelCount, Node holder, int index)
    {
        if (_bottomPadding == null)
        {
            Bg.ReportError($"No bottom spacing:{_bottomPadding} or list:{List}");
            return false;
        }
        if (index + 1 == modelCount && List.list.GetDefaultMaxVisibleItemCount() - itemCountExtraPadding < modelCount)
        {
            _bottomPadding.MoveTo(holder);
            _bottomPadding.At(0, List.list.RowLength, holder.Width, _bottomPadding.Height);
            _bottomPadding.Active = true;
            List.list.EndRoom = _bottomPadding.Height;
            return true;
        }
        if (_bottomPadding.Parent != holder)
            return false;
        DisableBottomPadding();
        return true;
    }

    public void DisableBottomPadding()
    {
        if (_bottomPadding == null)
            return;
        _bottomPadding.Active = false;
        _bottomPadding.MoveTo(_spacingContainer!);
        List.list.EndRoom = 0;
    }

    protected override void OnCreate()
    {
        _spacingContainer = _bottomPadding?.Parent;
        DisableBottomPadding();
    }

    protected override void OnEnable()
    {
        UpdateView();
        _listeners.Add(List.onUpdateViewsHolder, UpdateView);
        _listeners.Add(List.onVisibleItemCountChange, _ => UpdateView());
    }

    protected override void OnDisable() => _listeners.Remove();

    private void UpdateView()
    {
        if (List.list.Shown.Count == 0)
            DisableBottomPadding();
    }
}
