using SkiaSharp;

namespace Kestrune.Client.Game;

/// <summary>
/// A stack of like elements in a column, such as the checkers on a point. The last one lies on top and is taken first. Delegates
/// decide which elements may leave and come.
/// </summary>
public class DragAndDropArea : Component
{
    private const int MAX_ELEMENT_COUNT = 64;

    [FromView("container")]
    private readonly Node _container = null!;

    private readonly SKPoint[] _slots = new SKPoint[MAX_ELEMENT_COUNT];
    private float _templateHeight;

    /// <summary>The direction in which the stack grows.</summary>
    public enum Order
    {
        TopToBotton,
        BottomToTop,
    }

    public event Action<DragAndDropArea>? onEnterArea;
    public event Action<DragAndDropArea>? onExitArea;

    /// <summary>Raised when a press or a drag has begun in the area.</summary>
    public event Action<DragAndDropArea>? onSelected;
    public event Action<DragAndDropArea>? onDeselected;

    /// <summary>Raised when a first tap has chosen the area. The second tap says where its top element goes.</summary>
    public event Action<DragAndDropArea>? onDoubleTapSelected;
    public event Action<DragAndDropArea>? onDoubleTapDeselected;
    public event Action<DragAndDropArea>? onClick;
    public event Action<DragAndDropArea, Node>? onDragStart;
    public event Action<DragAndDropArea, Node>? onDragStop;
    public event Action<DragAndDropArea, Node>? onDropRejected;

    /// <summary>Raised when an element was dropped, with its new area, its old one, and the element if one was carried.</summary>
    public event Action<DragAndDropArea, DragAndDropArea, Node?>? onDropAccepted;
    public event Action<DragAndDropArea, DragAndDropArea?, int>? onElementsAdded;
    public event Action<DragAndDropArea, DragAndDropArea?, int>? onElementsMoved;
    public event Action<DragAndDropArea, int>? onElementsRemoved;
    public event Action<DragAndDropArea>? onElementsCountChanged;
    public event Action<DragAndDropArea>? onLayoutUpdate;

    /// <summary>Decides whether the top element may leave. Null lets every element leave.</summary>
    public Func<DragAndDropArea, bool>? acceptDragDelegate { get; set; }

    /// <summary>Decides whether an element may come. Null lets every element come.</summary>
    public Func<DragAndDropArea, Node?, bool>? acceptDropDelegate { get; set; }

    /// <summary>Returns how many elements stay in the area when another one comes. Without this delegate, all stay.</summary>
    public Func<int>? stayingCountDelegate { get; set; }

    public int id { get; set; }

    public DragAndDropController? controller { get; internal set; }

    public bool isDragabble { get; set; } = true;

    public bool isDropable { get; set; } = true;

    public Template elementTemplate { get; set; } = null!;

    public Order order { get; set; }

    /// <summary>The distance from the edge of the area to its first element.</summary>
    public float padding { get; set; }

    public float spacing { get; set; }

    /// <summary>The seconds that an element waits before it glides to its place in the stack.</summary>
    public float arrivalDelay { get; set; }

    public Node container => _container;

    public int elementCount => _container.Children.Count;

    public bool isEmpty => elementCount == 0;

    public bool CanDrag() => acceptDragDelegate?.Invoke(this) ?? true;

    public bool CanDrop(Node? element) => acceptDropDelegate?.Invoke(this, element) ?? true;

    public Node? Get(int index) => index >= 0 && index < elementCount ? Elements()[index] : null;

    public Node? GetLast() => Get(elementCount - 1);

    /// <summary>The elements from the bottom of the stack to its top.</summary>
    public IReadOnlyList<Node> Elements() => _container.Children;

    public List<T> Elements<T>()
        where T : class => _container.FindAll<T>();

    public void Put(Node element) => PutElement(element, null);

    public void PutElement(Node element, DragAndDropArea? source)
    {
        element.MoveTo(_container, keepWorldPlace: true);
        Arrange();
        onElementsAdded?.Invoke(this, source, 1);
        onElementsCountChanged?.Invoke(this);
        onElementsMoved?.Invoke(this, source, 1);
    }

    /// <summary>
    /// Moves an element (null for the top one) from another area to this one. If the areas have different kinds of elements, an
    /// element of this area's kind replaces it.
    /// </summary>
    public void Put(DragAndDropArea source, Node? element)
    {
        if (source.elementTemplate == elementTemplate)
            PutElement(element ?? source.Take(_container), source);
        else
        {
            if (element == null)
                source.RemoveElements(1);
            else
                source.RemoveElement(element);
            AddElements(1, source);
        }
        source.Arrange();
    }

    /// <summary>Hands the top element over to another parent. The others stay where they are.</summary>
    public Node Take(Node newParent)
    {
        var element = GetLast() ?? throw new InvalidOperationException($"'{Node.Path}' has nothing to take.");
        element.MoveTo(newParent, keepWorldPlace: true);
        onElementsRemoved?.Invoke(this, 1);
        onElementsCountChanged?.Invoke(this);
        return element;
    }

    public void RemoveElement(Node element)
    {
        Discard(element);
        onElementsRemoved?.Invoke(this, 1);
        onElementsCountChanged?.Invoke(this);
    }

    public void Add(int count) => AddElements(count, null);

    public void AddElements(int count, DragAndDropArea? source)
    {
        if (count < 1)
            return;
        var before = elementCount;
        for (var i = 0; i < count; i++)
            elementTemplate.Create(_container);
        Measure(elementCount);
        for (var i = before; i < elementCount; i++)
            Elements()[i].LocalPosition = _slots[i];
        Arrange();
        onElementsAdded?.Invoke(this, source, count);
        onElementsCountChanged?.Invoke(this);
    }

    public void RemoveElements(int count)
    {
        var removed = Math.Min(elementCount, Math.Abs(count));
        if (removed == 0)
            return;
        for (var i = 0; i < removed; i++)
            Discard(Elements()[^1]);
        Arrange();
        onElementsRemoved?.Invoke(this, -1);
        onElementsCountChanged?.Invoke(this);
    }

    public void SetCount(int count)
    {
        if (count > elementCount)
            AddElements(count - elementCount, null);
        else
            RemoveElements(elementCount - count);
    }

    /// <summary>Moves every element to its place in the stack.</summary>
    public void Arrange()
    {
        if (isEmpty)
            return;
        Measure(elementCount);
        for (var i = 0; i < elementCount; i++)
        {
            var element = Elements()[i];
            element.Tween().Kill();
            if (SKPoint.Distance(element.LocalPosition, _slots[i]) < 0.01f)
                continue;
            if (controller is { animateLayout: true } and var mover)
                DragAndDropController.Glide(
                    element,
                    _slots[i],
                    mover.layoutDuration,
                    mover.layoutEase,
                    delay: arrivalDelay
                );
            else
                element.LocalPosition = _slots[i];
        }
        onLayoutUpdate?.Invoke(this);
    }

    /// <summary>The place where one more element would lie.</summary>
    public SKPoint GetNextPosition()
    {
        var staying = stayingCountDelegate?.Invoke() ?? elementCount;
        return CalculatePosition(staying + 1, staying);
    }

    /// <summary>Where the element with this index lies in a stack of <c>count</c> elements, in the scene's coordinates.</summary>
    public SKPoint CalculatePosition(int count, int index)
    {
        Measure(count);
        return _container.ToWorld.MapPoint(_slots[Math.Clamp(index, 0, count - 1)]);
    }

    public SKPoint GetElementPosition(int index) =>
        Get(index) is { } element ? _container.ToWorld.MapPoint(element.LocalPosition) : default;

    public bool Contains(SKPoint point) => _container.WorldBounds.Contains(point);

    public bool Intersects(Node element, out SKRect overlap) =>
        _container.WorldBounds.Intersects(element.WorldBounds, out overlap);

    /// <summary>How much of this area an element covers, in square units.</summary>
    public float Intersection(Node element) => Intersects(element, out var overlap) ? overlap.Area() : 0;

    public bool Overlaps(Node element) => Intersects(element, out _);

    internal void Enter() => onEnterArea?.Invoke(this);

    internal void Exit() => onExitArea?.Invoke(this);

    internal void Select() => onSelected?.Invoke(this);

    internal void Deselect() => onDeselected?.Invoke(this);

    internal void DoubleTapSelect() => onDoubleTapSelected?.Invoke(this);

    internal void DoubleTapDeselect() => onDoubleTapDeselected?.Invoke(this);

    internal void Click() => onClick?.Invoke(this);

    internal void StartDrag(Node element) => onDragStart?.Invoke(this, element);

    internal void StopDrag(Node element) => onDragStop?.Invoke(this, element);

    internal void RejectDrop(Node element) => onDropRejected?.Invoke(this, element);

    internal void AcceptDrop(DragAndDropArea from, Node? element) => onDropAccepted?.Invoke(this, from, element);

    /// <summary>
    /// Works out the places of a number of elements. If the area is too short for them, they lie closer together.
    /// </summary>
    private void Measure(int count)
    {
        var room = _container.Size;
        var height = isEmpty ? TemplateHeight() : Elements()[0].Height;
        var step = spacing + height;
        if (count > 1 && room.Height < padding + step * count)
            step = (room.Height - padding - height) / (count - 1);
        for (var i = 0; i < count; i++)
        {
            var fromEdge = height / 2 + padding + step * i;
            _slots[i] = new SKPoint(room.Width / 2, order == Order.TopToBotton ? fromEdge : room.Height - fromEdge);
        }
    }

    private float TemplateHeight()
    {
        if (_templateHeight == 0)
            _templateHeight = elementTemplate.Create(new Node()).Height;
        return _templateHeight;
    }

    /// <summary>Takes an element out of the stack at once, since a destroyed node stands in its tree until the frame ends.</summary>
    private void Discard(Node element)
    {
        element.Active = false;
        element.MoveTo(Scene.Root);
        element.Destroy();
    }
}
