namespace Kestrune.Stage;

/// <summary>
/// A thing in the scene: a name, a place under a parent, a rectangle, and the components that make it look or behave.
/// </summary>
public sealed partial class Node
{
    private readonly List<Node> _children = [];
    private readonly List<Component> _components = [];
    private bool _active = true;
    private int? _sortingOrder;
    private float _alpha = 1;

    /// <summary>What it left on the picture when it was last drawn, and what has happened since.</summary>
    internal Trace Trace;

    public Node(string name = "", Node? parent = null)
    {
        Name = name;
        parent?.Add(this);
    }

    public string Name { get; set; }

    public Node? Parent { get; private set; }

    /// <summary>Children in drawing order: the last one lies on top.</summary>
    public ReadOnlyList<Node> Children => new(_children);

    public ReadOnlyList<Component> Components => new(_components);

    public Scene Scene => SceneOrNull ?? throw new InvalidOperationException($"'{Path}' is not in a scene.");

    public Scene? SceneOrNull { get; private set; }

    public bool IsDestroyed { get; private set; }

    /// <summary>The node's own switch; it is live only when all above it are on too.</summary>
    public bool Active
    {
        get => _active;
        set
        {
            if (_active == value || IsDestroyed)
                return;
            _active = value;
            Moved();
            RequestLayout();
            if (SceneOrNull != null)
                RefreshAll();
        }
    }

    public bool IsActiveInTree => SceneOrNull != null && _active && (Parent?.IsActiveInTree ?? true);

    /// <summary>For what is only put aside: whatever goes on there rests, and goes on when its node is moved back.</summary>
    public bool IsShelf { get; init; }

    /// <summary>It lies on a shelf, or something above it does.</summary>
    internal bool IsPutAside => Parent is { } parent && (parent.IsShelf || parent.IsPutAside);

    /// <summary>Fades this node and everything below it.</summary>
    public float Alpha
    {
        get => _alpha;
        set
        {
            if (_alpha == value)
                return;
            _alpha = value;
            Moved();
        }
    }

    /// <summary>Nothing above has faded out. What fades itself comes back by itself.</summary>
    internal bool HasSight => Parent is not { } parent || (parent._alpha > 0 && parent.HasSight);

    /// <summary>When false, neither this node nor anything below it is met by the pointer.</summary>
    public bool Hittable { get; set; } = true;

    /// <summary>Lifts the node out of its place in the tree: higher numbers are drawn later and hit first.</summary>
    public int? SortingOrder
    {
        get => _sortingOrder;
        set
        {
            if (_sortingOrder == value)
                return;
            SceneOrNull?.Lose(this);
            SceneOrNull?.CountLifted((value.HasValue ? 1 : 0) - (_sortingOrder.HasValue ? 1 : 0));
            _sortingOrder = value;
            Moved();
        }
    }

    /// <summary>Whether the sorting orders below this node count only among themselves.</summary>
    internal bool SortsWithin
    {
        get
        {
            foreach (var component in _components)
                if (component is Wrapper { IsLive: true, SortsWithin: true })
                    return true;
            return false;
        }
    }

    /// <summary>Names from the root down to this node, for logs and lookups.</summary>
    public string Path => Parent is { Parent: not null } ? $"{Parent.Path}/{Name}" : Name;

    /// <summary>Place among the children of the parent.</summary>
    public int Index
    {
        get => Parent?._children.IndexOf(this) ?? 0;
        set
        {
            var index = Math.Clamp(value, 0, (Parent?._children.Count ?? 1) - 1);
            if (Parent == null || index == Index)
                return;
            SceneOrNull?.Lose(this);
            Parent._children.Remove(this);
            Parent._children.Insert(index, this);
            Moved();
            Parent.RequestLayout();
        }
    }

    /// <summary>What it was made from.</summary>
    internal Template? Origin { get; init; }

    public void MoveToFront() => Index = int.MaxValue;

    public void MoveToBack() => Index = 0;

    public Node Add(Node child)
    {
        child.MoveTo(this);
        return child;
    }

    /// <summary>Hangs this node under another parent, at its place on screen or (by default) at the same local place.</summary>
    public void MoveTo(Node parent, bool keepWorldPlace = false)
    {
        if (IsDestroyed || parent == Parent)
            return;
        if (parent == this || parent.IsBelow(this))
            throw new InvalidOperationException($"'{Path}' can't move below itself.");
        var place = keepWorldPlace ? WorldPosition : default;
        var scale = keepWorldPlace ? WorldScale : 1;
        var wasInScene = SceneOrNull != null;
        Leave();
        Parent = parent;
        parent._children.Add(this);
        Displace();
        Enter(parent.SceneOrNull);
        if (keepWorldPlace)
        {
            WorldScale = scale;
            WorldPosition = place;
        }
        parent.RequestLayout();
        Moved();
        if (wasInScene || SceneOrNull != null)
            RefreshAll();
    }

    /// <summary>Takes the node out of the tree without ending it; it can be added again.</summary>
    public void Detach()
    {
        if (Parent == null)
            return;
        Leave();
        Parent = null;
        Rest();
        Enter(null);
        Displace();
    }

    public T Add<T>()
        where T : Component, new() => Add(new T());

    public T Add<T>(T component)
        where T : Component
    {
        component.Node = this;
        _components.Add(component);
        Report(News.None);
        RequestLayout();
        Refresh(component);
        return component;
    }

    public T GetOrAdd<T>()
        where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>
    /// Another copy, under a parent, of the view or part of a view from which this node was made. What happened to this
    /// one since then doesn't count.
    /// </summary>
    public Node CreateAnother(Node parent) =>
        (Origin ?? throw new InvalidOperationException($"'{Path}' wasn't made from a view.")).Create(parent);

    /// <summary>Something on this node looks different: the next frame draws it.</summary>
    public void Changed() => Report(News.Looks);

    public override string ToString() => Path;

    internal void EnterRoot(Scene scene) => Enter(scene);

    /// <summary>Whoever has news is found from the root, since everything above it has news of what is below.</summary>
    internal void Report(News news)
    {
        SceneOrNull?.Noted(news);
        if (news == News.None)
            return;
        Trace.News |= news;
        for (var above = Parent; above != null && !above.Trace.News.HasFlag(News.Below); above = above.Parent)
            above.Trace.News |= News.Below;
    }

    /// <summary>The node looks as before, but elsewhere, with all below it.</summary>
    private void Moved() => Report(News.Place);

    /// <summary>Leaves its parent and the picture.</summary>
    private void Leave()
    {
        if (Parent == null)
            return;
        SceneOrNull?.Lose(this);
        Parent.Report(News.Below);
        Parent.RequestLayout();
        Parent._children.Remove(this);
    }

    private void Enter(Scene? scene)
    {
        if (SceneOrNull == scene)
            return;
        if (_sortingOrder.HasValue)
        {
            SceneOrNull?.CountLifted(-1);
            scene?.CountLifted(1);
        }
        SceneOrNull = scene;
        foreach (var child in _children)
            child.Enter(scene);
    }
}
