/*
 * Checks how popups open, queue up, return and close through the popup controller at Bg.C.popups,
 * which the tests share with the code they test. Most tests go through Show, which empties the
 * controller, displays one popup and runs a second so that it is open before anything is clicked
 * or read. Time passes only when a stage is run, so a test must run it after each click or closing
 * before it looks at the active popup. Any problem that the stage has collected fails the test in
 * Dispose.
 */
using Kestrune.Client.Features.Piggy;
using SkiaSharp;

namespace Kestrune.Client.Tests;

/// <summary>Popups that tell of errors and the connection, and simple messages.</summary>
public sealed class SystemPopupTests : IDisposable
{
    /// <summary>
    /// Functions rather than popups, because the list is static while a popup has to be made anew
    /// for each test, after its stage has been set up.
    /// </summary>
    private static readonly Func<BgPopupBase>[] Notices =
    [
        () => DisconnectPopup.Create(),
        () => NoConnectionPopup.Create(),
        () => MaintenancePopup.Create(),
        () => OtherDeviceConnectedPopup.Create(),
        () => ConnectedFromStorePopup.Create(),
        () => InactivityPopup.Create(),
        () => ErrorPopup.Create(),
        () => LoginStatusPopup.Create(PlayerModel.LoginAccountStatus.BANNED),
        () => UpdateVersionPopup.Create(force: true),
        () => PreloaderPopup.Create(),
    ];

    private readonly ClientStage _client = new(
        settings: new InitParams { app = new AppParams { storeUrl = "https://game.example/" } }
    );

    public void Dispose()
    {
        // Stands before the stage is disposed and runs after each test, so a test whose own checks
        // pass can still fail here.
        Assert.Empty(_client.Problems);
        _client.Dispose();
    }

    [Fact]
    public void Only_what_can_be_closed_answers_the_back_key()
    {
        (Func<BgPopupBase> Make, bool Closes)[] cases =
        [
            (() => DisconnectPopup.Create(), false),
            (() => ErrorPopup.Create(), false),
            (() => LoginStatusPopup.Create(PlayerModel.LoginAccountStatus.BANNED), false),
            (() => LoginStatusPopup.Create(PlayerModel.LoginAccountStatus.PURCHASES_BANNED), true),
            (() => UpdateVersionPopup.Create(force: true), false),
            (() => UpdateVersionPopup.Create(force: false), true),
            (() => MessagePopup.Create("hello"), true),
            (() => PreloaderPopup.Create(), false),
        ];
        foreach (var (make, closes) in cases)
        {
            var popup = Show(make());
            popup.OnBackButtonClick();
            _client.Run(1);
            // The popup's name is in both tuples only so that a failure tells which case it was.
            Assert.Equal((popup.GetType().Name, closes), (popup.GetType().Name, Bg.C.popups.activePopup == null));
        }
    }

    /// <summary>
    /// The message is already open when the notice arrives. ShowAndRemove drops it, ShowAndKeep
    /// brings it back after the notice, and the two Add modes let it finish first. With nothing
    /// else waiting, AddNext and AddLast give the same order.
    /// </summary>
    [Theory]
    [InlineData(PopupDisplayMode.ShowAndRemove, "notice")]
    [InlineData(PopupDisplayMode.ShowAndKeep, "notice message")]
    [InlineData(PopupDisplayMode.AddNext, "message notice")]
    [InlineData(PopupDisplayMode.AddLast, "message notice")]
    public void Every_notice_takes_its_turn_over_a_message(PopupDisplayMode mode, string order)
    {
        foreach (var make in Notices)
        {
            Show(MessagePopup.Create("hello"));
            var notice = make();
            Bg.C.popups.DisplayPopup(notice, mode);
            var seen = new List<string>();
            // Each round runs 1.5 before it looks, so that the last closing is over and the next
            // popup is up. The loop ends when none is active, which also leaves the controller
            // empty for the next notice.
            for (_client.Run(1.5); Bg.C.popups.activePopup is { } popup; _client.Run(1.5))
            {
                seen.Add(popup == notice ? "notice" : "message");
                Bg.C.popups.ClosePopUp();
            }
            Assert.Equal((notice.GetType().Name, order), (notice.GetType().Name, string.Join(' ', seen)));
        }
    }

    [Fact]
    public void A_notice_that_was_put_aside_comes_back_as_it_was()
    {
        foreach (var make in Notices)
        {
            var notice = Show(make());
            // ShowAndKeep puts the notice aside instead of dropping it. Once the error is closed,
            // the very popup that was put aside must be active again, not merely one of its kind.
            Bg.C.popups.DisplayPopup(ErrorPopup.Create(), PopupDisplayMode.ShowAndKeep);
            _client.Run(1);
            Bg.C.popups.ClosePopUp();
            _client.Run(1);
            Assert.Equal(notice, Bg.C.popups.activePopup);
        }
    }

    [Fact]
    public void An_error_says_what_it_is_given_or_that_something_went_wrong()
    {
        // The title appears as it is given, but the text comes out as different words, so a test
        // must compare it with what is shown and not with what was passed in.
        var error = Show(ErrorPopup.Create(new("Sorry", false, "New Version Title", true, false)));
        Assert.Equal(("Sorry", "A NEW VERSION IS HERE"), (Text(error, "title"), Text(error, "text")));
        Assert.False(error.Node.Descendant("supportBtn")!.Active);

        error = Show(ErrorPopup.Create());
        Assert.Equal("SOMETHING WENT WRONG", Text(error, "title"));
        Assert.True(error.Node.Descendant("supportBtn")!.Active);
    }

    [Fact]
    public void The_first_button_of_a_message_acts_and_the_others_close_it()
    {
        var quits = 0;
        var message = Show(MessagePopup.Create("Leave <now>?", 2, () => quits++));
        var buttons = message.Node.Descendant("buttons")!.Children;
        // The popup has three button nodes whatever the count; asking for two leaves the third
        // inactive.
        Assert.Equal([true, true, false], buttons.Select(b => b.Active));
        _client.Click(buttons[0]);
        _client.Run(1);
        // The first button runs the action and leaves the popup open, so an action that should end
        // it has to close it itself. The second closes it without running the action, and the
        // count stays at 1.
        Assert.Equal((1, message), (quits, Bg.C.popups.activePopup));
        _client.Click(buttons[1]);
        _client.Run(1);
        Assert.Equal((1, null), (quits, Bg.C.popups.activePopup));
    }

    /// <summary>Many people double-click everything, even the button that opens an explanation.</summary>
    [Fact]
    public void A_click_beside_an_explanation_closes_it_but_not_the_second_of_two()
    {
        var beside = new SKPoint(20, 700);
        // This is the first click of a double-click, made before the popup exists. The second
        // comes 0.1 after opening and must be ignored; the third, a second later, closes the
        // popup.
        Click();
        var info = PiggyInfoPopup.Create();
        Bg.C.popups.DisplayPopup(info, PopupDisplayMode.ShowAndRemove);
        _client.Run(0.1);
        Click();
        _client.Run(1);
        Assert.Equal(info, Bg.C.popups.activePopup);
        Click();
        _client.Run(1);
        Assert.Null(Bg.C.popups.activePopup);

        void Click()
        {
            // The stage runs between press and release so that they are handled as two separate
            // events.
            _client.Pointer.Press(beside);
            _client.Run();
            _client.Pointer.Release(beside);
            _client.Run();
        }
    }

    [Fact]
    public void Without_texts_the_missing_connection_is_told_in_plain_english()
    {
        // This test displays the popup itself because Show would run the other stage, and time has
        // to pass on the one without texts.
        using var bare = new ClientStage(hasTexts: false);
        var popup = NoConnectionPopup.Create();
        Bg.C.popups.DisplayPopup(popup, PopupDisplayMode.ShowAndRemove);
        bare.Run(0.5);
        Assert.Equal("No Internet Connection", Text(popup, "title"));
        // Makes the first stage's scene current again, since the second one is disposed when the
        // method ends and Dispose still has to work with the first.
        _client.Stage.Scene.MakeCurrent();
    }

    [Fact]
    public void Coming_back_from_the_store_can_be_tried_again()
    {
        var popup = Show(ConnectedFromStorePopup.Create());
        var button = popup.Node.Descendant("button")!;
        _client.Click(button);
        // The click disables the button at once, which stops a second try while the first is under
        // way. After 6 it must be usable again, or the player would be stuck.
        Assert.False(button.Get<Button>()!.Interactable);
        _client.Run(6);
        Assert.True(button.Get<Button>()!.Interactable);
    }

    [Fact]
    public void A_popup_that_stands_still_lets_the_machine_sleep()
    {
        Show(MessagePopup.Create("hello", 1));
        // Drawing and running a few times lets work that is still due after the opening settle.
        // Null then means that no further frame is asked for; an animation that never ends would
        // keep a time here.
        for (var i = 0; i < 3; i++)
        {
            _client.Stage.Draw().Dispose();
            _client.Run();
        }
        Assert.Null(_client.Stage.Scene.NextFrameIn);
    }

    private T Show<T>(T popup)
        where T : BgPopupBase
    {
        // Clearing first keeps popups of an earlier step from holding this one back in the queue.
        Bg.C.popups.ClearAllPopups();
        Bg.C.popups.DisplayPopup(popup, PopupDisplayMode.ShowAndRemove);
        _client.Run(1);
        return popup;
    }

    private static string Text(BgPopupBase popup, string name) => popup.Node.Descendant(name)!.Get<TextField>()!.text;
}
