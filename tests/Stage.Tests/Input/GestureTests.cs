/*
 * Feeds scripted pointer movements to one gesture and compares the states it passes through. The
 * constructor builds an area with a button inside and a cover beside the button, and Add puts the
 * gesture on the area, so presses on the button reach it as well. Gesture states and button clicks
 * go into one log, which makes their order part of the result.
 */
namespace Kestrune.Stage.Tests;

/// <summary>Tests which movements count as which gesture.</summary>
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
        // The cover belongs to the root, not to the area, and lies over its corner. A press at
        // 350,50 therefore meets the cover, and the gesture hears nothing.
        var cover = new Node("cover", _stage.Root).At(300, 0, 100, 100);
        cover.Add<HitArea>();
    }

    public void Dispose() => _stage.Dispose();

    /// <summary>
    /// A tap bears a shift of 5 but not of 30, and not a hold of 0.6 seconds; a long press needs
    /// more than 0.3. On the button a tap leaves the click alone, while a recognised long press
    /// swallows it.
    /// </summary>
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
        // Pausing alone ends the gesture: the press is still held when the scene goes on, but it
        // does not begin again.
        _stage.Scene.Pause(true);
        _stage.Scene.Pause(false);
        Assert.Equal(["Began", "Failed"], _log);

        _log.Clear();
        _hand.Do("press 200,200");
        gesture.Recognise();
        Assert.True(gesture.IsRecognised);
        // Disabling fails even a gesture that was already recognised, and the release that follows
        // adds no further state.
        gesture.Enabled = false;
        _hand.Do("release 200,200");
        Assert.Equal(["Began", "Recognised", "Failed"], _log);
    }

    private Gesture Add(string kind)
    {
        Gesture gesture = kind switch
        {
            "tap" => new TapGesture(),
            _ => new LongPressGesture(),
        };
        gesture.OnState.Add(s => _log.Add(s.ToString()));
        return _area.Add(gesture);
    }
}
