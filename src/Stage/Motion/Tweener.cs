using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>Gives nodes and components the method <c>Tween()</c>, with which all tweens begin.</summary>
public static class TweenExtensions
{
    /// <summary>Starts tweens of a node: <c>node.Tween().Move(to, 0.32, Ease.OutCubic)</c>.</summary>
    public static Tweener Tween(this Node node) => new(node, null);

    /// <summary>Starts tweens of a component's node. They end with the component.</summary>
    public static Tweener Tween(this Component component) => new(component.Node, component);
}

/// <summary>
/// Starts tweens of a node. They end with the node, and begin with the current value or with a given one. Times are in
/// seconds.
/// </summary>
public sealed class Tweener
{
    private readonly Node _node;
    private readonly Component? _component;

    internal Tweener(Node node, Component? component)
    {
        _node = node;
        _component = component;
    }

    /// <summary>Moves the node to another <see cref="Node.Position"/>.</summary>
    public Tween Move(SKPoint to, double seconds, Ease? ease = null, SKPoint? from = null) =>
        Start(() => _node.Position, p => _node.Position = p, Mix.Point, to, seconds, ease, from);

    public Tween MoveX(double to, double seconds, Ease? ease = null, double? from = null) =>
        Start(() => _node.Position.X, x => _node.Position = new SKPoint(x, _node.Position.Y), to, seconds, ease, from);

    public Tween MoveY(double to, double seconds, Ease? ease = null, double? from = null) =>
        Start(() => _node.Position.Y, y => _node.Position = new SKPoint(_node.Position.X, y), to, seconds, ease, from);

    /// <summary>Moves the node by a distance from where it is when the tween begins.</summary>
    public Tween MoveBy(SKPoint way, double seconds, Ease? ease = null) =>
        Start(
            () => _node.Position,
            p => _node.Position = p,
            (start, by, share) => start + Mix.Point(default, by, share),
            way,
            seconds,
            ease
        );

    /// <summary>Moves the node to a place of the scene.</summary>
    public Tween MoveWorld(SKPoint to, double seconds, Ease? ease = null, SKPoint? from = null) =>
        Start(() => _node.WorldPosition, p => _node.WorldPosition = p, Mix.Point, to, seconds, ease, from);

    /// <summary>Moves the node to a place in its parent, measured from the parent's top left corner.</summary>
    public Tween MoveLocal(SKPoint to, double seconds, Ease? ease = null, SKPoint? from = null) =>
        Start(() => _node.LocalPosition, p => _node.LocalPosition = p, Mix.Point, to, seconds, ease, from);

    /// <summary>Moves the node along a path across the scene.</summary>
    public Tween Along(MotionPath path, double seconds, Ease? ease = null) =>
        Start(
            () => default,
            p => _node.WorldPosition = p,
            (_, _, share) => path.At(share),
            default(SKPoint),
            seconds,
            ease
        );

    /// <summary>
    /// Moves the node in a hop of this height to a place in its parent, measured from the parent's top left corner.
    /// </summary>
    public Tween Jump(SKPoint to, double height, double seconds, Ease? ease = null) =>
        Start(
            () => _node.LocalPosition,
            p => _node.LocalPosition = p,
            (a, b, share) =>
            {
                var hop = Math.Clamp(share, 0, 1);
                return Mix.Point(a, b, share) - new SKPoint(0, (float)height * 4 * hop * (1 - hop));
            },
            to,
            seconds,
            ease
        );

    public Tween Scale(SKPoint to, double seconds, Ease? ease = null, SKPoint? from = null) =>
        Start(() => _node.Scale, s => _node.Scale = s, Mix.Point, to, seconds, ease, from);

    public Tween Scale(double to, double seconds, Ease? ease = null, double? from = null) =>
        Scale(Both(to), seconds, ease, from is { } start ? Both(start) : null);

    /// <summary>Turns the node to an angle in degrees; 720 from 0 makes two full turns.</summary>
    public Tween Rotate(double to, double seconds, Ease? ease = null, double? from = null) =>
        Start(() => _node.Rotation, r => _node.Rotation = r, to, seconds, ease, from);

    /// <summary>Fades the node and everything below it to an opacity.</summary>
    public Tween Fade(double to, double seconds, Ease? ease = null, double? from = null) =>
        Start(() => _node.Alpha, a => _node.Alpha = Math.Clamp(a, 0, 1), to, seconds, ease, from);

    public Tween Size(SKSize to, double seconds, Ease? ease = null, SKSize? from = null) =>
        Start(() => _node.Size, s => _node.Size = s, Mix.Size, to, seconds, ease, from);

    public Tween Width(double to, double seconds, Ease? ease = null, double? from = null) =>
        Start(() => _node.Width, w => _node.Width = w, to, seconds, ease, from);

    /// <summary>Changes the colour of the component or, if that isn't a graphic, of the node's first graphic.</summary>
    public Tween Color(SKColor to, double seconds, Ease? ease = null, SKColor? from = null)
    {
        var graphic =
            _component as Graphic
            ?? _node.Get<Graphic>()
            ?? throw new InvalidOperationException($"'{_node.Path}' has nothing that could change its colour.");
        return Start(() => graphic.Color, c => graphic.Color = c, Mix.Color, to, seconds, ease, from);
    }

    /// <summary>Calls back in each frame with a number that changes from one value to another.</summary>
    public Tween Number(double from, double to, double seconds, Action<double> show, Ease? ease = null) =>
        Start(() => from, show, (a, b, share) => a + (b - a) * share, to, seconds, ease);

    /// <summary>Adds an amount to the node's scale and lets it swing back to what it was.</summary>
    public Tween PunchScale(double by, double seconds, int swings = 3) =>
        Start(
            () => _node.Scale,
            s => _node.Scale = s,
            (start, push, share) =>
            {
                var swing = MathF.Sin(share * swings * MathF.PI) * (1 - share);
                return start + Mix.Point(default, push, swing < 0 ? swing / 2 : swing);
            },
            Both(by),
            seconds,
            Ease.OutQuad
        );

    /// <summary>Shakes the node by at most this many units in each direction; it ends where it began.</summary>
    public Tween Shake(double strength, double seconds)
    {
        var node = _node;
        var phase = Random.Shared.NextSingle() * 10;
        return Start(
            () => _node.Offset,
            o => _node.Offset = o,
            (start, _, share) =>
            {
                var time = phase + share * (float)seconds;
                var reach = (float)strength * (1 - share);
                return start + new SKPoint(reach * MathF.Sin(time * 71), reach * MathF.Sin(time * 89 + 1));
            },
            default,
            seconds,
            Ease.Linear
        );
    }

    /// <summary>Changes nothing for this many seconds, as a pause or to delay a callback.</summary>
    public Tween Wait(double seconds) => Number(0, 0, seconds, _ => { });

    /// <summary>Creates a timeline that ends with this node. It can hold tweens of any nodes.</summary>
    public Sequence Sequence() => Add(new Sequence());

    /// <summary>Ends all tweens of the node at their current state or, with <paramref name="complete"/>, at their end.</summary>
    public void Kill(bool complete = false) => System.Kill(_node, complete);

    private Tweens System => (_node.SceneOrNull ?? Scene.Current).System<Tweens>();

    private Tween Start(Func<float> get, Action<float> set, double to, double seconds, Ease? ease, double? from) =>
        Start(get, set, Mix.Number, (float)to, seconds, ease, (float?)from);

    private Tween Start<T>(
        Func<T> get,
        Action<T> set,
        Func<T, T, float, T> mix,
        T to,
        double seconds,
        Ease? ease,
        T? from = null
    )
        where T : struct => Add(new ValueTween<T>(get, set, mix, to, seconds, ease, from));

    private T Add<T>(T tween)
        where T : Tween
    {
        tween.Owner = _component ?? (object)_node;
        tween.Target = _node;
        return System.Add(tween);
    }

    private static SKPoint Both(double value) => new((float)value, (float)value);
}
