/*
 * Plays short pointer scripts and key strokes to buttons, toggles and sliders on a headless stage,
 * then checks their states, values and told events. A Hand turns scripts such as "press 50,50
 * release 50,50" into input. Buttons come from MakeButton, which counts clicks in _clicks and adds
 * a Look that records the state the button shows. Toggles and sliders are built in their own tests
 * and report through OnChange.
 */
using SkiaSharp;

namespace Kestrune.Stage.Tests;

/// <summary>Tests buttons, toggles and sliders.</summary>
public sealed class ControlTests : IDisposable
{
    private readonly Headless _stage = new();
    private readonly Hand _hand;
    /// <summary>
    /// Shared by the buttons of one test; xUnit makes a new instance for each test case, so it
    /// starts at zero.
    /// </summary>
    private int _clicks;

    public ControlTests() => _hand = new Hand(_stage);

    public void Dispose() => _stage.Dispose();

    /// <summary>
    /// The button covers 0 to 100, so x 300 is outside it. A held press comes back when the pointer
    /// returns, and a lifted finger leaves no Over behind, as a mouse does.
    /// </summary>
    [Theory]
    [InlineData("wait 0", ControlState.Rest)]
    [InlineData("move 50,50", ControlState.Over)]
    [InlineData("press 50,50", ControlState.Over | ControlState.Pressed)]
    [InlineData("press 50,50 move 300,50", ControlState.Rest)]
    [InlineData("press 50,50 move 300,50 move 50,50", ControlState.Over | ControlState.Pressed)]
    [InlineData("press 50,50 release 50,50", ControlState.Over)]
    [InlineData("touch1 50,50 lift1 50,50", ControlState.Rest)]
    public void A_button_shows_what_happens_to_it(string script, ControlState expected)
    {
        var button = MakeButton();
        var label = new Node("label", button.Node).At(0, 0, 10, 10);
        _hand.Do(script);

        Assert.Equal(expected, button.Node.Get<Look>()!.State);
        // The label is a child of the button and moves down by the Sink of the Look, 4 while
        // pressed.
        Assert.Equal(expected.HasFlag(ControlState.Pressed) ? 4 : 0, label.WorldBounds.Top);
    }

    [Fact]
    public void A_button_that_is_off_or_in_a_group_that_is_off_is_grey_and_deaf()
    {
        var group = new Node("group", _stage.Root).Stretch().Add<ControlGroup>();
        var button = MakeButton(group.Node);
        button.Interactable = false;
        Assert.Equal(ControlState.Disabled, button.State);
        _hand.Do("press 50,50 release 50,50");
        button.Interactable = true;
        group.Interactable = false;
        Assert.Equal(ControlState.Disabled, button.State);
        _hand.Do("press 50,50 release 50,50");
        Assert.Equal(0, _clicks);

        group.Interactable = true;
        // The menu press must not count as a second click.
        _hand.Do("press 50,50 release 50,50 menu 50,50");
        Assert.Equal(1, _clicks);
    }

    [Fact]
    public void Keys_click_once_and_the_ring_shows_who_hears_them()
    {
        var button = MakeButton();
        var keyboard = _stage.Scene.System<Keyboard>();
        keyboard.Down(Key.Tab);
        keyboard.Down(Key.Space);
        // A repeat from a held key must not click again.
        keyboard.Down(Key.Space, isRepeat: true);
        _stage.Run();
        Assert.Equal(1, _clicks);
        Assert.Equal(ControlState.Focused | ControlState.Pressed, button.State);
        // No key release is sent: the pressed look ends by itself after a short time, and the
        // focus stays.
        _stage.Run(0.2);
        Assert.Equal(ControlState.Focused, button.State);
    }

    [Fact]
    public void A_button_may_rest_after_a_click()
    {
        MakeButton().Cooldown = 0.5f;
        // The second click falls into the rest of 0.5 seconds and is lost; the third comes after
        // the wait, which makes two.
        _hand.Do("press 50,50 release 50,50 press 50,50 release 50,50 wait 0.5 press 50,50 release 50,50");
        Assert.Equal(2, _clicks);
    }

    [Fact]
    public void A_button_may_rest_when_it_comes()
    {
        var button = MakeButton();
        // The node is off while WarmUp is set, so the time counts from its coming back on: the
        // click made at once is lost, the one after 0.5 seconds counts.
        button.Node.Active = false;
        button.WarmUp = 0.5f;
        button.Node.Active = true;
        _hand.Do("press 50,50 release 50,50 wait 0.5 press 50,50 release 50,50");
        Assert.Equal(1, _clicks);
    }

    [Fact]
    public void Of_a_group_of_toggles_one_is_on()
    {
        var heard = new List<string>();
        var group = new Node("group", _stage.Root).Stretch().Add<ToggleGroup>();
        var toggles = Enumerable.Range(0, 3).Select(MakeToggle).ToArray();
        // Turns the first toggle on without telling OnChange, so the list holds only what the
        // presses cause.
        toggles[0].SetSilently(true);
        Assert.Empty(heard);

        // Both presses hit toggle 1, from 100 to 200. The first turns 0 off and then 1 on; the
        // second changes and tells nothing, since the chosen one can't be switched off by a press.
        _hand.Do("press 150,50 release 150,50 press 150,50 release 150,50");
        Assert.Equal(["0 False", "1 True"], heard);
        Assert.Equal(toggles[1], group.Chosen);

        Toggle MakeToggle(int index)
        {
            var node = new Node($"{index}", group.Node).At(index * 100, 0, 100, 100);
            node.Add<HitArea>();
            var toggle = node.Add<Toggle>();
            toggle.OnChange.Add(on => heard.Add($"{index} {on}"));
            return toggle;
        }
    }

    /// <summary>
    /// With 300 units for values up to 10, x 225 gives 7.5, and x 900 is held at 10. A step of 4
    /// pulls the 5 at x 150 to 4.
    /// </summary>
    [Theory]
    [InlineData(0, "press 150,50 release 150,50", 5)]
    [InlineData(0, "press 150,50 move 225,50 release 225,50", 7.5)]
    [InlineData(0, "press 150,50 move 900,50 release 900,50", 10)]
    [InlineData(4, "press 150,50 release 150,50", 4)]
    public void A_slider_follows_the_pointer(float step, string script, double expected)
    {
        var node = new Node("slider", _stage.Root).At(0, 0, 300, 100);
        node.Add<HitArea>();
        var slider = node.Add(new Slider { Max = 10, Step = step });
        var heard = 0f;
        slider.OnChange.Add(v => heard = v);
        var handle = new Node("handle", node) { SizeDelta = new SKSize(20, 20) };
        _hand.Do(script);

        Assert.Equal(expected, slider.Value, 0.001);
        Assert.Equal(slider.Value, heard);
        // One unit of value is 300 / 10 = 30 units of width, and the middle of the handle stands
        // there.
        Assert.Equal(slider.Value * 30, handle.WorldCenter.X, 0.01f);
    }

    private Button MakeButton(Node? parent = null)
    {
        var node = new Node("button", parent ?? _stage.Root).At(0, 0, 100, 100);
        node.Add<Look>();
        var button = node.Add<Button>();
        button.OnClick.Add(() => _clicks++);
        return button;
    }

    /// <summary>
    /// Draws nothing and only keeps the last state it was given, so that tests can read what a
    /// player would see.
    /// </summary>
    private sealed class Look : Graphic, IStateLook
    {
        public ControlState State { get; private set; }

        public float Sink => State.HasFlag(ControlState.Pressed) ? 4 : 0;

        public void Show(ControlState state) => State = state;

        protected override void Draw(DrawContext context) { }
    }
}
