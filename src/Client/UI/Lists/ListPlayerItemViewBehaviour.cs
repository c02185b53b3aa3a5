namespace Kestrune.Client.UI;

/// <summary>
/// Keeps the player's own row in a list visible: while it is scrolled out of view, a copy of it stands at the list's
/// edge.
/// </summary>
public sealed class ListPlayerItemViewBehaviour : Component
{
    /// <summary>The part of a row, in units of the scene, that may be hidden while the row still counts as visible.</summary>
    private const float Tolerance = 1;

    private readonly Listeners _listeners = new();
    private Action<Node, int>? _initItemViewHandler;
    private Node? _playerItemView;
    private bool _forceRefresh;

    /// <summary>The index of the player's row; -1 when the list has none.</summary>
    public int playerIndex { get; set; } = -1;

    private RecyclingList List => field ??= Node.Get<RecyclingList>()!;

    /// <summary>
    /// Sets the function that fills the copy of the player's row. It gets the copy and the index of that row.
    /// </summary>
    public void SetInitItemViewHandler(Action<Node, int> handler) => _initItemViewHandler = handler;

    /// <summary>Has the copy of the player's row filled again at its next update.</summary>
    public void Invalidate() => _forceRefresh = true;

    public void UpdateView()
    {
        var side = playerIndex < 0 || List.Count <= 1 || List.Scroll.Range <= 0 ? 0 : Side();
        if (side == 0)
        {
            Hide();
            return;
        }
        if (_forceRefresh || _playerItemView is not { Active: true })
            Fill();
        _forceRefresh = false;
        var top = side < 0 ? 0 : List.Scroll.ViewLength - List.RowLength;
        _playerItemView!.At(0, top, List.Scroll.Content.Width, List.RowLength);
    }

    protected override void OnEnable()
    {
        _listeners.Add(List.OnRowsChange, UpdateView);
        _listeners.Add(List.Scroll.OnScroll, _ => UpdateView());
        UpdateView();
    }

    protected override void OnDisable()
    {
        _listeners.Remove();
        Hide();
    }

    /// <summary>-1 when the player's row begins above the view, 1 when it ends below, and 0 when all of it is visible.</summary>
    private int Side()
    {
        var start = playerIndex * (List.RowLength + List.Gap) - List.Scroll.Offset;
        if (start < -Tolerance)
            return -1;
        return start + List.RowLength > List.Scroll.ViewLength + Tolerance ? 1 : 0;
    }

    private void Fill()
    {
        // The copy is inside the frame of the list, so that dragging it scrolls the list.
        _playerItemView ??= List.MakeRow!(Node);
        _playerItemView.Name = $"{Node.Name}_PlayerItemView";
        _playerItemView.MoveToFront();
        _playerItemView.Active = true;
        _initItemViewHandler?.Invoke(_playerItemView, playerIndex);
    }

    private void Hide()
    {
        if (_playerItemView != null)
            _playerItemView.Active = false;
    }
}
