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

    /// <summary>The first component of this node that is a T: a class or an interface.</summary>
    public T? Get<T>()
        where T : class
    {
        foreach (var component in _components)
            if (component is T found && !component.IsDestroyed)
                return found;
        return null;
    }

    /// <summary>The first T on this node or below it, parents before children.</summary>
    public T? Find<T>(bool includeInactive = false)
        where T : class
    {
        if (!includeInactive && !_active)
            return null;
        if (Get<T>() is { } own)
            return own;
        foreach (var child in _children)
            if (child.Find<T>(includeInactive) is { } found)
                return found;
        return null;
    }

    /// <summary>Every T on this node and below it, parents before children.</summary>
    public List<T> FindAll<T>(bool includeInactive = false)
        where T : class
    {
        var found = new List<T>();
        Collect(found, includeInactive);
        return found;
    }

    /// <summary>The first T on this node or above it.</summary>
    public T? FindAbove<T>()
        where T : class
    {
        for (var node = this; node != null; node = node.Parent)
            if (node.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>A descendant by its path of names, such as "window/title"; null when there is none.</summary>
    public Node? Child(string path)
    {
        var node = this;
        foreach (var name in path.Split('/'))
        {
            node = node._children.Find(c => c.Name == name);
            if (node == null)
                return null;
        }
        return node;
    }

    /// <summary>The first node of this name anywhere below, hidden ones included, depth first.</summary>
    public Node? Descendant(string name)
    {
        foreach (var child in _children)
        {
            if (child.Name == name)
                return child;
            if (child.Descendant(name) is { } found)
                return found;
        }
        return null;
    }

    public bool IsBelow(Node other)
    {
        for (var node = Parent; node != null; node = node.Parent)
            if (node == other)
                return true;
        return false;
    }

    /// <summary>Ends this node and all below it when the frame is over. Until then it still stands in the tree.</summary>
    public void Destroy()
    {
        if (SceneOrNull is { } scene)
            scene.DestroyLater(this);
        else
            End();
    }

    /// <summary>
    /// Another copy, under a parent, of the view or part of a view from which this node was made. What happened to this
    /// one since then doesn't count.
    /// </summary>
    public Node CreateAnother(Node parent) =>
        (Origin ?? throw new InvalidOperationException($"'{Path}' wasn't made from a view.")).Create(parent);

    public void DestroyChildren()
    {
        foreach (var child in _children.ToArray())
            child.Destroy();
    }

    /// <summary>Something on this node looks different: the next frame draws it.</summary>
    public void Changed() => Report(News.Looks);

    /// <summary>The node looks as before, but elsewhere, with all below it.</summary>
    private void Moved() => Report(News.Place);

    public override string ToString() => Path;

    internal bool WantsLive(Component component) => component.Enabled && !component.IsDestroyed && IsActiveInTree;

    internal void Refresh(Component component)
    {
        var live = WantsLive(component);
        if (live == component.IsLive)
            return;
        if (live)
            component.GoLive();
        else
            component.Rest();
    }

    /// <summary>What it was made from.</summary>
    internal Template? Origin { get; init; }

    internal void EnterRoot(Scene scene) => Enter(scene);

    internal void End()
    {
        if (IsDestroyed)
            return;
        Rest();
        Finish();
        Leave();
        Enter(null);
    }

    internal void Remove(Component component)
    {
        component.End();
        _components.Remove(component);
        Report(News.None);
        RequestLayout();
    }

    /// <summary>What it left on the picture when it was last drawn, and what has happened since.</summary>
    internal Trace Trace;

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

    private void Finish()
    {
        foreach (var child in _children.ToArray())
            child.Finish();
        foreach (var component in _components.ToArray())
            component.End();
        IsDestroyed = true;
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

    private void RefreshAll()
    {
        if (IsActiveInTree)
            Wake();
        else
            Rest();
    }

    private void Wake()
    {
        foreach (var component in _components.ToArray())
            Refresh(component);
        foreach (var child in _children.ToArray())
            if (child._active && child.Parent == this)
                child.Wake();
    }

    private void Rest()
    {
        foreach (var component in _components.ToArray())
            if (component.IsLive)
                component.Rest();
        foreach (var child in _children.ToArray())
            if (child._active)
                child.Rest();
    }

    private void Collect<T>(List<T> found, bool includeInactive)
        where T : class
    {
        if (!includeInactive && !_active)
            return;
        foreach (var component in _components)
            if (component is T match && !component.IsDestroyed)
                found.Add(match);
        foreach (var child in _children)
            child.Collect(found, includeInactive);
    }
}
