using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// A list of any length in a <see cref="ScrollView"/>. It has hardly more rows than are visible at once; a row that has left the
/// view is reused for another item, and <see cref="Bind"/> fills it.
/// </summary>
public sealed class RecyclingList : Component
{
    /// <summary>The distance from the visible part within which rows are kept ready, in units.</summary>
    private const float Margin = 40;

    private readonly RowPlaces _lines = new();
    private readonly SortedDictionary<int, Node> _shown = [];
    private readonly Stack<Node> _spare = new();

    /// <summary>The indexes of visible rows that have to be filled again.</summary>
    private readonly HashSet<int> _stale = [];

    /// <summary>The item that each row shows; empty if <see cref="ItemAt"/> is null.</summary>
    private readonly Dictionary<Node, object?> _items = [];

    private ScrollView? _scroll;
    private bool _isUpdating;

    /// <summary>Creates an empty row below the given node; null uses the view's template "row".</summary>
    public Func<Node, Node>? MakeRow { get; set; }

    /// <summary>Fills a row with the item at an index.</summary>
    public Action<Node, int>? Bind { get; set; }

    /// <summary>
    /// Returns the item at an index, so that the keyboard focus follows its item when the order changes. If this is null, the
    /// focus stays at its index.
    /// </summary>
    public Func<int, object?>? ItemAt { get; set; }

    public int Count { get; private set; }

    /// <summary>The length of a row along the list, in units.</summary>
    public float RowLength { get; set; } = 60;

    /// <summary>Whether each row becomes as long as its content when it is filled.</summary>
    public bool FitRows { get; set; }

    public float Gap { get; set; }

    /// <summary>The free space after the last row, in units.</summary>
    public float EndRoom
    {
        get;
        set
        {
            field = value;
            FitContent();
        }
    }

    /// <summary>The length of all rows, as far as it is known, and the space after them.</summary>
    public float Length => _lines.Total + EndRoom;

    /// <summary>The number of items side by side.</summary>
    public int Columns { get; set; } = 1;

    /// <summary>The rows in or near the view by the indexes of their items, in order.</summary>
    public IReadOnlyDictionary<int, Node> Shown => _shown;

    /// <summary>Raised when rows have come into view or left it, or were filled again after a <see cref="Reset"/>.</summary>
    public Signal OnRowsChange { get; } = new();

    public ScrollView Scroll => _scroll ??= Node.GetOrAdd<ScrollView>();

    /// <summary>
    /// Shows a new number of items and fills all rows again. Rows that stay visible are kept, so that a press or the keyboard
    /// focus isn't lost.
    /// </summary>
    public void Reset(int count, bool keepPlace = false)
    {
        var isEmptied = count == 0 && _shown.Count > 0;
        Count = count;
        _lines.Reset((count + Columns - 1) / Columns, Gap, RowLength);
        foreach (var index in _shown.Keys.Where(index => index >= count).ToArray())
            Release(index);
        KeepKeyboard();
        _stale.UnionWith(_shown.Keys);
        FitContent();
        Scroll.Offset = keepPlace ? Scroll.Offset : 0;
        ShowRows();
        if (isEmptied)
            OnRowsChange.Raise();
        // While a row is being filled, ShowRows does nothing, so the other rows have to follow afterwards.
        if (_isUpdating)
            Scene.Main.Post(ShowRows);
    }

    /// <summary>
    /// Scrolls until an item is in the view: at the given place from 0 (start) to 1 (end) or, without one, by the shortest way.
    /// With 0 seconds, the list jumps there.
    /// </summary>
    public void Show(int index, float? place = null, double seconds = 0)
    {
        if (index < 0 || index >= Count)
            return;
        var line = index / Columns;
        for (var round = 0; round < (FitRows ? 3 : 1); round++)
        {
            var start = _lines.StartOf(line);
            Scroll.Show(start, start + _lines.LengthOf(line), place, seconds);
        }
    }

    protected override void OnCreate()
    {
        Scroll.OnScroll.Add(_ => ShowRows());
        MakeRow ??= Node.Child("row")?.Get<TemplateHolder>() is { } holder ? holder.Template.Create : null;
    }

    protected override void OnEnable() => ShowRows();

    protected override void OnResize() => ShowRows();

    private void ShowRows()
    {
        if (_isUpdating || !IsLive)
            return;
        var changed = false;
        _isUpdating = true;
        try
        {
            changed = Recycle();
        }
        finally
        {
            _isUpdating = false;
        }
        if (changed)
            OnRowsChange.Raise();
    }

    /// <summary>
    /// Reuses the rows that have left the view for the items that have entered it; true when any row has changed.
    /// </summary>
    private bool Recycle()
    {
        var start = Scroll.Offset - Margin;
        var end = Scroll.Offset + Scroll.ViewLength + Margin;
        var first = _lines.Count == 0 ? 0 : _lines.RowAt(start);
        var changed = false;
        foreach (var index in _shown.Keys.ToArray())
            if (index / Columns < first || _lines.StartOf(index / Columns) >= end)
                changed |= Release(index);
        // Rows that measure their content move the rows after them, so the end is checked each time.
        for (var line = first; line < _lines.Count && _lines.StartOf(line) < end; line++)
        for (var index = line * Columns; index < Math.Min(Count, (line + 1) * Columns); index++)
            if (!_shown.ContainsKey(index))
                changed |= Take(index);
            else if (_stale.Remove(index))
            {
                Fill(_shown[index], index);
                changed = true;
            }
        foreach (var (index, row) in _shown)
            Place(row, index);
        if (changed)
            PutInOrder();
        foreach (var row in _spare)
            row.Active = false;
        if (changed && FitRows)
            FitContent();
        return changed;
    }

    private bool Take(int index)
    {
        if (_spare.TryPop(out var row))
            TakeKeyboardFrom(row);
        else
            row =
                MakeRow?.Invoke(Scroll.Content) ?? throw new InvalidOperationException("The list has no row to show.");
        row.Active = true;
        _shown.Add(index, row);
        Fill(row, index);
        return true;
    }

    private bool Release(int index)
    {
        _shown.Remove(index, out var row);
        _stale.Remove(index);
        _spare.Push(row!);
        return true;
    }

    /// <summary>
    /// Moves the row with the keyboard focus to the new index of its item, or ends the focus if that index isn't shown.
    /// </summary>
    private void KeepKeyboard()
    {
        if (
            ItemAt == null
            || _shown.FirstOrDefault(shown => Scene.System<Keyboard>().Holds(shown.Value)) is not (var before, { } row)
        )
            return;
        var now = Enumerable.Range(0, Count).FirstOrDefault(index => Equals(ItemAt(index), _items[row]), -1);
        if (_shown.TryGetValue(now, out var other))
            (_shown[now], _shown[before]) = (row, other);
        else
            TakeKeyboardFrom(row);
    }

    /// <summary>
    /// Takes the keyboard focus from a row that is about to show another item, since the player has chosen the old one.
    /// </summary>
    private void TakeKeyboardFrom(Node row) => Scene.System<Keyboard>().Forget(row);

    /// <summary>Sorts the rows' nodes by their index, so that Tab visits them in this order.</summary>
    private void PutInOrder()
    {
        var last = -1;
        foreach (var row in _shown.Values)
        {
            if (row.Index < last)
                row.MoveToFront();
            last = row.Index;
        }
    }

    private void Fill(Node row, int index)
    {
        if (ItemAt != null)
            _items[row] = ItemAt(index);
        Scene.Guard(() => Bind?.Invoke(row, index), this);
        if (!FitRows || row.Get<IMeasured>() is not { } measured)
            return;
        var line = index / Columns;
        var size = measured.Measure(Breadth);
        var more = (Scroll.Horizontal ? size.Width : size.Height) - _lines.LengthOf(line);
        if (more == 0)
            return;
        if (_lines.StartOf(line) < Scroll.Offset)
            Scroll.Nudge(more);
        _lines.SetLength(line, _lines.LengthOf(line) + more);
    }

    private float Breadth =>
        ((Scroll.Horizontal ? Scroll.Content.Height : Scroll.Content.Width) - (Columns - 1) * Gap) / Columns;

    /// <summary>
    /// Places a row. Across the list, it is anchored to fractions of the content, so that it adapts to any width.
    /// </summary>
    private void Place(Node row, int index)
    {
        var (line, column) = (index / Columns, index % Columns);
        var (along, length) = (_lines.StartOf(line), _lines.LengthOf(line));
        var (low, high) = ((float)column / Columns, (column + 1f) / Columns);
        var (across, less) = (column * Gap / Columns, -(Columns - 1) * Gap / Columns);
        var pivot = row.Pivot;
        if (Scroll.Horizontal)
        {
            (row.AnchorMin, row.AnchorMax) = (new SKPoint(0, low), new SKPoint(0, high));
            row.SizeDelta = new SKSize(length, less);
            row.Position = new SKPoint(along + pivot.X * length, across + pivot.Y * less);
        }
        else
        {
            (row.AnchorMin, row.AnchorMax) = (new SKPoint(low, 0), new SKPoint(high, 0));
            row.SizeDelta = new SKSize(less, length);
            row.Position = new SKPoint(across + pivot.X * less, along + pivot.Y * length);
        }
    }

    private void FitContent()
    {
        if (Scroll.Horizontal)
            Scroll.Content.Width = Length;
        else
            Scroll.Content.Height = Length;
    }
}
