/*
 * Runs the popup manager on a client without texts and watches what it does with simple popups
 * called Paper, which count how often they were hidden, closed and ended. Make creates a Paper and
 * files it by name; Do carries out one word of a small script, runs the client for a second and
 * returns the active popup's name. Tests that depend on finer timing call the manager directly and
 * run the client in short steps, since transitions, delays and blocking advance only with the
 * scene's time. Dispose also fails a test if the scene has reported an error.
 */
namespace Kestrune.Client.Tests;

/// <summary>The queue of popups: in which order they are shown, and what happens around them.</summary>
public sealed class PopupManagerTests : IDisposable
{
    private readonly ClientStage _client = new(hasTexts: false);
    /// <summary>
    /// The latest popup made under a name, so that "drop" and "kill" can find it and the checks can
    /// go through them all.
    /// </summary>
    private readonly Dictionary<string, Paper> _papers = [];

    private static BgPopupManager Popups => Bg.C.popups;

    public void Dispose()
    {
        Assert.Empty(_client.Problems);
        _client.Dispose();
    }

    [Theory]
    // On an empty stage a popup is shown at once. "next" puts one at the front of the queue, "last" at its end.
    [InlineData("next A, next B, last C, close, close, close", "A A A B C -")]
    [InlineData("last A, last B, last C, next D, close, close, close", "A A A A D B C")]
    // "keep" interrupts the active popup, which comes back later. "replace" takes its place.
    [InlineData("next A, keep B, close, close", "A B A -")]
    [InlineData("next A, keep B, keep C, close, close, close", "A B C B A -")]
    [InlineData("next A, replace B, close", "A B -")]
    [InlineData("next A, last B, replace C, close, close", "A A C B -")]
    [InlineData("next A, keep B, replace C, close, close", "A B C A -")]
    // "keeplast" and "replacelast" put the popup at the end of the queue, and the active one stays.
    [InlineData("next A, keeplast B, close, close", "A A B -")]
    [InlineData("next A, last B, replacelast C, close, close", "A A B C -")]
    // "clear" removes all popups of the game's group, even the active one, and the next one is shown.
    [InlineData("next A, next gB, keep gC, clear, close", "A A gC A -")]
    [InlineData("next gA, next gB, clear", "gA gA -")]
    // "kill" destroys the active popup, and the next one is shown.
    [InlineData("next A, last B, kill A, close", "A A B -")]
    // "drop" closes a popup that isn't shown, whether it waits or has already been replaced. The active one stays.
    [InlineData("next A, next B, next C, drop B, close, close", "A A A A C -")]
    [InlineData("next A, replace B, drop A, close", "A B B -")]
    public void Popups_come_in_their_turn(string script, string shown)
    {
        // Gives one name per step. In the first case A stays active while B and C are queued, and
        // the three closes then lead to B, to C and to "-" for none.
        Assert.Equal(shown, string.Join(' ', script.Split(", ").Select(Do)));
        // Whatever the script does, the closing callback of a popup must not run twice.
        Assert.All(_papers.Values, paper => Assert.True(paper.Removals <= 1));
        if (shown.EndsWith('-'))
        {
            // Once everything is gone, a popup that was shown has been closed exactly once. One
            // that was dropped while it waited has never been shown, and its callback hasn't run.
            Assert.All(_papers.Values, paper => Assert.Equal(paper.WasShown ? 1 : 0, paper.Removals));
            Assert.False(Popups.IsBlockingInteraction);
            Assert.Equal((0, 0), (Popups.queueCount, Popups.popupCount));
        }
    }

    [Fact]
    public void A_covered_popup_is_hidden_but_not_removed()
    {
        var (first, second) = (Make("A"), Make("B"));
        Popups.DisplayPopup(first, PopupDisplayMode.ShowAndRemove);
        _client.Run(0.1);
        Popups.DisplayPopup(second, PopupDisplayMode.ShowAndKeep);
        _client.Run(0.1);
        // Being covered runs only the hook that counts Hides. The closing callback and the final
        // OnLeft have to wait, because the popup will come back.
        Assert.Equal((1, 0, 0), (first.Hides, first.Removals, first.Ends));
        Assert.True(first.isParked);

        Popups.ClearAllPopups();
        _client.Run(0.1);
        // The first popup was already hidden when it was cleared, so Hides stays at 1 while the
        // other two counts catch up.
        Assert.Equal((1, 1, 1), (first.Hides, first.Removals, first.Ends));
        Assert.Equal((1, 1, 1), (second.Hides, second.Removals, second.Ends));
    }

    [Fact]
    public void A_popup_may_show_and_clear_others_while_it_comes()
    {
        var restless = Make("A");
        // This runs inside OnAdded, while the manager is still busy showing A, so the queue
        // changes under its hands.
        restless.OnShown = () =>
        {
            Popups.DisplayPopup(Make("B"), PopupDisplayMode.ShowAndRemove);
            Popups.ClearAllPopups();
        };
        Popups.DisplayPopup(restless, PopupDisplayMode.ShowAndRemove);
        _client.Run(1);
        Assert.Null(Popups.activePopup);
        Assert.Equal(0, Popups.queueCount);

        // The manager must not be stuck after that: a new popup has to appear as usual.
        Do("next C");
        Assert.Equal("C", Active);
    }

    [Fact]
    public void A_popup_that_is_cleared_as_it_comes_leaves_no_dark_background()
    {
        Popups.DisplayPopup(Make("A"), PopupDisplayMode.ShowAndRemove);
        // No frame runs between showing and clearing, so the background is told to go before it
        // has begun to darken.
        Popups.ClearAllPopups();
        _client.Run(1);
        Assert.False(Popups.IsBlockingInteraction);
        Assert.Equal(0, Popups.floatLayer.Parent!.Child("modalDusk")!.Alpha);
    }

    [Fact]
    public void Clicks_reach_what_a_login_has_uncovered_only_after_a_moment()
    {
        Do("next A");
        Popups.ClearSeenPopups();
        _client.Run(0.4);
        // The darkness is gone, yet clicks are still blocked after 0.4 seconds. The block must end
        // by 0.6, or the player couldn't use what lies behind.
        Assert.Equal((null, true), (Popups.activePopup, Popups.IsBlockingInteraction));
        Assert.Equal(0, Popups.floatLayer.Parent!.Child("modalDusk")!.Alpha);
        _client.Run(0.2);
        Assert.False(Popups.IsBlockingInteraction);
    }

    [Fact]
    public void No_popup_comes_after_the_last_one_of_a_session()
    {
        Do("next A");
        Popups.dontShowPopUps = true;
        var late = Make("B");
        Popups.DisplayPopup(late, PopupDisplayMode.ShowAndRemove);
        _client.Run(0.1);
        // The late popup is destroyed and not queued, so it can't turn up later, while the active
        // one may stay.
        Assert.True(late.Node.IsDestroyed);
        Assert.Equal("A", Active);
    }

    [Fact]
    public void A_second_close_waits_for_the_first()
    {
        Do("next A");
        Do("last B");
        Assert.True(Popups.ClosePopUp());
        // The first close is still under way, so the second one is refused. If it counted, it
        // could take B away unseen.
        Assert.False(Popups.ClosePopUp());
        _client.Run(1);
        Assert.Equal("B", Active);
    }

    [Fact]
    public void What_lies_behind_is_dark_and_out_of_reach_while_a_popup_is_there()
    {
        var states = new List<bool>();
        // Records only changes of the modal state. Replacing one popup with another must not add
        // an entry, so two popups give one true and one false.
        Popups.onModalStateChange += states.Add;
        var (late, bare) = (Make("A"), Make("B"));
        late.SetShowDelay(0.4f);
        bare.HidesBackground();
        Popups.DisplayPopup(late, PopupDisplayMode.ShowAndRemove);
        _client.Run(0.3);
        // After 0.3 of the 0.4 seconds of delay nothing is dark yet, but clicks are already
        // blocked.
        Assert.Equal((0, true), (Popups.GetModalAlpha(), Popups.IsBlockingInteraction));
        _client.Run(0.2);
        Assert.Equal(BgPopupManager.MODAL_BG_ALPHA, Popups.GetModalAlpha());

        Popups.DisplayPopup(bare, PopupDisplayMode.ShowAndRemove);
        _client.Run(1);
        // A popup without a dark background still blocks what lies behind it.
        Assert.Equal((0, true), (Popups.GetModalAlpha(), Popups.IsBlockingInteraction));
        Do("close");
        Assert.Equal([true, false], states);
    }

    /// <summary>The second half of a double click must not open the popup again.</summary>
    [Theory]
    [InlineData("scaleFromCenter")]
    [InlineData("slideInFromLeft")]
    public void No_click_gets_past_a_popup_that_is_on_its_way(string comes)
    {
        var clicks = 0;
        // As large as the window, so its centre is also where the popup arrives.
        var behind = new Node("behind", Bg.V.backLayer) { SizeDelta = new(1280, 720) };
        behind.Add<HitArea>();
        behind.Add<Button>().OnClick.Add(() => clicks++);
        _client.Run(0.1);
        _client.Click(behind);
        // Shows that the button works at all; otherwise the unchanged count below would prove
        // nothing.
        Assert.Equal(1, clicks);

        var popup = Make("A");
        popup.Moves(comes, "scaleOutFade");
        Popups.DisplayPopup(popup, PopupDisplayMode.ShowAndRemove);
        // The clicks follow each other with no waiting time, so they fall into the first moments
        // of the transition, when the popup may be small or still outside.
        for (var i = 0; i < 10; i++)
            _client.Click(behind);
        Assert.Equal(1, clicks);
        _client.Run(1);
        // The block has to end too: after its arrival the popup itself can be hit.
        Assert.True(popup.Node.Hittable);
    }

    [Fact]
    public void The_background_stays_dark_between_two_popups()
    {
        var (first, second) = (Make("A"), Make("B"));
        first.Moves("scaleFromCenter", "scaleOutFade");
        second.Moves("scaleFromCenter", "scaleOutFade");
        Popups.DisplayPopup(first, PopupDisplayMode.ShowAndRemove);
        _client.Run(1);
        Popups.ClosePopUp();
        // B is handed over in the same frame in which A begins to leave, so the manager knows that
        // another popup follows.
        Popups.DisplayPopup(second, PopupDisplayMode.ShowAndRemove);
        var dusk = Popups.floatLayer.Parent!.Child("modalDusk")!;
        // Looks at every one of 60 frames, as a short flicker between the popups would be over
        // again by the end.
        for (var frame = 0; frame < 60; frame++)
        {
            _client.Run(1 / 60.0);
            Assert.Equal(BgPopupManager.MODAL_BG_ALPHA, dusk.Alpha);
        }
        Assert.Equal("B", Active);
    }

    [Theory]
    [InlineData("scaleFromCenter", "scaleOutFade")]
    [InlineData("slideDown", "slideUp")]
    [InlineData("slideInFromLeft", "slideOutToRight")]
    [InlineData("slideInFromRight", "slideOutDown")]
    [InlineData("slideInFromBottom", "fadeOut")]
    [InlineData("fadeIn", "noTransition")]
    public void Every_popup_arrives_in_the_middle_and_leaves(string comes, string leaves)
    {
        var popup = Make("A");
        popup.Moves(comes, leaves);
        var steps = new List<string>();
        popup.onAdded += () => steps.Add("added");
        popup.onEntered += () => steps.Add("entered");
        popup.onExit += () => steps.Add("exit");
        popup.onRemoved += () => steps.Add("removed");
        // The popup leaves by itself after its duration. It has arrived by second 1, is still
        // there at second 3, and is gone by 4.2, when its way out is over too.
        popup.SetDuration(3);
        Popups.DisplayPopup(popup, PopupDisplayMode.ShowAndRemove);
        _client.Run(1);
        // The middle of a window of 1280 by 720 at full size: no transition may leave an offset or
        // a scale behind.
        Assert.Equal((640, 360, 1), (popup.Node.WorldCenter.X, popup.Node.WorldCenter.Y, popup.Node.WorldScale));
        // The layer is shared by the popups, so a fade that stayed on it would dim the later ones
        // as well.
        Assert.Equal(1, Popups.floatLayer.Alpha);
        _client.Run(2);
        Assert.Equal(["added", "entered"], steps);
        _client.Run(1.2);
        Assert.Equal(["added", "entered", "exit", "removed"], steps);
        Assert.Null(Popups.activePopup);
    }

    [Fact]
    public void The_keyboard_opens_a_popup_once_and_comes_back_to_what_has_opened_it()
    {
        var opener = new Node("opener", Bg.V.backLayer).At(600, 300, 80, 80);
        opener.Add<HitArea>();
        var button = opener.Add<Button>();
        var opened = 0;
        button.OnClick.Add(() => Popups.DisplayPopup(Make($"{++opened}"), PopupDisplayMode.ShowAndRemove));
        var keyboard = _client.Stage.Scene.System<Keyboard>();
        keyboard.Focus(button);
        // The first Enter opens the popup. The button must then lose the focus, or the next two
        // would open a second and a third.
        for (var i = 0; i < 3; i++)
        {
            keyboard.Down(Key.Enter);
            _client.Run(0.1);
        }
        Assert.Equal((1, null), (opened, keyboard.Focused));

        Popups.ClosePopUp();
        _client.Run(1);
        // Closing the popup gives the focus back, so a player without a mouse can go on from the
        // same place.
        Assert.Same(button, keyboard.Focused);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void Enter_gives_the_harmless_answer_but_not_to_a_popup_that_has_just_come(int buttons)
    {
        var keyboard = _client.Stage.Scene.System<Keyboard>();
        // The callback stands for leaving, so the test fails if Enter ever chooses that answer.
        var popup = MessagePopup.Create("Leave?", buttons, () => Assert.Fail("The player has left."));
        Popups.DisplayPopup(popup, PopupDisplayMode.ShowAndRemove);
        // Four presses in the first 0.4 seconds, as from a key that is hit again too soon, must
        // neither close nor confirm the popup.
        for (var i = 0; i < 4; i++)
        {
            _client.Run(0.1);
            keyboard.Down(Key.Enter);
        }
        _client.Run(1);
        Assert.Same(popup, Popups.activePopup);

        // After a second the keys count: Tab moves the focus and Enter then closes the popup
        // without calling the callback.
        keyboard.Down(Key.Tab);
        keyboard.Down(Key.Enter);
        _client.Run(1);
        Assert.Null(Popups.activePopup);

        // The same again without Tab: once the popup has been there for a second, Enter alone
        // closes it.
        Popups.DisplayPopup(MessagePopup.Create("Leave?", buttons), PopupDisplayMode.ShowAndRemove);
        _client.Run(1);
        keyboard.Down(Key.Enter);
        _client.Run(1);
        Assert.Null(Popups.activePopup);
    }

    [Fact]
    public void A_popup_may_lie_on_another_one_and_goes_alone()
    {
        var (below, info) = (Make("A"), Make("B"));
        Popups.DisplayPopup(below, PopupDisplayMode.ShowAndRemove);
        _client.Run(0.1);
        var button = new Node("close", info.Node).At(0, 0, 40, 40);
        button.Add<HitArea>();
        button.Add<Button>();
        button.Add<CloseButton>();
        // Attaches the popup to the node of another one and not to the queue, so A remains the
        // active popup.
        Popups.OpenPopupOnTop(info, below.Node, sortingOrder: 100, addCanvas: true);
        _client.Run(0.1);
        Popups.DisplayPopup(Make("C"), PopupDisplayMode.ShowAndKeep);
        _client.Run(0.1);
        // Covering A hides what lies on it too, but the upper popup hasn't ended and comes back
        // with A.
        Assert.Equal((1, 0), (info.Hides, info.Ends));

        Do("close");
        // The close button must find the popup it lies in. Closing the active one would take A
        // away and leave the upper one behind.
        _client.Click(button);
        _client.Run(0.1);
        Assert.Equal((true, 1, 0), (info.Node.IsDestroyed, info.Removals, below.Removals));
        Assert.Equal("A", Active);

        // A popup that lies on another one may also close itself.
        var offer = Make("D");
        Popups.OpenPopupOnTop(offer, below.Node, sortingOrder: 100, addCanvas: true);
        _client.Run(0.1);
        offer.Close();
        _client.Run(0.1);
        Assert.Equal((true, 0, "A"), (offer.Node.IsDestroyed, below.Removals, Active));
    }

    [Fact]
    public void Popups_move_while_everything_else_waits_for_the_connection()
    {
        var slow = Make("A");
        // The way out has to take time, so that A is still leaving when the timers stop.
        slow.Moves("noTransition", "slideUp");
        Popups.DisplayPopup(slow, PopupDisplayMode.ShowAndRemove);
        _client.Run(0.1);
        Popups.ClosePopUp();
        _client.Run(0.1);
        var (coin, checker) = (new Node("coin", Bg.V.effectsLayer), new Node("checker", Bg.V.backLayer));
        foreach (var thing in new[] { coin, checker })
            thing.Tween().Fade(0, 0.2);
        // No frame runs between starting the fades and stopping the timers, so the checker's alpha
        // is still exactly 1.
        Bg.C.StopTimers();
        // B can only become active if A finishes leaving, which shows that popups move on without
        // the timers.
        Assert.Equal("B", Do("replace B"));
        // Together with the second inside Do, this is far longer than the fade of 0.2 seconds. The
        // coin on the effects layer has vanished, while the checker hasn't begun to fade.
        _client.Run(0.2);
        // A coin in the air would otherwise lie over the notice.
        Assert.Equal((0, 1), (coin.Alpha, checker.Alpha));
    }

    [Fact]
    public void Any_panel_can_be_a_popup_until_it_hides_itself()
    {
        // The panel starts inactive, so it is the popup that has to switch it on.
        var panel = new Node("panel") { Active = false };
        var popup = ProxyPopup.Create(panel, Bg.V.backLayer);
        Popups.DisplayPopup(popup, PopupDisplayMode.ShowAndRemove);
        _client.Run(0.1);
        Assert.Equal(("ProxyPopup<panel>", true), (Active, panel.IsActiveInTree));
        // The panel knows nothing of the popup; switching itself off is enough to make the manager
        // close it.
        panel.Active = false;
        _client.Run(0.2);
        Assert.Equal("-", Active);
    }

    /// <summary>
    /// A dash stands for no active popup, which keeps the results of a script readable as words.
    /// </summary>
    private static string Active => Popups.activePopup?.Node.Name ?? "-";

    private string Do(string step)
    {
        var words = step.Split(' ');
        // Only a step of two words creates a popup. "drop" and "kill" refer to one that exists
        // already, and "close" and "clear" have no name, so these give null.
        var popup = words is [not ("drop" or "kill"), var name] ? Make(name) : null;
        switch (words[0])
        {
            case "next":
                Popups.DisplayPopup(popup!, PopupDisplayMode.AddNext);
                break;
            case "last":
                Popups.DisplayPopup(popup!, PopupDisplayMode.AddLast);
                break;
            case "keep":
                Popups.DisplayPopup(popup!, PopupDisplayMode.ShowAndKeep);
                break;
            case "replace":
                Popups.DisplayPopup(popup!, PopupDisplayMode.ShowAndRemove);
                break;
            case "keeplast":
                // With fifo the popup goes to the end of the queue, and the active one stays
                // whatever removeCurrent says.
                Popups.ShowPopup(popup, removeCurrent: false, fifo: true);
                break;
            case "replacelast":
                Popups.ShowPopup(popup, removeCurrent: true, fifo: true);
                break;
            case "drop":
                _papers[words[1]].Close();
                break;
            case "kill":
                _papers[words[1]].Node.Destroy();
                break;
            case "clear":
                Popups.ClearFromQueuePopupsOfGroup(BgPopupGroup.Game);
                break;
            default:
                Popups.ClosePopUp();
                break;
        }
        // A second is enough for a transition to end, so the name returned is that of a settled
        // state and not of a popup on its way.
        _client.Run(1);
        return Active;
    }

    /// <summary>Creates a popup. If its name begins with g, it belongs to the game's group.</summary>
    private Paper Make(string name)
    {
        // A name that is used again replaces the older entry, so scripts should give each popup a
        // name of its own.
        var paper = _papers[name] = new Node(name) { SizeDelta = new(300, 200) }.Add<Paper>();
        paper.BelongsTo(name[0] == 'g' ? BgPopupGroup.Game : BgPopupGroup.Application);
        paper.OnClosed(() => paper.Removals++);
        return paper;
    }

    /// <summary>
    /// Counts the manager's calls through the hooks of BgPopupBase and opens its protected settings
    /// to the tests. The closing callback is counted from outside, in Make.
    /// </summary>
    private sealed class Paper : BgPopupBase
    {
        public int Removals { get; set; }

        public int Hides { get; private set; }

        public int Ends { get; private set; }

        public bool WasShown { get; private set; }

        public Action? OnShown { get; set; }

        public void BelongsTo(BgPopupGroup group) => popupGroup = group;

        public void HidesBackground() => showModalBackground = false;

        public void Moves(string comes, string leaves) => (transitionIn, transitionOut) = (comes, leaves);

        protected override void OnAdded()
        {
            base.OnAdded();
            // Set before OnShown runs, so the popup counts as shown even if that action clears it
            // at once.
            WasShown = true;
            OnShown?.Invoke();
        }

        protected override void OnRemoved()
        {
            base.OnRemoved();
            // Counts both the hiding under another popup and the final removal, so a popup that is
            // covered and comes back reaches 2 in the end.
            Hides++;
        }

        protected override void OnLeft() => Ends++;
    }
}
