/*
 * Builds worlds on a headless stage, lets frames run, and checks what the cameras see, which
 * presses reach a thing and when a swipe turns a page. World() lays a world of the given size at
 * the root's origin, so a point of the root is the same point in the world's node, and Press()
 * clicks at such a point. Layout, clicks and camera moves are checked after the stage has run.
 * Follower opens the protected shots of the following camera to the tests.
 */
using SkiaSharp;

namespace Kestrune.Client.Tests.Features;

/// <summary>Cameras of features' own scenes, what can be pressed there, and pages that are swiped.</summary>
public sealed class FeatureCamerasTests : IDisposable
{
    private readonly Headless _stage = new();

    public void Dispose() => _stage.Dispose();

    /// <summary>
    /// The width seen of a world made for 1280 x 720: by a camera that shows all of it, and by one that follows a token.
    /// </summary>
    [Theory]
    [InlineData(1280, 720, 1280, 1280)]
    [InlineData(960, 720, 1280, 960)]
    [InlineData(1600, 720, 1600, 1280)]
    public void A_camera_keeps_in_sight_what_belongs_there(int width, int height, int narrow, int wide)
    {
        var size = new SKSize(width, height);
        // The first camera takes the smaller of the two ratios to 1280 x 720, the second the
        // larger. At 960 x 720 these are 0.75 and 1, so 960 / 0.75 = 1280 and 960 / 1 = 960 are
        // seen; at 1600 x 720 they are 1 and 1.25, which gives 1600 and 1280.
        var (one, other) = (World(size), World(size));
        one.Node.Add<FeatureCameraView>();
        var follower = other.Node.Add<Follower>();
        follower.MainCamera.Show(follower.Normal);
        _stage.Run();
        Assert.Equal(narrow, one.Seen.Width, 0.1f);
        Assert.Equal(wide, other.Seen.Width, 0.1f);
    }

    /// <summary>Resizing the window again and again must not make the picture smaller each time.</summary>
    [Fact]
    public void A_camera_fits_each_size_anew()
    {
        var world = World(new(1280, 720));
        world.Node.Add<FeatureCameraView>();
        // The last width is the one the world was made for, so the zoom must be back at 1. A fit
        // that built on the zoom before it would end near 0.18, from 0.5 x 0.7 x 0.5 x 1.
        foreach (var width in (int[])[640, 900, 640, 1280])
        {
            world.Node.Width = width;
            _stage.Run();
        }
        Assert.Equal(1, world.Camera.Zoom, 0.001f);
    }

    /// <summary>A camera that has zoomed to another place stays there until it is told to return.</summary>
    [Fact]
    public void A_camera_follows_a_turn_only_when_it_looks_at_the_player()
    {
        var follower = World(new(1280, 720)).Node.Add<Follower>();
        follower.Normal.Center = new(100, 100);
        follower.CutToPanCamera();
        follower.Run(follower.ZoomToTarget(new(700, 0), 2, 0.5f));
        // The zoom takes half a second, and the run is a little longer so that the routine has
        // ended.
        _stage.Run(0.6);
        Assert.Equal(2, follower.MainCamera.Zoom, 0.001f);
        follower.OnTurnStart();
        _stage.Run(1.1);
        Assert.Equal(700, follower.MainCamera.Center.X, 0.1f);
        follower.Run(follower.ReturnToPlayerFollowCam(0.5f));
        _stage.Run(0.6);
        Assert.Equal(100, follower.MainCamera.Center.X, 0.1f);
        // The way back ends where the normal shot looks, but still with another shot. The next
        // turn is what switches to the normal one.
        Assert.NotSame(follower.Normal, follower.MainCamera.Shot);
        follower.OnTurnStart();
        Assert.Same(follower.Normal, follower.MainCamera.Shot);
    }

    /// <summary>
    /// The thing lies around the ground's origin, which is seen at the middle of the window, 640 x
    /// 360. It hears a press there only once the world's camera is registered, misses the one at
    /// 100 x 100, and gets none through a hit area that lies over it.
    /// </summary>
    [Fact]
    public void A_thing_of_a_scene_is_pressed_where_nothing_covers_it()
    {
        var (pressed, world) = (0, World(new(1280, 720)));
        var thing = new Node("thing", world.Ground).At(-50, -50, 100, 100);
        thing.Add<ColliderButton2D>().SetListener(() => pressed++);
        Press(640, 360);
        Assert.Equal(0, pressed);
        world.Node.Add<CollidersInputCameraComponent>();
        CollidersInputSystem.Instance.RegisterCamera(world);
        Press(640, 360);
        Press(100, 100);
        Assert.Equal(1, pressed);
        new Node("cover", _stage.Root).Stretch().Add<HitArea>();
        Press(640, 360);
        Assert.Equal(1, pressed);
    }

    /// <summary>
    /// A way of 80 is too short and brings the reset, noted as 0, while 150 turns the page. One
    /// event must come in all, so a swipe that also reset the page would fail.
    /// </summary>
    [Theory]
    [InlineData(150, false, 1)]
    [InlineData(-150, false, -1)]
    [InlineData(150, true, -1)]
    [InlineData(80, false, 0)]
    public void A_swipe_turns_a_page_when_it_is_long_enough(int way, bool isInverted, int change)
    {
        var heard = new List<int>();
        var area = new Node("area", _stage.Root).Stretch().Add(new EventsSwipeArea { invertDirection = isInverted });
        area.Node.Add<HitArea>();
        area.onResetPage.Add(() => heard.Add(0));
        area.onChangeLeft.Add(() => heard.Add(-1));
        area.onChangeRight.Add(() => heard.Add(1));
        var pointer = _stage.Scene.System<Pointer>();
        _stage.Run();
        pointer.Press(new(640, 360));
        _stage.Run();
        for (var i = 1; i <= 10; i++)
        {
            pointer.Move(new(640 + way * i / 10, 360));
            _stage.Run();
        }
        pointer.Release(new(640 + way, 360));
        _stage.Run();
        Assert.Equal([change], heard);
    }

    private World World(SKSize size)
    {
        var node = new Node("world", _stage.Root).At(0, 0, size.Width, size.Height);
        return node.Add<World>();
    }

    private void Press(float x, float y)
    {
        var pointer = _stage.Scene.System<Pointer>();
        pointer.Press(new(x, y));
        pointer.Release(new(x, y));
        _stage.Run();
    }

    private sealed class Follower : CameraViewWithFollowZoomAndPan
    {
        public Follower() => _zoomCam.Zoom = 2;

        public Shot Normal => _normalCam;

        /// <summary>
        /// The camera tests must get by without a feature: whatever asks for it here throws.
        /// </summary>
        protected override IBaseFeature baseFeature => throw new NotSupportedException();
    }
}
