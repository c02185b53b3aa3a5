using SkiaSharp;

namespace Kestrune.Stage;

/// <summary>
/// Shows a <see cref="World"/> as one of its shots describes. The camera can change to other shots, and its picture can be
/// shaken.
/// </summary>
public sealed class Camera
{
    private readonly World _world;
    private SKPoint _center;
    private float _zoom = 1;
    private SKPoint _fromCenter;
    private float _fromZoom;
    private float _share = 1;
    private Tween? _change;
    private Tween? _shake;
    private SKPoint _tremor;

    internal Camera(World world)
    {
        _world = world;
        Shot = new Shot();
    }

    /// <summary>The shot that is shown, or to which the camera is changing.</summary>
    public Shot Shot { get; private set; }

    /// <summary>The point of the world that is in the middle of the picture.</summary>
    public SKPoint Center => _center;

    public float Zoom => _zoom;

    public bool IsChanging => _change is { IsDone: false };

    /// <summary>Whether the picture stays where it is as long as nothing in the world moves.</summary>
    internal bool IsIdle => !IsChanging && Shot.HasArrived && _shake is not { IsDone: false };

    /// <summary>Changes to another shot: at once, or gradually within this many seconds.</summary>
    public Tween Show(Shot shot, double seconds = 0, Ease? ease = null)
    {
        _change?.Kill();
        (_fromCenter, _fromZoom) = (_center, _zoom);
        Shot = shot;
        Shot.CatchUp(_world);
        _share = seconds > 0 ? 0 : 1;
        _change = _world.Tween().Number(_share, 1, seconds, s => _share = (float)s, ease ?? Ease.InOutSine);
        Step(0);
        return _change;
    }

    /// <summary>Shakes the picture for some seconds: at first by up to this many interface units, then less and less.</summary>
    public Tween Shake(float strength, double seconds)
    {
        _shake?.Complete();
        _shake = _world
            .Tween()
            .Number(
                strength,
                0,
                seconds,
                reach =>
                {
                    var time = (float)_world.Scene.Clock.Time;
                    _tremor = new SKPoint((float)reach * MathF.Sin(time * 71), (float)reach * MathF.Sin(time * 89 + 1));
                },
                Ease.Linear
            );
        return _shake;
    }

    internal void Step(float time)
    {
        Shot.Step(time, _world);
        _center = Mix.Point(_fromCenter, Shot.Center, _share);
        _zoom = _fromZoom <= 0 ? Shot.Zoom : _fromZoom * MathF.Pow(Shot.Zoom / _fromZoom, _share);
        _world.Look(_center, _zoom, _tremor);
    }
}
