namespace Kestrune.Stage.Tests;

public sealed class GestureTests : IDisposable
{
    private readonly Headless _stage = new();
    private readonly List<string> _log = [];
    private readonly Hand _hand;
    private readonly Node _area;
    private readonly Button _button;

    public GestureTests()
    {
        _hand = new Hand(_stage);
        _area = new Node("area", _stage.Root).At(0, 0, 400, 400);
        _area.Add<HitArea>();
        var button = new Node("button", _area).At(0, 0, 100, 100);
        button.Add<HitArea>();
        _button = button.Add<Button>();
        _button.OnClick.Add(() => _log.Add("click"));
        var cover = new Node("cover", _stage.Root).At(300, 0, 100, 100);
        cover.Add<HitArea>();
    }

    public void Dispose() => _stage.Dispose();

    [Theory]
    [InlineData("tap", "press 200,200 release 205,200", "Began Recognised")]
    [InlineData("tap", "press 200,200 move 230,200 release 200,200", "Began Failed")]
    [InlineData("tap", "press 200,200 wait 0.6 release 200,200", "Began Failed")]
    [InlineData("tap", "press 350,50 release 350,50", "")]
    [InlineData("tap", "press 50,50 release 50,50", "Began Recognised click")]
    [InlineData("long", "press 200,200 wait 0.6 move 300,200 release 300,200", "Began Recognised Changed Ended")]
    [InlineData(
        "long",
        "press 200,200 release 200,200 press 200,200 wait 0.3 release 200,200",
        "Began Failed Began Failed"
    )]
    [InlineData("long", "press 50,50 wait 0.6 release 50,50", "Began Recognised Ended")]
    [InlineData(
        "pan",
        "press 200,200 move 203,200 move 230,200 move 240,200 release 1,1",
        "Began Recognised Changed Ended"
    )]
    [InlineData("pan", "press 50,50 move 80,50 release 50,50", "Began Recognised Ended")]
    [InlineData(
        "pan",
        "touch1 200,200 touch2 220,200 slide2 300,200 slide1 230,200 lift2 1,1 lift1 1,1",
        "Began Recognised Ended"
    )]
    [InlineData("swipe", "press 200,200 move 90,200 release 90,200", "Began Recognised Ended")]
    [InlineData("swipe", "press 200,200 wait 0.5 move 90,200 release 90,200", "Began Failed")]
    public void Each_gesture_knows_its_movement(string kind, string script, string expected)
    {
        Add(kind);
        _hand.Do(script);
        Assert.Equal(expected, string.Join(' ', _log));
    }

    [Fact]
    public void A_gesture_fails_with_a_pause_and_can_be_given_up_or_forced()
    {
        var gesture = Add("long");
        _hand.Do("press 200,200");
        _stage.Scene.Pause(true);
        _stage.Scene.Pause(false);
        Assert.Equal(["Began", "Failed"], _log);

        _log.Clear();
        _hand.Do("press 200,200");
        gesture.Recognise();
        Assert.True(gesture.IsRecognised);
        gesture.Enabled = false;
        _hand.Do("release 200,200");
        Assert.Equal(["Began", "Recognised", "Failed"], _log);
    }

    [Fact]
    public void A_swipe_has_a_direction_and_may_begin_on_what_covers_its_area()
    {
        var swipe = (SwipeGesture)Add("swipe");
        swipe.Through = true;
        _hand.Do("press 350,50 move 350,200");
        Assert.Equal(SwipeDirection.Down, swipe.Direction);
        Assert.True(swipe.IsRecognised);
    }

    private Gesture Add(string kind)
    {
        Gesture gesture = kind switch
        {
            "tap" => new TapGesture(),
            "long" => new LongPressGesture(),
            "pan" => new PanGesture(),
            _ => new SwipeGesture(),
        };
        gesture.OnState.Add(s => _log.Add(s.ToString()));
        return _area.Add(gesture);
    }
}
