namespace Kestrune.Stage;

/// <summary>The layouts of a scene that have to arrange their children again before the next drawing.</summary>
public sealed class Layouts
{
    /// <summary>
    /// The greatest number of times that <see cref="Settle"/> runs the same layout, in case layouts keep changing each other.
    /// </summary>
    private const int MostRounds = 8;

    private readonly HashSet<Layout> _dirty = [];
    private readonly HashSet<Node> _resized = [];
    private readonly HashSet<Node> _displaced = [];

    public bool IsDirty => _dirty.Count > 0 || _resized.Count > 0 || _displaced.Count > 0;

    /// <summary>
    /// Runs all waiting layouts. This happens before each drawing, and earlier for code that needs the sizes at once.
    /// </summary>
    public void Settle()
    {
        for (var round = 0; round < MostRounds && IsDirty; round++)
        {
            Place();
            var resized = _resized.Where(n => !n.IsDestroyed).ToArray();
            _resized.Clear();
            foreach (var node in resized)
            foreach (var component in node.Components.ToArray())
                if (component.IsLive)
                    component.Resized();
            var dirty = _dirty.Where(l => l.IsLive).OrderBy(l => Depth(l.Node)).ToArray();
            _dirty.Clear();
            foreach (var layout in dirty)
                layout.Node.Scene.Guard(layout.Arrange, layout);
        }
        _dirty.Clear();
    }

    internal void Request(Node node)
    {
        for (var above = node; above != null; above = above.Parent)
            if (above.Get<Layout>() is { } layout)
                _dirty.Add(layout);
            else if (above != node)
                return;
    }

    /// <summary>Notes that a node's size may have changed, so that its components are told before the next drawing.</summary>
    internal void Displaced(Node node) => _displaced.Add(node);

    internal void Resized(Node node)
    {
        _resized.Add(node);
        if (node.Get<Layout>() is { } layout)
            _dirty.Add(layout);
    }

    private void Place()
    {
        foreach (var node in _displaced)
            _ = node.Size;
        _displaced.Clear();
    }

    private static int Depth(Node node)
    {
        var depth = 0;
        for (var above = node.Parent; above != null; above = above.Parent)
            depth++;
        return depth;
    }
}
