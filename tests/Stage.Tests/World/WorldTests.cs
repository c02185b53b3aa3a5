/*
 * Checks how a World maps its ground to the scene and how its Camera shows shots, follows, shakes
 * and leaves out what is not visible. The constructor stretches the world over the scene and shows
 * _board, which puts ground point 1000,1000 at the middle of the scene, 640,360. Tests put nodes
 * on the ground with Add, run frames so that the camera takes effect, and compare places through
 * ToScene and WorldCenter.
 */
using SkiaSharp;

namespace Kestrune.Stage.Tests;

/// <summary>Tests a world that is larger than the window, and the camera that looks at it.</summary>
public sealed class WorldTests : IDisposable
{
    private readonly Headless _stage = new();
    private readonly Hand _hand;
    private readonly World _world;
    /// <summary>
    /// The bounds are much larger than what is seen at once, so the camera can centre on this point
    /// without meeting an edge.
    /// </summary>
    private readonly Shot _board = new() { Center = new SKPoint(1000, 1000), Bounds = SKRect.Create(0, 0, 3000, 2000) };

    public WorldTests()
    {
        _hand = new Hand(_stage);
        var node = new Node("world", _stage.Root).Stretch();
        _world = node.Add<World>();
        _world.Camera.Show(_board);
        _stage.Run();
    }

    public void Dispose() => _stage.Dispose();

    private SKPoint ToScene(SKPoint onGround) => _world.Ground.ToWorld.MapPoint(onGround);

    [Fact]
    public void Places_on_the_ground_have_places_in_the_interface_and_things_there_are_clicked()
    {
        // The shot is changed after it was shown, and the camera must take up the new zoom with
        // the next frame.
        _board.Zoom = 2;
        _stage.Run();
        Assert.Equal(new SKPoint(640, 360), ToScene(new SKPoint(1000, 1000)));
        // At zoom 2, 20 units in the scene are 10 on the ground: 1000 + 20 / 2 = 1010 and 1000 -
        // 20 / 2 = 990.
        Assert.Equal(new SKPoint(1010, 990), _world.ToGround(new SKPoint(660, 340)));

        var clicks = 0;
        var house = Add("house", 1100, 1000);
        house.Add<Button>().OnClick.Add(() => clicks++);
        _hand.Click(ToScene(new SKPoint(1110, 1010)).X, ToScene(new SKPoint(1110, 1010)).Y);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void It_follows_a_thing_and_changes_over_between_shots()
    {
        var walker = Add("walker", 500, 500);
        _world.Camera.Show(new Shot { Follow = walker, Zoom = 2 }, 1, Ease.Linear);
        _stage.Run(0.5);
        // Halfway from zoom 1 to 2 the zoom is the square root of 2, about 1.41, not 1.5: it grows
        // by equal factors, not by equal steps.
        Assert.Equal(MathF.Sqrt(2), _world.Camera.Zoom, 0.05f);
        // The walker's middle is at 525, so half of the way from 1000 is about 762.
        Assert.InRange(_world.Camera.Center.X, 700, 800);
        _stage.Run(0.6);
        Assert.Equal(walker.WorldCenter, Round(new SKPoint(640, 360)));

        walker.Position += new SKPoint(300, 0);
        _stage.Run();
        // The step of 300 is 600 in the scene at zoom 2, from 640 to 1240. The camera trails
        // behind, so after one frame most of that distance is still to be seen.
        Assert.True(walker.WorldCenter.X > 1100);
        Assert.True(Sleeps());
        Assert.Equal(640, walker.WorldCenter.X, 1f);
    }

    [Fact]
    public void What_is_out_of_sight_is_not_drawn_and_orders_stay_in_the_world()
    {
        var near = Add("near", 1000, 1000).Add<Counter>();
        var far = Add("far", 2500, 1000).Add<Counter>();
        near.Node.SortingOrder = 5;
        var cover = new Node("cover", _stage.Root).Stretch();
        cover.Add<HitArea>();
        _stage.Draw().Dispose();
        // At zoom 1 the view reaches 640 to either side of 1000, so the node at 2500 lies outside
        // it.
        Assert.Equal((1, 0), (near.Drawn, far.Drawn));
        // The point lies on the near node too, whose sorting order of 5 must not lift it above a
        // cover outside the world.
        Assert.Equal(cover, _hand.Pointer.HitAt(new SKPoint(641, 361)));
    }

    [Fact]
    public void A_shake_comes_to_rest_where_it_began()
    {
        _world.Camera.Shake(10, 0.5);
        _stage.Run(0.1);
        // The shake must be visible while it lasts, or the check for rest below would prove
        // nothing.
        Assert.NotEqual(new SKPoint(640, 360), ToScene(_board.Center));
        Assert.True(Sleeps());
        Assert.Equal(new SKPoint(640, 360), ToScene(_board.Center));
    }

    private Node Add(string name, float x, float y)
    {
        var node = new Node(name, _world.Ground).At(x, y, 50, 50);
        node.Add<HitArea>();
        return node;
    }

    /// <summary>
    /// True once a drawn scene asks for no further frame, which also shows that a finished movement
    /// stops costing frames.
    /// </summary>
    private bool Sleeps() =>
        _stage.RunUntil(
            () =>
            {
                _stage.Draw().Dispose();
                return _stage.Scene.NextFrameIn == null;
            },
            5
        );

    private static SKPoint Round(SKPoint point) => new(MathF.Round(point.X), MathF.Round(point.Y));

    private sealed class Counter : Graphic
    {
        public int Drawn { get; private set; }

        protected override void Draw(DrawContext context) => Drawn++;
    }
}
