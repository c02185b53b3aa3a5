using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// The node's place. Its rectangle is attached to two anchors, given as fractions of the parent's rectangle. If the anchors are
/// equal, they are a point, and <see cref="SizeDelta"/> is the size. The position is that of the pivot. Inside a node, (0, 0) is
/// the top left corner and y points down.
/// </summary>
public sealed partial class Node
{
    private SKPoint _anchorMin = new(0.5f, 0.5f);
    private SKPoint _anchorMax = new(0.5f, 0.5f);
    private SKPoint _pivot = new(0.5f, 0.5f);
    private SKPoint _position;
    private SKPoint _offset;
    private SKSize _sizeDelta;
    private SKPoint _scale = new(1, 1);
    private float _rotation;
    private SKPoint _shift;

    private bool? _mirrors;

    private bool _placed;
    private bool _isMirrored;
    private bool _hearsResize;
    private SKSize _size;
    private SKPoint _corner;
    private SKMatrix _toParent;
    private SKMatrix _toWorld;
    private SKSize _reportedSize = new(-1, -1);

    public SKPoint AnchorMin
    {
        get => _anchorMin;
        set => Set(ref _anchorMin, value);
    }

    public SKPoint AnchorMax
    {
        get => _anchorMax;
        set => Set(ref _anchorMax, value);
    }

    /// <summary>
    /// The point of the node that lies at <see cref="Position"/>, as fractions of the node's size. The node turns and scales
    /// around this point.
    /// </summary>
    public SKPoint Pivot
    {
        get => _pivot;
        set => Set(ref _pivot, value);
    }

    /// <summary>The position of the pivot, measured from the anchors.</summary>
    public SKPoint Position
    {
        get => _position;
        set => Set(ref _position, value);
    }

    /// <summary>How far the node is moved from its <see cref="Position"/>. Layouts leave this offset alone.</summary>
    public SKPoint Offset
    {
        get => _offset;
        set => Set(ref _offset, value);
    }

    /// <summary>
    /// How much larger the node is than the distance between its anchors. If the anchors are equal, this is the node's size.
    /// </summary>
    public SKSize SizeDelta
    {
        get => _sizeDelta;
        set => Set(ref _sizeDelta, value);
    }

    public SKPoint Scale
    {
        get => _scale;
        set => Set(ref _scale, value);
    }

    /// <summary>
    /// The angle in degrees by which the node is turned clockwise around its pivot, or counterclockwise if the node is mirrored.
    /// </summary>
    public float Rotation
    {
        get => _rotation;
        set => Set(ref _rotation, value);
    }

    /// <summary>
    /// How far the nodes below this one are moved without a change of their positions, such as the label of a pressed button.
    /// </summary>
    public SKPoint Shift
    {
        get => _shift;
        set
        {
            if (_shift == value)
                return;
            _shift = value;
            foreach (var child in _children)
                child.Displace();
            // A Still on this node would otherwise keep its picture, in which the nodes below stand at their old places.
            Report(News.Looks | News.Place);
        }
    }

    /// <summary>
    /// Whether everything below is mirrored, as on a page that is read from right to left: positions, rotations, rows, motion, the
    /// alignment of texts, and such pictures as arrows. Null follows the node above; false keeps a board or a clock as it is.
    /// </summary>
    public bool? Mirrors
    {
        get => _mirrors;
        set
        {
            if (_mirrors == value)
                return;
            _mirrors = value;
            foreach (var child in _children)
                child.Displace();
            Moved();
        }
    }

    /// <summary>Whether the node is mirrored to the other side of its parent.</summary>
    public bool IsMirrored
    {
        get
        {
            Place();
            return _isMirrored;
        }
    }

    /// <summary>Whether the node's children are mirrored.</summary>
    public bool MirrorsBelow => _mirrors ?? IsMirrored;

    /// <summary>The size of the node in its own units, before it is scaled.</summary>
    public SKSize Size
    {
        get
        {
            Place();
            return _size;
        }
        set
        {
            var parent = ParentSize;
            SizeDelta = new SKSize(
                value.Width - (_anchorMax.X - _anchorMin.X) * parent.Width,
                value.Height - (_anchorMax.Y - _anchorMin.Y) * parent.Height
            );
        }
    }

    public float Width
    {
        get => Size.Width;
        set => Size = new SKSize(value, Size.Height);
    }

    public float Height
    {
        get => Size.Height;
        set => Size = new SKSize(Size.Width, value);
    }

    /// <summary>The node's rectangle in its own coordinates.</summary>
    public SKRect Bounds => SKRect.Create(Size);

    /// <summary>Converts the node's coordinates to those of its parent.</summary>
    public SKMatrix ToParent
    {
        get
        {
            Place();
            return _toParent;
        }
    }

    /// <summary>Converts the node's coordinates to those of the scene.</summary>
    public SKMatrix ToWorld
    {
        get
        {
            Place();
            return _toWorld;
        }
    }

    /// <summary>The position of the pivot in the scene.</summary>
    public SKPoint WorldPosition
    {
        get => ToWorld.MapPoint(new SKPoint(SeenPivot.X * Size.Width, _pivot.Y * Size.Height));
        set => LocalPosition = Parent == null ? value : Parent.FromWorld(value);
    }

    /// <summary>The position of the pivot, measured from the parent's top left corner.</summary>
    public SKPoint LocalPosition
    {
        get => Turn(Anchor + _position + _offset);
        set => Position = Turn(value) - Anchor - _offset;
    }

    /// <summary>The factor by which the node's width is scaled in the scene. Setting it scales the height equally.</summary>
    public float WorldScale
    {
        get => (Parent?.WorldScale ?? 1) * _scale.X;
        set
        {
            var factor = value / (Parent?.WorldScale ?? 1);
            Scale = new SKPoint(factor, factor);
        }
    }

    public SKPoint WorldCenter => ToWorld.MapPoint(new SKPoint(Size.Width / 2, Size.Height / 2));

    /// <summary>The rectangle around the node in the scene.</summary>
    public SKRect WorldBounds => ToWorld.MapRect(Bounds);

    public SKPoint FromWorld(SKPoint point) => ToWorld.TryInvert(out var inverse) ? inverse.MapPoint(point) : default;

    /// <summary>The part of an area that is inside the window and cut off by nothing above, in the node's coordinates.</summary>
    public SKRect Uncut(SKRect area)
    {
        var isLifted = false;
        for (var node = this; node != null; node = node.Parent)
        {
            // A node with a sorting order is drawn on its own, after the nodes above it.
            isLifted &= !node.SortsWithin;
            foreach (var component in node.Components)
                if (!isLifted && component is Wrapper { IsLive: true, Cut: { } cut })
                    Keep(node.ToWorld.MapRect(cut));
            isLifted |= node.SortingOrder.HasValue;
        }
        Keep(SKRect.Create(Scene.Size));
        return area;

        void Keep(SKRect place) =>
            area = ToWorld.TryInvert(out var inverse) ? SKRect.Intersect(area, inverse.MapRect(place)) : SKRect.Empty;
    }

    /// <summary>Makes the node fill its parent, less the given margins.</summary>
    public Node Stretch(float left = 0, float top = 0, float right = 0, float bottom = 0)
    {
        AnchorMin = new SKPoint(0, 0);
        AnchorMax = new SKPoint(1, 1);
        SizeDelta = new SKSize(-left - right, -top - bottom);
        Position = new SKPoint(left - (left + right) * _pivot.X, top - (top + bottom) * _pivot.Y);
        return this;
    }

    /// <summary>Gives the node a fixed place and size in its parent.</summary>
    public Node At(float left, float top, float width, float height)
    {
        AnchorMin = AnchorMax = new SKPoint(0, 0);
        SizeDelta = new SKSize(width, height);
        Position = new SKPoint(left + width * _pivot.X, top + height * _pivot.Y);
        return this;
    }

    /// <summary>
    /// Asks the layouts of this node and of those above it to arrange their children before the next drawing, up to the first
    /// node above without a layout.
    /// </summary>
    public void RequestLayout() => SceneOrNull?.Layouts.Request(this);

    private SKSize ParentSize => Parent?.Size ?? SceneOrNull?.Size ?? default;

    private SKPoint SeenPivot => IsMirrored ? new SKPoint(1 - _pivot.X, _pivot.Y) : _pivot;

    private SKPoint Anchor
    {
        get
        {
            var parent = ParentSize;
            var shift = Parent?._shift ?? default;
            return new SKPoint(
                (_anchorMin.X + (_anchorMax.X - _anchorMin.X) * _pivot.X) * parent.Width + shift.X,
                (_anchorMin.Y + (_anchorMax.Y - _anchorMin.Y) * _pivot.Y) * parent.Height + shift.Y
            );
        }
    }

    internal void Displace()
    {
        if (!_placed)
            return;
        _placed = false;
        if (_hearsResize)
            SceneOrNull?.Layouts.Displaced(this);
        foreach (var child in _children)
            child.Displace();
    }

    /// <summary>
    /// Makes sure that from now on the node's components are told of every change of its size before the next drawing.
    /// </summary>
    internal void HearResize()
    {
        _hearsResize = true;
        SceneOrNull?.Layouts.Displaced(this);
    }

    private void Set<T>(ref T field, T value)
        where T : struct, IEquatable<T>
    {
        if (field.Equals(value))
            return;
        field = value;
        Displace();
        Moved();
    }

    private SKPoint Turn(SKPoint place) => IsMirrored ? new SKPoint(ParentSize.Width - place.X, place.Y) : place;

    private void Place()
    {
        if (_placed)
            return;
        _isMirrored = Parent?.MirrorsBelow ?? false;
        var parent = ParentSize;
        _size = new SKSize(
            (_anchorMax.X - _anchorMin.X) * parent.Width + _sizeDelta.Width,
            (_anchorMax.Y - _anchorMin.Y) * parent.Height + _sizeDelta.Height
        );
        var anchor = Anchor;
        var pivot = new SKPoint(_pivot.X * _size.Width, _pivot.Y * _size.Height);
        _corner = anchor + _position + _offset - pivot;
        if (_isMirrored)
        {
            _corner.X = parent.Width - _corner.X - _size.Width;
            pivot.X = _size.Width - pivot.X;
        }
        _toParent = SKMatrix.CreateTranslation(_corner.X, _corner.Y);
        if (_rotation != 0)
        {
            var angle = _isMirrored ? -_rotation : _rotation;
            _toParent = _toParent.PreConcat(SKMatrix.CreateRotationDegrees(angle, pivot.X, pivot.Y));
        }
        if (_scale.X != 1 || _scale.Y != 1)
            _toParent = _toParent.PreConcat(SKMatrix.CreateScale(_scale.X, _scale.Y, pivot.X, pivot.Y));
        _toWorld = Parent == null ? _toParent : Parent.ToWorld.PreConcat(_toParent);
        _placed = true;
        if (_reportedSize == _size)
            return;
        _reportedSize = _size;
        SceneOrNull?.Layouts.Resized(this);
    }
}
