using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Keeps pictures of what doesn't change behind the moving nodes of a scene.</summary>
internal sealed class Backdrops : IDisposable
{
    /// <summary>
    /// The least share of the window for which a picture is used: a smaller part is drawn just as quickly without one.
    /// </summary>
    private const float Worth = 1 / 23f;

    /// <summary>The number of drawings after which an unused picture's memory is freed.</summary>
    private const int MostDrawingsUnused = 300;

    private readonly Backdrop[] _all = [new(), new()];
    private readonly HashSet<Node> _changed = [];

    /// <summary>The nodes behind which the last drawing used a picture, or could have used one.</summary>
    private HashSet<Node> _before = [];

    /// <summary>The nodes behind which the current drawing uses a picture, or could use one.</summary>
    private HashSet<Node> _now = [];

    private Node _root = null!;
    private IReadOnlyList<(Node Node, SKRectI Place)> _changes = [];
    private long _round;

    /// <summary>Begins a drawing, and forgets the pictures in which something has changed.</summary>
    public void Begin(Node root, IReadOnlyList<(Node Node, SKRectI Place)> changes, long round)
    {
        (_root, _changes, _round) = (root, changes, round);
        (_before, _now) = (_now, _before);
        _now.Clear();
        foreach (var picture in _all)
            if (round - picture.LastUse > MostDrawingsUnused)
                picture.Dispose();
            else if (picture.Front != null && FirstChangeIn(picture.Area, picture.Front) != picture.Front)
                picture.Forget();
    }

    /// <summary>
    /// Finds the picture of what lies behind the moving nodes in a part of the window; null if that part is drawn without a
    /// picture.
    /// </summary>
    /// <param name="take">Takes a new picture of what lies behind a node in a part of the window.</param>
    public Backdrop? Find(SKRectI patch, Action<Backdrop, SKRectI, Node> take)
    {
        if (patch.Area() < Worth * _root.Scene.Pixels.Width * _root.Scene.Pixels.Height)
            return null;
        var found =
            Array.Find(_all, picture => Shows(picture) && HasChanged(picture.Front!)) ?? Array.Find(_all, Shows);
        // The node in front of the found picture may rest by now, while another one farther in front moves.
        if ((found == null || !HasChanged(found.Front!)) && FirstChangeIn(patch) is { } front)
        {
            _now.Add(front);
            var next = Array.Find(_all, b => b.Front == front) ?? _all.MinBy(b => b.LastUse)!;
            // A new picture pays only when the same node goes on moving. If an older picture would do, the new one may not
            // replace a picture that is still in use.
            if (_before.Contains(front) && (found == null || next.LastUse < _round - 1))
            {
                found = next;
                var both = found.Front == front ? found.Area.With(patch) : patch;
                take(found, FirstChangeIn(both) == front ? both : patch, front);
            }
        }
        if (found?.Front == null)
            return null;
        _now.Add(found.Front);
        found.LastUse = _round;
        return found;

        bool Shows(Backdrop picture) => picture.Front != null && picture.Area.With(patch) == picture.Area;
    }

    public void Clear()
    {
        foreach (var picture in _all)
            picture.Forget();
    }

    public void Dispose()
    {
        foreach (var picture in _all)
            picture.Dispose();
    }

    private bool HasChanged(Node node)
    {
        foreach (var change in _changes)
            if (change.Node == node)
                return true;
        return false;
    }

    /// <param name="area">The part of the window in which to look.</param>
    /// <param name="border">A node that counts as changed too.</param>
    private Node? FirstChangeIn(SKRectI area, Node? border = null)
    {
        _changed.Clear();
        foreach (var (node, place) in _changes)
            if (place.Meets(area))
                _changed.Add(node);
        if (_changed.Count == 0)
            return border;
        if (border != null)
            _changed.Add(border);
        return PaintOrder.First(_root, _changed);
    }
}
