/*
 * Sends keys and text straight to the scene's Keyboard and checks who has the focus and who
 * reacts. Add places hit areas in a row, 100 apart, and a later node at the same place covers the
 * earlier one, which is how the tests make a control unreachable. Press, Type and Tab run the
 * stage after their input, so focus and log can be read right away. Buttons and the text field
 * report into one shared log.
 */
using SkiaSharp;

namespace Kestrune.Stage.Tests;

/// <summary>Tests which node gets the keys that are pressed.</summary>
public sealed class KeyboardTests : IDisposable
{
    private readonly Headless _stage = new();
    private readonly List<string> _log = [];
    private readonly Hand _hand;

    public KeyboardTests() => _hand = new Hand(_stage);

    private Keyboard Keyboard => _stage.Scene.System<Keyboard>();

    public void Dispose() => _stage.Dispose();

    [Fact]
    public void Typing_goes_to_the_pressed_field_until_something_else_is_pressed()
    {
        var field = Add("field", 0).Add(new Field(_log));
        Type("lost");
        _hand.Click(field.Node);
        Type("so");
        Keyboard.Composition("rry", 0, 3);
        _stage.Run();
        // A second click on the field that already has the focus must not blur or focus it again;
        // the log shows a single "focus".
        _hand.Click(field.Node);
        _hand.Click(900, 600);
        Type("lost too");

        Assert.Equal(["focus", "text so", "compose rry 0 3", "blur"], _log);
        Assert.Null(Keyboard.Focused);
    }

    [Fact]
    public void Tab_goes_round_what_can_be_reached()
    {
        var first = Add("first", 0).Add<Button>();
        var disabled = Add("disabled", 1).Add<Button>();
        disabled.Interactable = false;
        Add("hidden", 2).Add<Button>().Node.Active = false;
        Add("covered", 3).Add<Button>();
        var last = Add("last", 4).Add<Button>();
        // Added last and at place 3, it lies over the button "covered". Only the first and the
        // last button remain within reach.
        Add("cover", 3);

        var visited = new List<Node?>();
        for (var i = 0; i < 3; i++)
            visited.Add(Tab());
        // Two buttons are left, so three steps forward end on the first, and one step back wraps
        // round to the last.
        visited.Add(Tab(KeyModifiers.Shift));
        Assert.Equal([first.Node, last.Node, first.Node, last.Node], visited);

        last.Interactable = false;
        // The focus does not move on to another button when its own is disabled; it is dropped.
        _stage.Run();
        Assert.Null(Keyboard.Focused);
    }

    [Fact]
    public void A_covered_control_hears_no_key_and_gets_the_focus_back()
    {
        var below = AddButton("below", 0);
        var beside = AddButton("beside", 1);
        Tab();
        Press(Key.Enter);
        var cover = Add("cover", 0);
        // The key is pressed before the next look at what is covered.
        Press(Key.Enter);
        Assert.Null(Keyboard.Focused);
        Assert.Equal(["below"], _log);

        cover.Active = false;
        _stage.Run(0.1);
        Assert.Same(below, Keyboard.Focused);
        // The second press of two quick ones was meant for the cover.
        Press(Key.Enter);
        // A short while after the focus returns, the button listens again: the Enter before this
        // wait is lost and the one after it counts.
        _stage.Run(0.5);
        Press(Key.Enter);
        Assert.Equal(["below", "below"], _log);

        cover.Active = true;
        _stage.Run(0.1);
        Assert.Same(beside.Node, Tab());
        // The focus had moved on to this button under the cover. As it is gone, the focus goes
        // back to the one before it.
        beside.Node.Destroy();
        cover.Active = false;
        _stage.Run(0.1);
        Assert.Same(below, Keyboard.Focused);

        cover.Active = true;
        _stage.Run(0.1);
        // A click on empty ground gives up the focus for good, so lifting the cover brings nothing
        // back.
        _hand.Click(900, 600);
        cover.Active = false;
        _stage.Run(0.1);
        Assert.Null(Keyboard.Focused);
    }

    [Fact]
    public void Tab_scrolls_to_what_is_out_of_sight()
    {
        var list = new Node("list", _stage.Root).At(0, 0, 100, 150).Add<ScrollView>();
        list.Content.Height = 300;
        // The rows stand in a node that is as small as one of them.
        var rows = new Node("rows", list.Content).At(0, 0, 80, 100);
        for (var i = 0; i < 3; i++)
        {
            var row = new Node($"{i}", rows).At(0, i * 100, 80, 100);
            row.Add<HitArea>();
            row.Add<Button>();
        }

        // The view is 150 high and scrolls just far enough: row 1 ends at 200, so the offset
        // becomes 50, and row 2 ends at 300, so it becomes 150. In the pairs Tab runs before the
        // offset is read.
        Assert.Equal(
            [("0", 0), ("1", 50), ("2", 150), ("0", 0)],
            Enumerable.Range(0, 4).Select(_ => (Tab()!.Name, list.Offset)).ToArray()
        );
        Tab(KeyModifiers.Shift);
        // Going back, row 1 begins at 100, above the view at 150, so its top decides and the
        // offset is 100.
        Assert.Equal(("1", 100), (Tab(KeyModifiers.Shift)!.Name, list.Offset));
    }

    [Fact]
    public void Keys_scroll_on_when_the_control_with_the_focus_is_out_of_sight()
    {
        var list = new Node("list", _stage.Root).At(0, 0, 100, 100).Add<ScrollView>();
        list.Content.Height = 1000;
        var row = new Node("row", list.Content).At(0, 0, 80, 40);
        row.Add<HitArea>();
        Keyboard.Focus(row.Add<Button>());
        _stage.Run();
        // The first page already hides the row, which ends at 40, and takes its focus. The later
        // presses must still reach the list: three pages of 90 make 270.
        for (var i = 0; i < 3; i++)
        {
            Press(Key.PageDown);
            _stage.Run(1);
        }
        Assert.Equal((270, null), (list.Offset, Keyboard.Focused));

        Press(Key.Home);
        _stage.Run(1);
        Assert.Same(row.Get<Button>(), Keyboard.Focused);
    }

    [Fact]
    public void Enter_and_the_first_Tab_go_to_the_only_default_button()
    {
        var costly = AddButton("costly", 0);
        var harmless = AddButton("harmless", 1);
        // Without a default button Enter does nothing, which is why the log holds one entry after
        // the second press.
        Press(Key.Enter);
        harmless.IsDefault = true;
        Press(Key.Enter);
        _stage.Run();
        Assert.Equal(["harmless"], _log);

        var other = AddButton("other", 2);
        // With two default buttons in reach neither is chosen, and Enter does nothing again.
        other.IsDefault = true;
        Press(Key.Enter);
        _stage.Run();
        Assert.Equal(["harmless"], _log);

        // Covering the other default button leaves one in reach, so the first Tab starts there
        // instead of at the first place.
        Add("cover", 2);
        Assert.Same(harmless.Node, Tab());
        Tab();
        Assert.Same(costly, Keyboard.Focused);
        // A button with the focus goes before the default one.
        Press(Key.Enter);
        _stage.Run();
        Assert.Equal(["harmless", "costly"], _log);
    }

    [Fact]
    public void A_key_nobody_uses_is_a_shortcut_and_escape_leads_back_to_the_last_that_takes_it()
    {
        Keyboard.Unused.Add(s => _log.Add(s.Key.ToString()));
        // Kept in a variable because removing it later needs the same delegate that was added.
        Func<bool> popup = () => Took("popup", true);
        Keyboard.Back.Add(() => Took("room", true));
        Keyboard.Back.Add(popup);
        Keyboard.Back.Add(() => Took("toast", false));
        // Handlers are asked from the last added to the first until one returns true. The toast
        // declines, the popup accepts and the room is not asked. As Escape is taken both times, it
        // does not show up among the unused keys.
        Press(Key.Escape);
        Keyboard.Back.Remove(popup);
        Press(Key.Escape);
        Press(Key.F5);
        Assert.Equal(["toast", "popup", "toast", "room", "F5"], _log);

        bool Took(string name, bool taken)
        {
            _log.Add(name);
            return taken;
        }
    }

    private Node? Tab(KeyModifiers modifiers = KeyModifiers.None)
    {
        Press(Key.Tab, modifiers);
        // Null when nothing has the focus or when its holder is not a component.
        return (Keyboard.Focused as Component)?.Node;
    }

    private void Press(Key key, KeyModifiers modifiers = KeyModifiers.None)
    {
        Keyboard.Down(key, modifiers);
        _stage.Run();
    }

    private void Type(string text)
    {
        Keyboard.Text(text);
        _stage.Run();
    }

    private Button AddButton(string name, int place)
    {
        var button = Add(name, place).Add<Button>();
        button.OnClick.Add(() => _log.Add(name));
        return button;
    }

    private Node Add(string name, int place)
    {
        var node = new Node(name, _stage.Root).At(place * 100, 0, 80, 80);
        node.Add<HitArea>();
        return node;
    }

    private sealed class Field(List<string> log) : Component, ITextTarget
    {
        public SKRect CaretArea => Node.WorldBounds;

        public void OnFocus() => log.Add("focus");

        public void OnBlur() => log.Add("blur");

        /// <summary>
        /// Takes no key for itself, so keys are left to whoever comes next.
        /// </summary>
        public bool OnKey(KeyStroke stroke) => false;

        public void OnText(string text) => log.Add($"text {text}");

        public void OnComposition(string text, int start, int length) => log.Add($"compose {text} {start} {length}");
    }
}
