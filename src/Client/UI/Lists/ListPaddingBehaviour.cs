namespace Kestrune.Client.UI;

/// <summary>Adds an extra node below the last row of a long list.</summary>
public sealed class ListPaddingBehaviour : Component
{
    private readonly Listeners _listeners = new();

    [FromView(Optional = true)]
    private readonly Node? _bottomPadding = null;

    private Node? _spacingContainer;

    /// <summary>
    /// How early the extra node appears: with 0, as soon as the rows no longer fit into the list's view; with 1, one
    /// row earlier.
    /// </summary>
    public int itemCountExtraPadding { get; set; }

    public Node? bottomPaddingEnabled => _bottomPadding;

    public bool IsBottomPaddingEnabled => _bottomPadding is { Active: true };

    private ResizableListAdapter List => field ??= Node.Get<ResizableListAdapter>()!;

    /// <summary>
    /// Moves the extra node below a row if that is the last one of a long list. Has to be called whenever a row is filled.
    /// </summary>
    /// <returns>Whether the extra node was placed below this row or taken from it, so that the row's length has changed.</returns>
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
