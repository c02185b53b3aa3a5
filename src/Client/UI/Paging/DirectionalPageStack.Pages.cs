namespace Kestrune.Client.UI;

/// <summary>Finds the pages of the stack by their ids, and shows or hides them.</summary>
public partial class DirectionalPageStack
{
    private readonly OrderedDictionary<Node, int> _viewIds = [];
    private int[] _allIds = [];
    private Action<int>? _onNextPageChange;

    /// <summary>Sets the id of a page: 0 for the lowest one, 1 for the one that lies on it, and so on.</summary>
    public void SetPageId(Node page, int id)
    {
        if (page.Parent != _pageContainer)
            throw new ArgumentException($"{page} is not a child of pageContainer");
        if (id < 0)
            throw new ArgumentException($"{id} must be greater than -1");
        _viewIds[page] = id;
        _allIds = [.. allowNegativeIndex ? [-1] : Array.Empty<int>(), .. _viewIds.Values];
    }

    public Node GetPage(int index) => _pageContainer.Children[index];

    public bool HasPrev() => HasPrev(currentId);

    public bool HasNext() => HasNext(currentId);

    public bool HasPrev(int id) => GetPrevById(id) != null;

    public bool HasNext(int id) => GetNextById(id) != null;

    /// <summary>Whether the stack can turn from a page to the next one (left) or back (right).</summary>
    public bool CanMove(int fromId, Direction direction) => GetById(fromId, -(int)direction) != null;

    public Node? GetNext() => GetNextById(currentId)?.page;

    public (Node? page, int id)? GetNextById(int id) => GetById(id, 1);

    public (Node? page, int id)? GetPrevById(int id) => GetById(id, -1);

    /// <summary>
    /// Finds the page, and its id, at a distance from the given id: positive for later pages, negative for earlier
    /// ones. Null beyond the ends. With <see cref="allowNegativeIndex"/>, the place before the first page has the id -1
    /// and no page.
    /// </summary>
    public (Node? page, int id)? GetById(int id, int offset)
    {
        if (id == -1)
            return offset < 1 || pageCount == 0 ? null : (GetPage(0), _viewIds[GetPage(0)]);
        var place = Array.IndexOf(_allIds, id) + offset;
        if (place < 0 || place >= _allIds.Length)
            return null;
        return (FindPage(_allIds[place]), _allIds[place]);
    }

    /// <summary>
    /// Resolves as soon as the page with this id is the current one. Rejected if the stack changes to another page
    /// first.
    /// </summary>
    public IPromise OnPageArrival(int destId)
    {
        if (destId == currentId)
            return Promise.Resolved();
        var promise = new Promise();
        _onNextPageChange += id =>
        {
            if (id == destId)
                promise.Resolve();
            else
                promise.Reject(new InvalidOperationException($"instead of arriving at:{destId}, got to:{id}"));
        };
        return promise;
    }

    private Node? FindPage(int id) => _pageContainer.Children.FirstOrDefault(page => _viewIds[page] == id);

    /// <summary>
    /// Places the pages at rest: later pages wait beside the present one, and all earlier ones lie below it.
    /// </summary>
    private void Layout(int centerIndex)
    {
        for (var i = 0; i < pageCount; i++)
        {
            var isWaiting = i > centerIndex;
            SetPagePosition(GetPage(i), Place(isWaiting ? _nextCenterTransform : _centerTransform));
            TogglePage(GetPage(i), i == centerIndex || i == centerIndex + 1);
        }
    }

    private void TogglePage(Node page, bool isOn) => onPageStateChange.Raise((page, isOn));

    private void SetIndex(int id)
    {
        if (id == currentId)
            return;
        (prevId, currentId) = (currentId, id);
        onPageChange.Raise(id);
        var waiting = _onNextPageChange;
        _onNextPageChange = null;
        waiting?.Invoke(currentId);
    }
}
