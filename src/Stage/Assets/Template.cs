namespace Kestrune.Stage;

/// <summary>A view or one of its elements, read from the file so that any number of copies can be made quickly.</summary>
public sealed class Template
{
    private readonly Action<Node>[] _steps;
    private readonly Template[] _children;
    private readonly string _place;

    internal Template(string name, string place, Action<Node>[] steps, Template[] children)
    {
        Name = name;
        _place = place;
        _steps = steps;
        _children = children;
        Count = 1 + children.Sum(c => c.Count);
    }

    public string Name { get; }

    /// <summary>The number of nodes in each copy, without those that hold a template.</summary>
    internal long Count { get; }

    /// <summary>
    /// Makes a copy of the view under a parent and fills the fields of its components. Below an active node of a scene, the copy
    /// comes to life at once.
    /// </summary>
    /// <exception cref="ContentException">A component needs a node that the view doesn't have.</exception>
    public Node Create(Node parent) => Create(parent, null);

    /// <inheritdoc cref="Create(Node)"/>
    /// <param name="name">The copy's name; null for the name of the view.</param>
    public Node Create(Node parent, string? name)
    {
        var node = Named(name).Build();
        var missing = new List<string>();
        foreach (var component in node.FindAll<Component>(includeInactive: true))
            ViewBinder.Bind(component, missing);
        if (missing.Count > 0)
            throw new ContentException(_place, 0, string.Join("; ", missing));
        parent.Add(node);
        return node;
    }

    /// <summary>Makes a copy of the view under a parent and returns the copy's component of this type.</summary>
    public T Create<T>(Node parent)
        where T : class
    {
        var node = Create(parent);
        return node.Find<T>(includeInactive: true)
            ?? throw new ContentException(_place, 0, $"the view has no {typeof(T).Name}");
    }

    internal Template Named(string? name) => name == null ? this : new Template(name, _place, _steps, _children);

    internal Template With(Action<Node> step) => new(Name, _place, [.. _steps, step], _children);

    private Node Build()
    {
        var node = new Node(Name) { Origin = this };
        foreach (var child in _children)
            node.Add(child.Build());
        foreach (var step in _steps)
            step(node);
        return node;
    }
}
