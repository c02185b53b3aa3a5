namespace Kestrune.Stage;

/// <summary>
/// An element of the scene: a name, a place in a parent, and the components that define its look and behaviour.
/// </summary>
public sealed partial class Node
{
    private readonly List<Node> _children = [];
    private readonly List<Component> _components = [];
    private bool _active = true;
    private int? _sortingOrder;
    private float _alpha = 1;

    /// <summary>Where the node was last drawn, and what has changed since then.</summary>
    internal Trace Trace;

    public Node(string name = "", Node? parent = null)
    {
        Name = name;
        parent?.Add(this);
    }

    public string Name { get; set; }

    public Node? Parent { get; private set; }

    /// <summary>The children, each drawn over those before it unless a <see cref="SortingOrder"/> changes this.</summary>
    public ReadOnlyList<Node> Children => new(_children);

    public ReadOnlyList<Component> Components => new(_components);

    public Scene Scene => SceneOrNull ?? throw new InvalidOperationException($"'{Path}' is not in a scene.");

    public Scene? SceneOrNull { get; private set; }

    public bool IsDestroyed { get; private set; }

    /// <summary>Whether the node itself is switched on. It appears only if all nodes above it are switched on, too.</summary>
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

    /// <summary>
    /// Whether this node holds nodes that are put aside for later. Their routines, tweens and animations pause, and continue when
    /// the nodes are moved back.
    /// </summary>
    public bool PutsAside { get; init; }

    /// <summary>Whether a node above this one has <see cref="PutsAside"/>.</summary>
    internal bool IsPutAside => Parent is { } parent && (parent.PutsAside || parent.IsPutAside);

    /// <summary>The opacity of this node and everything below it, from 0 to 1.</summary>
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

    /// <summary>
    /// Whether no node above this one is fully transparent. The node's own opacity doesn't count, since an animation may be about
    /// to fade it in.
    /// </summary>
    public bool HasSight => Parent is not { } parent || (parent._alpha > 0 && parent.HasSight);

    /// <summary>Whether the pointer can reach this node and everything below it.</summary>
    public bool Hittable { get; set; } = true;

    /// <summary>
    /// Lifts the node out of the drawing order of its tree: higher numbers are drawn later and hit first. Null leaves it in its
    /// place.
    /// </summary>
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

    /// <summary>
    /// Whether the nodes below are sorted only among themselves, so that their sorting orders don't lift them above other nodes.
    /// </summary>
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

    /// <summary>
    /// The names of the nodes that lead from the root to this one, such as "lobby/title". <see cref="Child"/> takes such a
    /// path.
    /// </summary>
    public string Path => Parent is { Parent: not null } ? $"{Parent.Path}/{Name}" : Name;

    /// <summary>The node's index among its parent's <see cref="Children"/>.</summary>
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

    /// <summary>The view, or part of a view, from which this node was made; null when it was made by code.</summary>
    internal Template? Origin { get; init; }

    public void MoveToFront() => Index = int.MaxValue;

    public void MoveToBack() => Index = 0;

    public Node Add(Node child)
    {
        child.MoveTo(this);
        return child;
    }

    /// <summary>
    /// Moves this node to another parent. There it keeps its <see cref="Position"/> or, with <paramref name="keepWorldPlace"/>,
    /// its place and size on the screen.
    /// </summary>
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

    /// <summary>Takes the node out of the tree without destroying it; it can be added again.</summary>
    public void Detach()
    {
        if (Parent == null)
            return;
        Leave();
        Parent = null;
        Sleep();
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
    /// Makes another copy of the view, or part of a view, from which this node was made. Later changes to this node aren't
    /// copied.
    /// </summary>
    public Node CreateAnother(Node parent) =>
        (Origin ?? throw new InvalidOperationException($"'{Path}' wasn't made from a view.")).Create(parent);

    /// <summary>Reports that something on this node looks different, so that the next frame draws it.</summary>
    public void Changed() => Report(News.Looks);

    public override string ToString() => Path;

    internal void EnterRoot(Scene scene) => Enter(scene);

    /// <summary>
    /// Notes what has changed on the node, and marks all nodes above it, so that a search from the root finds it.
    /// </summary>
    internal void Report(News news)
    {
        SceneOrNull?.Noted(news);
        if (news == News.None)
            return;
        Trace.News |= news;
        for (var above = Parent; above != null && !above.Trace.News.HasFlag(News.Below); above = above.Parent)
            above.Trace.News |= News.Below;
    }

    /// <summary>Reports a change that also affects everything below the node, such as another place.</summary>
    private void Moved() => Report(News.Place);

    /// <summary>Removes the node from its parent and from the picture.</summary>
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
