/*
 * Plays scripts through Hand and compares the events that nodes receive, in order. The constructor
 * lays out a draggable tray with two clickable children, a clickable node that nothing can drag,
 * and a piece that takes both clicks and drags. The components Clicks and Drags write the node's
 * name and the event into one shared log, so the order between different nodes is checked too.
 */
using SkiaSharp;

namespace Kestrune.Stage.Tests;

/// <summary>Tests which events nodes get from the mouse and from fingers.</summary>
public sealed class PointerTests : IDisposable
{
    private readonly Headless _stage = new();
    private readonly List<string> _log = [];
    private readonly Hand _hand;

    public PointerTests()
    {
        _hand = new Hand(_stage);
        var tray = Add("tray", _stage.Root, SKRect.Create(0, 0, 400, 400));
        tray.Add(new Drags(_log));
        Add("button", tray, SKRect.Create(0, 0, 100, 100)).Add(new Clicks(_log));
        Add("second", tray, SKRect.Create(100, 0, 100, 100)).Add(new Clicks(_log));
        var free = Add("free", _stage.Root, SKRect.Create(400, 0, 100, 100));
        free.Add(new Clicks(_log));
        var piece = Add("piece", _stage.Root, SKRect.Create(500, 0, 100, 100));
        piece.Add(new Clicks(_log));
        piece.Add(new Drags(_log));
    }

    public void Dispose() => _stage.Dispose();

    /// <summary>
    /// A move of 30 is still a click on the free node, but on the button it starts the drag of the
    /// tray and cancels the press. The piece drags itself, so its press ends with "up" but without
    /// a click. While a press is held, no other node is entered: the button's "enter" waits for the
    /// release. A finger leaves its node when it is lifted, a mouse stays.
    /// </summary>
    [Theory]
    [InlineData("move 50,50 move 60,60 move 150,50 leave", "button enter, button exit, second enter, second exit")]
    [InlineData("press 50,50 release 50,50", "button enter, button down 1, button up, button click")]
    [InlineData("press 450,50 move 480,50 release 480,50", "free enter, free down 1, free up, free click")]
    [InlineData(
        "press 450,50 move 450,300 move 50,50 release 50,50",
        "free enter, free down 1, free exit, free up, button enter"
    )]
    [InlineData(
        "press 50,50 move 80,50 move 300,50 release 50,50",
        "button enter, button down 1, button cancel, tray begin, tray drag, button exit, tray drag, tray end, button enter"
    )]
    [InlineData(
        "press 550,50 move 580,50 release 580,50",
        "piece enter, piece down 1, piece begin, piece drag, piece up, piece end"
    )]
    [InlineData("menu 50,50", "button enter")]
    [InlineData("touch1 50,50 lift1 50,50", "button enter, button down 1, button up, button click, button exit")]
    [InlineData(
        "touch1 50,50 touch2 150,50 lift1 50,50 lift2 150,50",
        "button enter, button down 1, second enter, second down 1, "
            + "button up, button click, button exit, second up, second click, second exit"
    )]
    public void Events_come_in_order(string script, string expected)
    {
        _hand.Do(script);
        Assert.Equal(expected, string.Join(", ", _log));
    }

    /// <summary>
    /// Presses add up when they are close in both time and place: 2 apart at once gives two, while
    /// half a second or 40 apart starts again at one.
    /// </summary>
    [Theory]
    [InlineData("press 50,50 release 50,50 press 52,50 release 52,50", 2)]
    [InlineData("press 50,50 release 50,50 wait 0.5 press 50,50 release 50,50", 1)]
    [InlineData("press 50,50 release 50,50 press 90,50 release 90,50", 1)]
    public void Presses_in_quick_succession_are_counted(string script, int count)
    {
        _hand.Do(script);
        Assert.Equal($"button down {count}", _log.FindLast(l => l.Contains("down")));
    }

    [Theory]
    [InlineData("disable")]
    [InlineData("destroy")]
    [InlineData("pause")]
    public void A_press_or_drag_ends_with_its_thing(string how)
    {
        var piece = _stage.Root.Child("piece")!;
        _hand.Do("press 550,50 move 580,50");
        // Enter, down, begin and the first drag are dropped here, so that only what follows the
        // interruption is compared.
        _log.Clear();
        if (how == "disable")
            piece.Active = false;
        else if (how == "destroy")
            piece.Destroy();
        else
            _stage.Scene.Pause(true);
        // The run of zero seconds lets the scene notice the change. The move and the release after
        // it must add no drag and no click.
        _hand.Do("wait 0 move 590,50 release 590,50");

        // A destroyed node hears nothing more. A disabled or paused one gets a full ending, with
        // the press told as cancelled.
        string[] expected = how == "destroy" ? [] : ["piece cancel", "piece end", "piece exit"];
        Assert.Equal(expected, _log.Where(l => l != "piece enter"));
    }

    [Fact]
    public void A_resting_mouse_notices_what_comes_and_goes_and_then_the_scene_sleeps()
    {
        _hand.Do("move 450,50");
        _log.Clear();
        // The cover takes the place under the mouse although the mouse does not move, so the scene
        // must look again by itself.
        var cover = Add("cover", _stage.Root, SKRect.Create(0, 0, 1280, 720));
        _stage.Run(0.1);
        Assert.Equal(["free exit"], _log);
        cover.Hittable = false;
        // Half clear is still visible; it is the hit flag that lets the mouse through to the free
        // node.
        cover.Alpha = 0.5f;
        _stage.Run(0.1);
        Assert.Equal(["free exit", "free enter"], _log);

        _stage.Draw().Dispose();
        _stage.Run(0.1);
        // Nothing is due any more, so no frame is asked for until the mouse moves; then one is due
        // at once.
        Assert.Null(_stage.Scene.NextFrameIn);
        _hand.Pointer.Move(new SKPoint(1, 1));
        Assert.Equal(0, _stage.Scene.NextFrameIn);
    }

    [Fact]
    public void Clicks_anywhere_are_told_first_and_drags_are_not_clicks()
    {
        _hand.Pointer.Clicked.Add(e => _log.Add($"anywhere {e.Hit}"));
        _hand.Do("press 450,50 release 450,50 press 900,600 release 900,600 press 550,50 move 580,50 release 580,50");
        // The general click comes before the node's own "up" and "click". On empty ground there is
        // no hit, so its text ends after the space. A general click on the dragged piece would
        // begin with "anywhere" and pass the filter, so its absence is checked as well.
        Assert.Equal(
            ["free enter", "free down 1", "anywhere free", "free up", "free click", "free exit", "anywhere "],
            _log.Where(l => !l.StartsWith("piece", StringComparison.Ordinal))
        );
    }

    private static Node Add(string name, Node parent, SKRect place)
    {
        var node = new Node(name, parent).At(place.Left, place.Top, place.Width, place.Height);
        node.Add<HitArea>();
        return node;
    }

    private sealed class Clicks(List<string> log) : Component, IPointerHover, IPointerPress, IPointerClick
    {
        public void OnPointerEnter(PointerEvent e) => log.Add($"{Node.Name} enter");

        public void OnPointerExit(PointerEvent e) => log.Add($"{Node.Name} exit");

        public void OnPointerDown(PointerEvent e) => log.Add($"{Node.Name} down {e.Clicks}");

        /// <summary>
        /// A press that was taken away arrives through the same method as a release and differs
        /// only by this flag.
        /// </summary>
        public void OnPointerUp(PointerEvent e) => log.Add($"{Node.Name} {(e.IsCancelled ? "cancel" : "up")}");

        public void OnPointerClick(PointerEvent e) => log.Add($"{Node.Name} click");
    }

    private sealed class Drags(List<string> log) : Component, IPointerDrag
    {
        public void OnBeginDrag(PointerEvent e) => log.Add($"{Node.Name} begin");

        public void OnDrag(PointerEvent e) => log.Add($"{Node.Name} drag");

        public void OnEndDrag(PointerEvent e) => log.Add($"{Node.Name} end");
    }
}
