using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Finds out what rests behind the things that move in a scene, and keeps pictures of it.</summary>
internal sealed class Backdrops : IDisposable
{
    /// <summary>Drawing a smaller part of the window is as quick as looking for a picture of it.</summary>
    private const float Worth = 1 / 23f;

    /// <summary>Drawings after which a picture that nobody asked for gives its memory back.</summary>
    private const int Patience = 300;

    private readonly Backdrop[] _all = [new(), new()];
    private readonly HashSet<Node> _changed = [];

    /// <summary>Whatever moved with nothing moving behind it, in the last drawing and in this one.</summary>
    private HashSet<Node> _before = [],
        _now = [];

    private Node _root = null!;
    private IReadOnlyList<(Node Node, SKRectI Place)> _changes = [];
    private long _round;

    /// <summary>A drawing begins: pictures in which something has changed are forgotten.</summary>
    public void Begin(Node root, IReadOnlyList<(Node Node, SKRectI Place)> changes, long round)
    {
        (_root, _changes, _round) = (root, changes, round);
        (_before, _now) = (_now, _before);
        _now.Clear();
        foreach (var picture in _all)
            if (round - picture.LastUse > Patience)
                picture.Dispose();
            else if (picture.Front != null && FirstChangeIn(picture.Area, picture.Front) != picture.Front)
                picture.Forget();
    }

    /// <summary>The picture of what lies behind the changes in a patch, if it is there or worth taking.</summary>
    /// <param name="take">Takes it, of a patch and up to a node.</param>
    public Backdrop? Find(SKRectI patch, Action<Backdrop, SKRectI, Node> take)
    {
        if (patch.Area() < Worth * _root.Scene.Pixels.Width * _root.Scene.Pixels.Height)
            return null;
        var found =
            Array.Find(_all, picture => Shows(picture) && HasChanged(picture.Front!)) ?? Array.Find(_all, Shows);
        // Something may move by now that lies farther in front.
        if ((found == null || !HasChanged(found.Front!)) && FirstChangeIn(patch) is { } front)
        {
            _now.Add(front);
            var next = Array.Find(_all, b => b.Front == front) ?? _all.MinBy(b => b.LastUse)!;
            // It pays when the same goes on moving, and for a better picture only where no other is in use.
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

    /// <param name="area">Where.</param>
    /// <param name="border">Counts as changed, too.</param>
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
