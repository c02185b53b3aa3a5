using System.Collections;

namespace Kestrune.Gallery;

/// <summary>A track around an island that is larger than the screen. The camera follows whoever travels on it.</summary>
public sealed class IslandTrack : Component
{
    private const int Stops = 24;

    private static readonly SKRect Land = SKRect.Create(-1250, -800, 2500, 1600);
    private static readonly string[] Sights =
    [
        "palm",
        "boat",
        "tram",
        "torii",
        "camel",
        "liberty",
        "gift",
        "trophy",
        "sunflower",
        "guitar",
        "compass",
        "crown",
    ];

    private readonly Chance _chance = new(3);
    private readonly Shot _near = new() { Zoom = 0.8f, Bounds = Land };
    private readonly Shot _far = new() { Zoom = 0.45f };
    private readonly SKPoint[] _places = new SKPoint[Stops];
    private int _at;
    private Routine? _travel;

    [FromView]
    private World _world = null!;

    [FromView]
    private Node _player = null!;

    [FromView]
    private Button _all = null!,
        _roll = null!;

    protected override void OnCreate()
    {
        var land = new Node("land", _world.Ground).At(Land.Left, Land.Top, Land.Width, Land.Height);
        land.MoveToBack();
        land.Add(new Panel { Painter = Views.Package.Value<Painter>("island"), Hittable = false });
        Plant();
        var way = MotionPath.Through(Corners());
        for (var i = 0; i < Stops; i++)
            AddStop(i, _places[i] = way.At(i / (float)Stops));
        _player.MoveToFront();
        _player.Position = _places[0];
        _all.OnClick.Add(() => _world.Camera.Show(_far, 0.8));
        _roll.OnClick.Add(() =>
        {
            Scene.System<Sounds>().Play("DICE_ROLL_1");
            GoTo((_at + 1 + _chance.Below(6)) % Stops);
        });
        _near.Follow = _player;
        _world.Camera.Show(_far);
        _world.Camera.Show(_near, 1.2);
    }

    private static SKPoint[] Corners() =>
        [
            .. Enumerable
                .Range(0, 9)
                .Select(i => (Angle: i * MathF.Tau / 8, Reach: i % 2 == 0 ? 1f : 0.86f))
                .Select(c => new SKPoint(980 * c.Reach * MathF.Cos(c.Angle), 580 * c.Reach * MathF.Sin(c.Angle))),
        ];

    /// <summary>Nothing grows where people travel.</summary>
    private void Plant()
    {
        for (var i = 0; i < 90; i++)
        {
            var (angle, reach) = (_chance.Next(0, MathF.Tau), i % 3 == 0 ? 1.17f : _chance.Next(0.05f, 0.74f));
            var size = _chance.Next(50, 110);
            var place = new SKPoint(980 * reach * MathF.Cos(angle), 580 * reach * MathF.Sin(angle));
            var plant = new Node("plant", _world.Ground).At(place.X - size / 2, place.Y - size / 2, size, size);
            plant.Add(
                new Picture
                {
                    Sprite = Views.Package.Sprite(i % 5 == 0 ? "sunflower" : "palm"),
                    Shadow = 0.35f,
                    Hittable = false,
                }
            );
        }
    }

    private void AddStop(int number, SKPoint place)
    {
        var stop = new Node($"stop {number}", _world.Ground).At(place.X - 56, place.Y - 56, 112, 112);
        stop.Add(new Panel { Painter = Views.Package.Value<Painter>("stop") });
        stop.Add<Button>().OnClick.Add(() => GoTo(number));
        var sight = new Node("sight", stop) { Hittable = false }.At(20, 20, 72, 72);
        sight.Add(new Picture { Sprite = Views.Package.Sprite(Sights[number % Sights.Length]), Shadow = 0.35f });
    }

    private void GoTo(int stop)
    {
        if (_travel is not { IsDone: false })
            _travel = Run(Travel(stop));
    }

    private IEnumerator Travel(int stop)
    {
        if (_world.Camera.Shot != _near)
            yield return _world.Camera.Show(_near, 0.6);
        while (_at != stop)
        {
            _at = (_at + 1) % Stops;
            yield return _player.Tween().Jump(_places[_at], 46, 0.24, Ease.Linear);
            Scene.System<Sounds>().Play("CHECKER_MOVE_1");
        }
        _world.Camera.Shake(8, 0.25);
    }
}
