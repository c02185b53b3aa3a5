namespace Kestrune.Client.UI;

/// <summary>
/// Keeps the player's own row of a long list in sight: while it is scrolled away, a copy of it stands at the edge
/// behind which it has gone.
/// </summary>
public sealed class ListPlayerItemViewBehaviour : Component
{
    /// <summary>A row that is cut off by less counts as whole.</summary>
    private const float Tolerance = 1;

    private readonly Listeners _listeners = new();
    private Action<Node, int>? _initItemViewHandler;
    private Node? _playerItemView;
    private bool _forceRefresh;

    /// <summary>Which row is the player's; -1 when he isn't in the list.</summary>
    public int playerIndex { get; set; } = -1;

    private RecyclingList List => field ??= Node.Get<RecyclingList>()!;

    /// <summary>Fills the copy as the row itself is filled.</summary>
    public void SetInitItemViewHandler(Action<Node, int> handler) => _initItemViewHandler = handler;

    /// <summary>The player's row has changed.</summary>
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

    /// <summary>-1 when the row has gone above the view, 1 when below, 0 when all of it is seen.</summary>
    private int Side()
    {
        var start = playerIndex * (List.RowLength + List.Gap) - List.Scroll.Offset;
        if (start < -Tolerance)
            return -1;
        return start + List.RowLength > List.Scroll.ViewLength + Tolerance ? 1 : 0;
    }

    private void Fill()
    {
        // Inside the list's frame, so that a drag on it scrolls like one beside it.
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
